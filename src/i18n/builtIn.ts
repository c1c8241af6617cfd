import { de } from './de';
import { en } from './en';
import { flatten, type FlatTexts, type Texts, type TranslationTable } from './tables';

/** The texts that ship with the app, as the translator reads them. */
export const builtInTexts: Record<string, Texts> = { 'en-US': en, 'de-DE': de };

let english: FlatTexts | undefined;
let german: FlatTexts | undefined;

/** The built-in texts as a flat table, which is written out only when someone reads it. */
export const staticTranslations: TranslationTable = {
  get en_US() {
    return (english ??= flatten(en));
  },
  get de_DE() {
    return (german ??= flatten(de));
  },
};
