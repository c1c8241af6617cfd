export { effects } from './effects';
export { purchaseReducers as reducers, purchaseTransforms as transforms } from './reducers';
export { loginRoutes, routes } from './routes';
export { toasts } from './toasts';
