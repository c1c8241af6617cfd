export { mediaReducers, mediaTransforms } from './reducers';
