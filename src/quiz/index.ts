export { effects } from './effects';
export { quizReducers as reducers, quizTransforms as transforms } from './reducers';
export { routes } from './routes';
export { toasts } from './toasts';
