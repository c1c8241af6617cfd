export { buildTimeText, plainEnglishText } from './buildTime';
export { staticTranslations } from './builtIn';
export { initI18n, initTranslations, inSentence, t, type Namespaces, type Translate } from './instance';
export { NamespaceContext, TranslationProvider, useTranslation, withTranslation, type WithTranslation } from './react';
export { readOnDemand, type TranslationTable } from './tables';
export { builtKey, type TextKey } from './textKey';
