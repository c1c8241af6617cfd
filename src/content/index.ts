export { contentReducers as reducers } from './reducers';
export { routes } from './routes';
