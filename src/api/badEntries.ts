import { isArray, isObject } from './validators';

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

/**
 * A reply without the entries of its lists of records that are no records, at any depth, so that no reducer or screen
 * has to expect `sub_forums: [null]`.
 */
export const dropBadEntries = (value: unknown, field?: string): unknown => {
  if (isArray(value)) {
    const kept = holdsRecords(value) ? value.filter((entry) => mayStay(entry, field)) : value;
    return kept.map((entry) => dropBadEntries(entry));
  }
  if (!isObject(value)) return value;
  const fields = { ...value };
  for (const [name, inner] of Object.entries(value)) {
    if (typeof inner === 'object' && !positional.has(name)) fields[name] = dropBadEntries(inner, name);
  }
  return fields;
};
