export { groupReducers, groupTransforms } from './reducers';
