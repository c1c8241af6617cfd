/** What forms share. */
export { cleanInput, getFieldError, getTextInputProps } from './fields';
export { getAuthFormTheme, getFormTheme, getRegFormTheme, type FormTheme } from './formThemes';
export { KeyboardAwareScrollContainer } from './KeyboardAwareScrollContainer';
