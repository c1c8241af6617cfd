export { activityReducers, activityTransforms } from './reducers';
export * from './actionSheet';
