export { settingsReducers, settingsTransforms } from './reducers';
