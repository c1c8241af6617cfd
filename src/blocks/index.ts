export { blockReducers, blockTransforms } from './reducers';
