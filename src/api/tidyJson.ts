import kindsOfFields from './fieldKinds.json';
import { asList, isArray, isObject } from './validators';

/** What a field may hold: a `map` has entries by keys that the site chooses, and a list may be one of `numbers`. */
export type Kind = 'text' | 'number' | 'flag' | 'record' | 'map' | 'list' | 'numbers' | 'null';

/** By name alone, since a field means the same in every record. */
const fields = new Map(
  Object.entries(kindsOfFields).flatMap(([kinds, names]) => {
    const known = new Set(kinds.split(' ') as Kind[]);
    return names.split(' ').map((name) => [name, known] as const);
  }),
);

/** What is under these fields is read by position, so it stays as it came. */
const positional = new Set([
  'responses',
  'quiz_resume_activity',
  'resume_data',
  'sentItems',
  'sentItemsCorrect',
  'possibleItems',
]);

/** The JSON doesn't say what a list is meant to hold: it is taken for records if it has one, or nothing but nulls. */
const holdsRecords = (list: unknown[]) => list.some(isObject) || list.every((entry) => entry === null);

/** A block's `content` may mix texts with blocks. */
const mayStay = (entry: unknown, field?: string) =>
  isObject(entry) || isArray(entry) || (field === 'content' && typeof entry === 'string');

/** Choices come as texts by their values, or as a list of both. */
const byValue = (choices: unknown[]) => {
  const records = choices.filter(isObject);
  return records.some((choice) => 'value' in choice)
    ? Object.fromEntries(records.map(({ value, text }) => [value, text]))
    : choices;
};

const asNumber = (value: unknown) =>
  typeof value === 'string' && /^-?(0|[1-9]\d{0,14})(\.\d+)?$/.test(value) ? Number(value) : value;

const switches = new Map<unknown, boolean>([
  [0, false],
  ['0', false],
  ['', false],
  [1, true],
  ['1', true],
]);

/**
 * PHP has many ways to send a value: what is absent comes as null, false, an empty text or an empty list, a number may
 * come as a text, and a switch as either.
 */
const read = (value: unknown, kinds: ReadonlySet<Kind> | undefined): unknown => {
  if (!kinds) return value;
  if (isObject(value)) {
    // Where both may come, the map is one of texts.
    const isList = kinds.has('list') && (!kinds.has('map') || Object.values(value).every(isObject));
    const list = isList ? asList(value) : value;
    return isArray(list) ? read(list, kinds) : value;
  }
  if (isArray(value)) {
    if (kinds.has('numbers')) return value.map(asNumber);
    if (kinds.has('list')) return value;
    return value.length ? (kinds.has('map') ? byValue(value) : value) : undefined;
  }
  if (value === null) return kinds.has('null') ? value : undefined;
  if (value === false) return kinds.has('flag') ? value : undefined;
  if (kinds.has('text')) return typeof value === 'number' && !kinds.has('number') ? String(value) : value;
  if (kinds.has('number')) return value === '' ? undefined : asNumber(value);
  if (kinds.has('flag')) return switches.get(value) ?? value;
  return value === '' ? undefined : value;
};

/** Replies to replies and blocks in blocks take two or three levels each. Beyond this a phone's stack could end. */
const DEEPEST = 150;

/**
 * The site's JSON as the record types have it, at any depth, so that no reducer or screen has to expect `meta: null`,
 * `topics: {"0": …, "2": …}` or `sub_forums: [null]`. What lies too deep is left out.
 */
export const tidyJson = (value: unknown, field = '', depth = 0): unknown => {
  if (isArray(value)) {
    if (depth >= DEEPEST) return [];
    const kept = holdsRecords(value) ? value.filter((entry) => mayStay(entry, field)) : value;
    const tidy: unknown[] = [];
    // Hermes allows far fewer calls within `map` than within a loop.
    for (const entry of kept) tidy.push(tidyJson(asList(entry), '', depth + 1));
    return tidy;
  }
  if (!isObject(value)) return value;
  if (depth > DEEPEST) return undefined;
  const kinds = fields.get(field);
  const isMap = kinds?.has('map') && !kinds.has('record');
  const tidy = { ...value };
  for (const [name, inner] of Object.entries(value)) {
    if (positional.has(name)) continue;
    const known = isMap ? inner : read(inner, fields.get(name));
    if (isMap && inner === null) delete tidy[name];
    else tidy[name] = typeof known === 'object' ? tidyJson(known, name, depth + 1) : known;
  }
  return tidy;
};
