/*
 * Shows and saves the profile fields of members, group by group. A value lives in one of three
 * places: the member's record, the general list of answers or, in groups that repeat, the member's
 * own sets. `valueOf` and `keepValue` choose between the first two, while the values of sets are
 * read and written directly. Saving goes field by field and collects refusals as messages instead
 * of throwing, and the answers to changes are built from the data as it is afterwards.
 */
import type { Db, Member } from '../data/index.ts';
import { memberTypes } from '../data/members.ts';
import { visibilities, type FieldSet, type ProfileField } from '../data/profiles.ts';
import { choicesOf, readValue, refusalOf, showValue, years } from './profileValues.ts';
import { find, nextId, Refusal, signedIn, type Call, type Fields, type Routes } from '../server/route.ts';
import { mayActFor } from './rights.ts';

/** The fields that are kept in the member's own record. */
const own: Record<number, 'first' | 'last' | 'username' | 'bio' | 'city'> = {
  1: 'first',
  2: 'last',
  3: 'username',
  4: 'bio',
  5: 'city',
};
/**
 * Joined by place with the options that `choicesOf` makes of the same record, so both must keep
 * the same order.
 */
const typeKeys = Object.keys(memberTypes) as Member['type'][];

/** Each set has its own copy of a field, with an id of its own. */
const COPIES = 1000;
/**
 * Field 12 in set 3 gets 3 * 1000 + 12 = 3012. Field ids must stay below 1000 for this to be
 * undone.
 */
const entryId = (set: FieldSet, field: ProfileField) => set.id * COPIES + field.id;
/**
 * The way back: 3012 gives set 3. A plain field id such as 12 gives 0, which must not be the id of
 * a set.
 */
const setIdOf = (entry: unknown) => Math.floor(Number(entry) / COPIES);
/**
 * Stores an empty list on first use, so callers get the array that the database holds.
 */
const setsOf = (db: Db, member: Member) => (db.fieldSets[member.id] ??= []);

const answerOf = (db: Db, member: Member, field: ProfileField) =>
  db.profileAnswers.find((one) => one.member === member.id && one.field === field.id);

function answerToChange(db: Db, member: Member, field: ProfileField) {
  // Starts as public, which is also what `showField` assumes for a field without an entry.
  const fresh = { member: member.id, field: field.id, value: '', visibility: 'public' as const };
  if (!answerOf(db, member, field)) db.profileAnswers.push(fresh);
  return answerOf(db, member, field)!;
}

export function valueOf(db: Db, member: Member, field: ProfileField) {
  // Turns the member's type into an option id by its place: the second type in field 6 gives
  // "601".
  if (field.type === 'membertypes') return String(choicesOf(field)[typeKeys.indexOf(member.type)]?.id ?? '');
  const name = own[field.id];
  return name ? member[name] : (answerOf(db, member, field)?.value ?? '');
}

function keepValue(db: Db, member: Member, field: ProfileField, text: string) {
  const name = own[field.id];
  if (field.type === 'membertypes')
    member.type = typeKeys[choicesOf(field).findIndex(({ id }) => String(id) === text)]!;
  else if (name) member[name] = text;
  else answerToChange(db, member, field).value = text;
}

/**
 * A level other than these three leaves the field to those whom `mayActFor` accepts. For friends
 * it is the viewer's own list that counts.
 */
const maySee = (viewer: Member | undefined, member: Member, level: string) =>
  mayActFor(member.id, viewer) ||
  level === 'public' ||
  (level === 'loggedin' && Boolean(viewer)) ||
  (level === 'friends' && Boolean(viewer?.friends.includes(member.id)));

/**
 * A field that repeats is sent with an empty value of its own; the real ones stand in
 * `repeater_data`, one for each set.
 */
function showField(db: Db, member: Member, field: ProfileField, repeats: boolean) {
  const { id, type, name, description = '', required = false } = field;
  return {
    id,
    type,
    name,
    alternate_name: '',
    description: { raw: description, rendered: description },
    is_required: required,
    can_delete: true,
    options: type === 'datebox' ? { year: years } : choicesOf(field),
    visibility_level: answerOf(db, member, field)?.visibility ?? 'public',
    allow_custom_visibility: required ? 'disabled' : 'allowed',
    data: { value: showValue(field, repeats ? '' : valueOf(db, member, field)) },
    ...(repeats && {
      repeater_data: setsOf(db, member).map((set) => ({
        id: entryId(set, field),
        value: showValue(field, set.values[field.id] ?? ''),
      })),
    }),
  };
}

/**
 * The filter runs on the shown fields because the default level is filled in there. A group stays
 * in the list even when the viewer may see none of its fields.
 */
const profileOf = ({ db, viewer }: Call, member: Member) =>
  db.profileGroups.map(({ id, name, repeats, fields }) => ({
    id,
    name,
    repeater_enabled: repeats,
    fields: fields
      .map((field) => showField(db, member, field, repeats))
      .filter(({ visibility_level }) => maySee(viewer, member, visibility_level)),
  }));

/** Keeps one field of a save, or says why not. */
function saveField(db: Db, member: Member, { field_id: id, group_id, value, visibility_level: level }: Fields) {
  const group = db.profileGroups.find((one) => one.id === Number(group_id));
  // Both kinds of id lead to the same field: 3012 and 12 each leave 12.
  const field = group?.fields.find((one) => one.id === Number(id) % COPIES);
  const set = setsOf(db, member).find((one) => one.id === setIdOf(id));
  // A group that repeats needs the id of an existing set, and any other group a plain field id. A
  // mismatch is refused before anything is written.
  if (!field || group?.repeats !== Boolean(set)) return 'Invalid field ID.';
  if (level) {
    if (field.required || !visibilities.includes(level)) return 'Invalid visibility level.';
    // Kept before the value is looked at, so the new level stays even if the value is then
    // refused.
    answerToChange(db, member, field).visibility = level;
    // A level sent alone leaves the value as it was.
    if (value === undefined) return undefined;
  }
  const text = readValue(field, value ?? '');
  const refusal = refusalOf(field, text);
  if (refusal) return refusal;
  if (set) set.values[field.id] = text;
  else keepValue(db, member, field, text);
  return undefined;
}

function saveProfile(call: Call) {
  const member = signedIn(call);
  const errors: Record<string, { message: string }> = {};
  // Each field is saved for itself, so a refused one doesn't hold back the others. Messages are
  // keyed by the id as it was sent, set included.
  for (const sent of Object.values<Fields>(call.body.fields ?? {})) {
    const message = saveField(call.db, member, sent);
    if (message) errors[sent.field_id] = { message };
  }
  return { updated: Object.keys(errors).length ? errors : true, data: profileOf(call, member) };
}

/** Changes the member's sets, and answers with the group as it is then. */
const changeSets = (change: (sets: FieldSet[], sent: unknown[]) => FieldSet[]) => (call: Call) => {
  const { db, params, body } = call;
  const member = signedIn(call);
  if (!find(db.profileGroups, params.id, 'group').repeats) {
    throw new Refusal(404, 'bp_rest_invalid_group_id', 'These fields do not repeat.');
  }
  // `change` returns the whole new list, which replaces the stored one.
  db.fieldSets[member.id] = change(setsOf(db, member), Object.values(body.fields ?? {}));
  return { data: profileOf(call, member).find(({ id }) => id === Number(params.id)) };
};

export const profiles: Routes = {
  'GET tessarine/v1/xprofile/groups': (call) => {
    const { db, query } = call;
    const groups = profileOf(call, query.user_id ? find(db.members, query.user_id, 'member') : signedIn(call));
    // Without `fetch_fields` the groups are still listed, but with empty fields.
    return query.fetch_fields ? groups : groups.map((group) => ({ ...group, fields: [] }));
  },
  'POST tessarine/v1/xprofile/update': saveProfile,
  'POST tessarine/v1/xprofile/repeater/:id': changeSets((sets) => [...sets, { id: nextId(sets), values: {} }]),
  'DELETE tessarine/v1/xprofile/repeater/:id': changeSets((sets, entries) =>
    sets.filter(({ id }) => !entries.map(setIdOf).includes(id)),
  ),
  // Sets that the form doesn't name come last.
  'POST tessarine/v1/xprofile/repeater/order/:id': changeSets((sets, positions) => {
    // The first key of each position is an entry id that tells its set. With sets 1, 2 and 3 and
    // positions naming 3 and 1, the order is 3, 1, 1, 2, 3. `indexOf` takes the first match, so
    // the result is 3, 1, 2.
    const order = [...positions.map((entries) => setIdOf(Object.keys(entries ?? {})[0])), ...sets.map(({ id }) => id)];
    return [...sets].sort((one, other) => order.indexOf(one.id) - order.indexOf(other.id));
  }),
};
