export { initConnectionIfRequired, loadPurchaseHistory } from './connection';
export { syncInAppPurchases } from './sync';
