/** Whether a field has a value in a record, or in one of those that the path leads through. */
export const checkPathAtMultipleLevels = (
  record: unknown,
  value: unknown,
  key: string,
  path: readonly string[],
): boolean => {
  type Fields = Record<string, unknown>;
  const isRecord = (candidate: unknown): candidate is Fields => typeof candidate === 'object' && candidate !== null;

  let current = record;
  for (const step of [undefined, ...path]) {
    if (!isRecord(current)) return false;
    if (step !== undefined) current = current[step];
    if (isRecord(current) && current[key] === value) return true;
  }
  return false;
};

export const isEmptyObject = (record: object): boolean => Object.keys(record).length === 0;
