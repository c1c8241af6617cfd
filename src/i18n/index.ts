export { buildTimeText, buildTimeTranslations, plainEnglishText } from './buildTime';
export { staticTranslations } from './builtIn';
export { initI18n, initTranslations, t, type I18n, type Translate } from './instance';
export type { Values } from './placeholders';
export { TranslationProvider, useTranslation, withTranslation, type WithTranslation } from './react';
export type { FlatTexts, TranslationTable } from './tables';
export { builtKey, type TextKey } from './textKey';
