export { effects } from './effects';
export { forumReducers as reducers, forumTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
