export { forumReducers, forumTransforms } from './reducers';
