export { effects } from './effects';
export { memberReducers as reducers, memberTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
