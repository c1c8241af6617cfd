export { endConnection, initConnectionIfRequired, loadPurchaseHistory } from './connection';
export { purchaseReducers, purchaseTransforms } from './reducers';
export { syncInAppPurchases } from './sync';
