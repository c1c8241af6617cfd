export { effects } from './effects';
export { mediaReducers as reducers, mediaTransforms as transforms } from './reducers';
export { routes } from './routes';
export { providers } from './viewer/providers';
export { toasts } from './toasts';
