export { effects } from './effects';
export { messageReducers as reducers, messageTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
