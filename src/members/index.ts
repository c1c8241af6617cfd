export { memberReducers, memberTransforms } from './reducers';
