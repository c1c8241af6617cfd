export { effects } from './effects';
export { notificationReducers as reducers, notificationTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
