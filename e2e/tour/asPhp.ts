import type { Route } from 'playwright-core';

/** Where WordPress sends plain texts as HTML, so that an ampersand comes as a character reference. */
const titles =
  /^(title|name|label|headline|section_title|profile_name|display_name|group_name|blogname|post_title|(singular|plural)_name|points_type|group_type_label|icon_text|report_button_text)$/;

/** No words for people, or as they were typed. */
const untouched = new Set(['raw', 'features', 'styles', 'languages', 'config']);

const isForPeople = (text: string) => /^\p{Lu}/u.test(text) && !/[<>]/.test(text);

/** A record as it is where every title ends in "& Co". */
export function encodeTitles(value: unknown, isTitle = false): unknown {
  if (typeof value === 'string') return isTitle && isForPeople(value) ? `${value} &amp; Co` : value;
  if (Array.isArray(value)) return value.map((entry) => encodeTitles(entry));
  if (typeof value !== 'object' || value === null) return value;
  const fields = Object.entries(value).map(([name, inner]) => {
    if (untouched.has(name)) return [name, inner];
    return [name, encodeTitles(inner, titles.test(name) || (isTitle && name === 'rendered'))];
  });
  return Object.fromEntries(fields);
}

/**
 * As PHP may put the same JSON: a list that lost an entry is a record, a number a text, a switch a number, and what is
 * absent is not.
 */
const loose = (value: unknown, field = ''): unknown => {
  // WordPress itself makes a batch's envelope.
  if (field === 'responses') return (value as { body: unknown }[]).map((part) => ({ ...part, body: loose(part.body) }));
  if (typeof value === 'boolean') return Number(value);
  if (typeof value === 'number') return String(value);
  if (value === null || value === '') return false;
  if (typeof value !== 'object') return value;
  // A customer's own blocks are read by their own code.
  if ('type' in value && String(value.type).startsWith('verdino/')) return value;
  const entries = Object.entries(value).map(([key, inner]) => [key, loose(inner, key)] as const);
  if (!Array.isArray(value)) return entries.length ? Object.fromEntries(entries) : [];
  const holdsRecords = value.some((entry) => typeof entry === 'object' && !Array.isArray(entry));
  if (value.length === 0) return field ? null : [];
  if (!holdsRecords) return entries.map(([, inner]) => inner);
  return Object.fromEntries(entries.map(([place, inner]) => [Number(place) && Number(place) + 1, inner]));
};

/** The same content, sent in the ways of another site. */
export async function answerAsPhp(route: Route) {
  const response = await route.fetch();
  const json: unknown = await response.json().catch(() => undefined);
  await route.fulfill(json === undefined ? { response } : { response, json: loose(encodeTitles(json)) });
}
