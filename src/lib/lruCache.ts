/** Holds the entries that were used last. */
export const makeLruCache = <Key, Value>(capacity: number) => {
  // A map keeps its entries in the order in which they were set: the first is the one unused for longest.
  const entries = new Map<Key, Value>();
  const cache = {
    has: (key: Key): boolean => entries.has(key),
    get(key: Key): Value | undefined {
      const value = entries.get(key);
      if (entries.delete(key)) entries.set(key, value!);
      return value;
    },
    set(key: Key, value: Value): void {
      entries.delete(key);
      entries.set(key, value);
      if (entries.size > capacity) entries.delete(entries.keys().next().value!);
    },
  };
  return cache;
};

/** One cache for all who need none of their own. */
export const globalLruCache = makeLruCache<string, unknown>(500);

/** The function with its last results kept by argument. */
export const lruMemoize = <Argument, Result>(
  run: (argument: Argument) => Result,
  size: number,
): ((argument: Argument) => Result) => {
  if (size <= 0) return run;
  const results = makeLruCache<Argument, Result>(size);
  return (argument) => {
    if (results.has(argument)) return results.get(argument)!;
    const result = run(argument);
    results.set(argument, result);
    return result;
  };
};
