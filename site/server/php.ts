/**
 * JSON as PHP may put it: a list that lost an entry is a record, a number a text, a switch a number, and what is absent
 * is not.
 */
export const asPhp = (value: unknown, field = ''): unknown => {
  // WordPress itself makes a batch's envelope.
  if (field === 'responses') return (value as { body: unknown }[]).map((part) => ({ ...part, body: asPhp(part.body) }));
  if (typeof value === 'boolean') return Number(value);
  if (typeof value === 'number') return String(value);
  if (value === null || value === '') return false;
  if (typeof value !== 'object') return value;
  // A customer's own blocks are read by their own code.
  if ('type' in value && String(value.type).startsWith('verdino/')) return value;
  const entries = Object.entries(value).map(([key, inner]) => [key, asPhp(inner, key)] as const);
  if (!Array.isArray(value)) return entries.length ? Object.fromEntries(entries) : [];
  const holdsRecords = value.some((entry) => typeof entry === 'object' && !Array.isArray(entry));
  if (value.length === 0) return field ? null : [];
  if (!holdsRecords) return entries.map(([, inner]) => inner);
  return Object.fromEntries(entries.map(([place, inner]) => [Number(place) && Number(place) + 1, inner]));
};
