export { notificationsCountChange } from './firebase';
export { notificationReducers, notificationTransforms } from './reducers';
