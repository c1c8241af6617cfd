import type { Route } from 'playwright-core';
import { asPhp } from '../../site/server/php.ts';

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

/** The same content, sent in the ways of another site. */
export async function answerAsPhp(route: Route) {
  const response = await route.fetch();
  const json: unknown = await response.json().catch(() => undefined);
  await route.fulfill(json === undefined ? { response } : { response, json: asPhp(encodeTitles(json)) });
}
