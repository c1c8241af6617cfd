export { effects } from './effects';
export { settingsReducers as reducers, settingsTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
