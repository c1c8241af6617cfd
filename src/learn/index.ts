export { learnReducers, learnTransforms } from './reducers';
export { getDownloadManager, getQueuedRequestManager } from './managers';
export { SqliteDatabase } from './offline';
