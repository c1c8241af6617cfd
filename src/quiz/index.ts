export { quizReducers } from './reducers';
