import { fillPlaceholders, type Values } from './placeholders';
import { pluralSuffix } from './plurals';
import type { Texts } from './tables';

export const DEFAULT_LANGUAGE = 'en-US';
export const DEFAULT_NAMESPACE = 'common';

/**
 * Gives the text of the first key that has one, else the last key's own name. A key reads `namespace:name`; one without
 * a namespace is looked for in each of the default ones.
 */
export type Translator = (
  keys: string | readonly string[],
  values?: Values,
  defaultNamespaces?: readonly string[],
) => string;

/** A site may translate only the two forms that the app itself has, whatever its language's rule. */
function findPlural(group: Texts[string] | undefined, name: string, count: number, suffixFor: (n: number) => string) {
  const isSingular = suffixFor(count) === suffixFor(1);
  return group?.[name + suffixFor(count)] ?? (isSingular ? undefined : group?.[`${name}_plural`]);
}

/** Whether a translator for `language` may read the texts of `code`. */
export const readsLanguage = (language: string, code: string): boolean =>
  code.split('-')[0] === language.split('-')[0] || code === DEFAULT_LANGUAGE;

/**
 * Searches the key's namespace and then "common", each in the language, its region-less form, its other forms, as for
 * Austrian or formal German, and English.
 */
export function createTranslator(language: string, textsOf: Record<string, Texts>): Translator {
  const own = language.split('-')[0]!;
  const others = Object.keys(textsOf).filter((code) => code.startsWith(`${own}-`));
  const codes = new Set([language, own, ...others, DEFAULT_LANGUAGE]);
  const languages = [...codes]
    .filter((code) => textsOf[code])
    .map((code) => ({ texts: textsOf[code]!, suffixFor: pluralSuffix(code) }));

  function find(namespace: string, name: string, count?: number): string | undefined {
    for (const { texts, suffixFor } of languages) {
      const group = texts[namespace];
      const text = (count === undefined ? undefined : findPlural(group, name, count, suffixFor)) ?? group?.[name];
      if (typeof text === 'string') return text;
    }
    return undefined;
  }

  return (keys, values, defaultNamespaces = [DEFAULT_NAMESPACE]) => {
    const count = typeof values?.count === 'number' ? values.count : undefined;
    let unknown = '';
    for (const key of typeof keys === 'string' ? [keys] : keys) {
      const colon = key.indexOf(':');
      const name = key.slice(colon + 1);
      let text: string | undefined;
      if (colon >= 0) text = find(key.slice(0, colon), name, count);
      else for (const namespace of defaultNamespaces) text ??= find(namespace, name, count);
      text ??= find(DEFAULT_NAMESPACE, name, count);
      if (text !== undefined) return values ? fillPlaceholders(text, values) : text;
      // No key holds a blank: this is a title from the site, such as "Week 1: Start", that a screen passes through.
      unknown = key.includes(' ') ? key : name;
    }
    return unknown;
  };
}
