export { messagesCountChange } from './messages';
export { hasPusherConfigChanged } from './realtimeOptions';
export { messageReducers, messageTransforms } from './reducers';
