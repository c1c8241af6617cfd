import { de } from './de';
import { en } from './en';
import { flatten, readOnDemand } from './tables';

/** The texts that ship with the app, as the translator reads them. The files of a language load when it is spoken. */
export const builtInTexts = readOnDemand(['en-US', 'de-DE'], (code) => (code === 'en-US' ? en : de));

/** The built-in texts as a flat table. */
export const staticTranslations = readOnDemand(['en_US', 'de_DE'], (code) => flatten(code === 'en_US' ? en : de));
