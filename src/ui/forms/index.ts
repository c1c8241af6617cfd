/** What forms share. */
export { getFieldError, getTextInputProps, type FormField } from './fields';
export { getAuthFormTheme, getFormTheme, getRegFormTheme, type FormTheme } from './formThemes';
export { KeyboardAwareScrollContainer } from './KeyboardAwareScrollContainer';
