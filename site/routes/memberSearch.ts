/*
 * Describes a profile search form and tests members against a submitted one. The route builds
 * field codes such as field_6 from the profile groups, and fitsSearch resolves the same codes
 * against a member's answers when the directory in members.ts filters its list.
 */
import type { Db, Member } from '../data/index.ts';
import { years } from './profileValues.ts';
import { matches, type Fields, type Routes } from '../server/route.ts';

const FORM_ID = 1;

/** The profile fields that the form offers, and how each is asked for. */
const searched: Record<number, string> = { 6: 'selectbox', 7: 'checkbox', 11: 'range', 8: 'date_range' };

/**
 * Option ids are derived from the field and the position, so the third option of field 7 gets 702.
 */
const searchFields = (db: Db) =>
  db.profileGroups
    .flatMap(({ fields }) => fields)
    .filter(({ id }) => id in searched)
    .map(({ id, type, name, options = [] }) => ({
      code: `field_${id}`,
      type,
      label: name,
      description: '',
      display: searched[id],
      options:
        type === 'datebox'
          ? { year: years }
          : options.map((option, at) => ({ id: id * 100 + at, name: option, is_default_option: '0' })),
    }));

/** A day is sent in three parts, the month by its English name. What can't be read as one finds nobody. */
const dayOf = ({ day, month, year }: Fields) =>
  /^\d+$/.test(day) ? Date.parse(`${day} ${month} ${year} UTC`) : Number.NaN;

function fits(answer: string, wanted: string | string[] | Fields) {
  if (typeof wanted === 'string') return matches(wanted, answer);
  // One shared choice is enough: the answer "Herbs, Roses" fits a wanted list of Roses and Trees.
  if (Array.isArray(wanted)) return wanted.some((one) => answer.split(', ').includes(one));
  const isDate = typeof (wanted.min ?? wanted.max) === 'object';
  const value = isDate ? Date.parse(answer.slice(0, 10)) : Number.parseFloat(answer);
  const limit = (end: any) => (isDate ? dayOf(end) : Number(end));
  // An empty bound leaves its side open. An answer or a given bound that can't be read becomes
  // NaN, which fails either comparison.
  return (!wanted.min || value >= limit(wanted.min)) && (!wanted.max || value <= limit(wanted.max));
}

/** Whether a member's answers fit everything that the search form was filled in with. */
export function fitsSearch(db: Db, member: Member, { bp_profile_search: form, ...search }: Fields = {}) {
  // Without this form's id nothing is filtered, which also covers a directory request that carries
  // no search.
  if (Number(form) !== FORM_ID) return true;
  // Answers that aren't public count neither for a single field nor for the any-word search.
  const answers = db.profileAnswers.filter((one) => one.member === member.id && one.visibility === 'public');
  return Object.entries(search).every(([code, wanted]) => {
    if (code !== 'field_any_contains') {
      return answers.some(({ field, value }) => `field_${field}` === code && fits(value, wanted));
    }
    return matches(wanted, member.first, member.last, member.city, member.bio, ...answers.map(({ value }) => value));
  });
}

export const memberSearch: Routes = {
  'GET tessarine/v1/xprofile/search': ({ db }) => ({
    id: FORM_ID,
    fields: [
      { code: 'heading_label', display: 'textbox', value: 'Find gardeners' },
      { code: 'field_any_contains', display: 'textbox', label: 'Any word' },
      ...searchFields(db),
      { code: 'bp_profile_search', display: 'hidden', value: String(FORM_ID) },
    ],
  }),
};
