/** Short messages that tell how something ended. */
export { selectToastsState, type ToastRow } from './selectToastsState';
export { ToastContext, withToastContext } from './ToastContext';
export { withToasts } from './withToasts';
