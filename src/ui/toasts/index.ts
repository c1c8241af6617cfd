/** Short messages that tell how something ended. */
export { selectToastsState } from './selectToastsState';
export { ToastContext, withToastContext } from './ToastContext';
export { withToasts } from './withToasts';
