import { builtInTexts, staticTranslations } from './builtIn';
import type { Values } from './placeholders';
import { hyphenated, isSameTable, readOnDemand, unflatten, type Texts, type TranslationTable } from './tables';
import { createTranslator, DEFAULT_LANGUAGE, readsLanguage } from './translator';
import type { TextKey } from './textKey';

export type Translate = (key: TextKey | readonly TextKey[], values?: Values) => string;

/** What the app speaks at the moment; each initialisation makes a new one. */
export interface I18n {
  readonly language: string;
}

let translate = createTranslator(DEFAULT_LANGUAGE, builtInTexts);
let i18n: I18n = { language: DEFAULT_LANGUAGE };
let current = staticTranslations;
const listeners = new Set<() => void>();

/** Gives the text of a key, or of the first of several keys that has one, in the language of the last initialisation. */
export const t: Translate = (key, values) => translate(key, values);

/** One namespace, or several in the order in which a key is looked for. */
export type Namespaces = string | readonly string[];

/** A `t` whose keys without a namespace belong to the given one. */
export const translateIn = (namespaces: Namespaces): Translate => {
  const defaults = [namespaces].flat();
  return (key, values) => translate(key, values, defaults);
};

function readTable(table: TranslationTable): Record<string, Texts> {
  if (table === staticTranslations) return builtInTexts;
  const codes = new Map(Object.keys(table).map((code) => [hyphenated(code), code]));
  return readOnDemand(codes.keys(), (code) => unflatten(table[codes.get(code)!]!));
}

/** Sets language and texts anew. It throws on a language or a table that is null, and then changes nothing. */
export function initI18n(language = DEFAULT_LANGUAGE, table = staticTranslations) {
  const code = hyphenated(language);
  // A start applies what was kept and then what the site says, mostly the same: no screen need draw itself anew.
  // This reads no language: one that is made on demand has a getter in place of a value.
  for (const { value } of Object.values(Object.getOwnPropertyDescriptors(table)))
    if (value === null) throw new TypeError('A language is null');
  const counts = (other: string) => readsLanguage(code, hyphenated(other));
  if (code === i18n.language && isSameTable(table, current, counts)) return;
  translate = createTranslator(code, readTable(table));
  i18n = { language: code };
  current = table;
  listeners.forEach((listener) => listener());
}

export const initTranslations = initI18n;

export const getI18n = () => i18n;

/** A site's name for a thing, such as "Lesson", as it stands within a sentence. German nouns keep their capital letter. */
export const inSentence = (name: string | undefined): string =>
  (i18n.language.startsWith('de') ? name : name?.toLowerCase()) ?? '';

export function subscribeToI18n(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
