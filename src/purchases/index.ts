export { endConnection, initConnectionIfRequired, loadPurchaseHistory } from './connection';
export { purchaseEpics } from './effects';
export { purchaseReducers, purchaseTransforms } from './reducers';
export { syncInAppPurchases } from './sync';
