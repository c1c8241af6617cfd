/** What is pressed. */
export { AppButton, type AppButtonProps } from './AppButton';
export { Check, CheckRing } from './Check';
export { CheckBox } from './CheckBox';
export { CloseButton } from './CloseButton';
export { DebouncedTouchableWithoutFeedback } from './DebouncedTouchableWithoutFeedback';
