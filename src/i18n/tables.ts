/** One language's texts by flat key: `forums.replies` → "{{count}} Reply". */
export type FlatTexts = Record<string, string>;

/** The form in which texts are stored and come from the site: language code (`en_US`) → flat key → text. */
export type TranslationTable = Record<string, FlatTexts>;

/** One language's texts as they are edited and looked up: namespace → key → text. */
export type Texts = Record<string, Record<string, string>>;

/** A table whose languages are made when they are first read: of those that the app knows, it speaks one or two. */
export function readOnDemand<One>(codes: Iterable<string>, read: (code: string) => One): Record<string, One> {
  const table: Record<string, One> = {};
  for (const code of codes) {
    const define = (field: PropertyDescriptor) =>
      Object.defineProperty(table, code, { enumerable: true, configurable: true, ...field });
    define({
      get: () => {
        const value = read(code);
        define({ value });
        return value;
      },
    });
  }
  return table;
}

const isSame = (one: FlatTexts, other: FlatTexts = {}): boolean => {
  const keys = Object.keys(one);
  return one === other || (keys.length === Object.keys(other).length && keys.every((key) => one[key] === other[key]));
};

/** Whether two tables have the same texts in those languages that `counts` names. */
export const isSameTable = (one: TranslationTable, other: TranslationTable, counts: (code: string) => boolean) =>
  one === other ||
  [...new Set([...Object.keys(one), ...Object.keys(other)])]
    .filter(counts)
    .every((code) => code in one && code in other && isSame(one[code]!, other[code]));

export const hyphenated = (language: string) => language.replace('_', '-');

export function flatten(texts: Texts): FlatTexts {
  const flat: FlatTexts = {};
  for (const namespace in texts) {
    for (const key in texts[namespace]) flat[`${namespace}.${key}`] = texts[namespace][key]!;
  }
  return flat;
}

/** The other way round. A flat key is a namespace and a name; what follows a second dot doesn't count. */
export function unflatten(flat: FlatTexts): Texts {
  // Without a prototype, since the names come from the site.
  const texts: Texts = Object.create(null);
  for (const flatKey of Object.keys(flat)) {
    const dot = flatKey.indexOf('.');
    if (dot < 0) continue;
    const secondDot = flatKey.indexOf('.', dot + 1);
    const namespace = flatKey.slice(0, dot);
    const key = flatKey.slice(dot + 1, secondDot < 0 ? undefined : secondDot);
    texts[namespace] ??= Object.create(null) as Texts[string];
    texts[namespace][key] = flat[flatKey]!;
  }
  return texts;
}
