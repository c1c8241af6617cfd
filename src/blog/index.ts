export { effects } from './effects';
export { blogReducers as reducers, blogTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
