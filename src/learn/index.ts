export { effects } from './effects';
export { learnReducers as reducers, learnTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
