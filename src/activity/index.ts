export { activityReducers, activityTransforms } from './reducers';
