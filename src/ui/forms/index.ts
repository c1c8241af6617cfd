/** What forms share. */
export { getFieldError, getTextInputProps } from './fields';
export { getAuthFormTheme, getFormTheme, getRegFormTheme, type FormTheme } from './formThemes';
export { KeyboardAwareScrollContainer } from './KeyboardAwareScrollContainer';
