import { I18nManager } from 'react-native';

/** The direction in which libraries lay themselves out. They ask the phone; a browser always tells them "ltr". */
export const libraryDirection = I18nManager.isRTL ? 'rtl' : 'ltr';
