/** One language's texts by flat key: `forums.replies` → "{{count}} Reply". */
export type FlatTexts = Record<string, string>;

/** The form in which texts are stored and come from the site: language code (`en_US`) → flat key → text. */
export type TranslationTable = Record<string, FlatTexts>;

/** One language's texts as they are edited and looked up: namespace → key → text. */
export type Texts = Record<string, Record<string, string>>;

const isSame = (one: FlatTexts, other: FlatTexts = {}): boolean => {
  const keys = Object.keys(one);
  return one === other || (keys.length === Object.keys(other).length && keys.every((key) => one[key] === other[key]));
};

export const isSameTable = (one: TranslationTable, other: TranslationTable): boolean =>
  one === other ||
  (Object.keys(one).length === Object.keys(other).length &&
    Object.entries(one).every(([code, texts]) => isSame(texts, other[code])));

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
