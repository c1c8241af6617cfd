export { blogReducers, blogTransforms } from './reducers';
