export { effects } from './effects';
export { groupReducers as reducers, groupTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
