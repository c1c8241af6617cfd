export { effects } from './effects';
export { activityReducers as reducers, activityTransforms as transforms } from './reducers';
export { routes } from './routes';
export { providers } from './providers';
export { toasts } from './toasts';
