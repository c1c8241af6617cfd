/** What is undefined is absent: storage doesn't keep it. */
const fieldsOf = (record: object) => Object.entries(record).filter(([, value]) => value !== undefined);

/** Whether two values from the site hold the same, whatever the order of their fields. */
export const isEqual = (a: unknown, b: unknown): boolean => {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b || Array.isArray(a) !== Array.isArray(b)) return false;
  const others = new Map(fieldsOf(b));
  const own = fieldsOf(a);
  return own.length === others.size && own.every(([key, value]) => others.has(key) && isEqual(value, others.get(key)));
};

/** Made by `{}`, so no list, date or instance of a class. */
export const isPlainRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;
