export { effects } from './effects';
export { quizReducers as reducers } from './reducers';
export { routes } from './routes';
