import { loadProductsForScreen } from './products';
import { completePurchase, makePurchase, registerPurchaseListeners } from './purchasing';

/** What follows from actions in this room, by the names that custom code wraps and replaces. */
export const purchaseEpics = { loadProductsForScreen, makePurchase, registerPurchaseListeners, completePurchase };
