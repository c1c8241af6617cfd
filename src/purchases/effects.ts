import { loadInAppProducts } from './course/products';
import { loadProductsForScreen } from './products';
import { completePurchase, makePurchase, registerPurchaseListeners } from './purchasing';

/** The effect handlers, under the keys by which custom code wraps and replaces them. */
export const effects = {
  loadProductsForScreen,
  makePurchase,
  registerPurchaseListeners,
  completePurchase,
  loadInAppProducts,
};
