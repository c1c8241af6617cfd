import { makeListeners } from '@/lib/listeners';
import { isIos } from '../os';
import type { PurchaseClient, StoreError, StoreProduct, StorePurchase } from './index';
import { choose } from '../standIns/ask';
import { keep, recall } from '../standIns/kept';

export type * from './index';

type KeptPurchase = StorePurchase & { isFinished?: boolean; isConsumed?: boolean };

const purchases = makeListeners<StorePurchase>();
const errors = makeListeners<StoreError>();

const recallPurchases = () => recall<KeptPurchase[]>('purchases', []);

/** Any product that the site names is for sale, each at a price of its own that never changes. */
const priceOf = (productId: string) => 4.99 + ((productId.length * 3) % 20);

const toTitle = (productId: string) => productId.split('.').at(-1)!.replaceAll(/[_-]/g, ' ');

function toProduct(productId: string, kind: StoreProduct['kind']): StoreProduct {
  const price = priceOf(productId).toFixed(2);
  const title = toTitle(productId);
  return { productId, kind, title, description: title, price, localizedPrice: `$${price}`, currency: 'USD' };
}

const makePurchase = (productId: string): StorePurchase => {
  const transactionId = `fake-${Date.now()}`;
  const proof = `${productId}:${transactionId}`;
  return {
    productId,
    transactionId,
    transactionDate: Date.now(),
    ...(isIos ? { transactionReceipt: proof } : { purchaseToken: proof }),
  };
};

export const purchaseClient: PurchaseClient = {
  async connect() {
    // What was bought but never delivered comes again, as from the real store.
    recallPurchases()
      .filter(({ isFinished }) => !isFinished)
      .forEach(purchases.tell);
    return true;
  },

  async endConnection() {},

  getProducts: async (productIds, kind) => productIds.map((productId) => toProduct(productId, kind)),

  async requestPurchase(productId, kind) {
    const { title, localizedPrice } = toProduct(productId, kind);
    const rhythm = kind === 'subscription' ? ' a month' : '';
    const isBought = await choose({ look: 'sheet', title, message: `${localizedPrice}${rhythm}` }, [
      { text: 'Buy', value: true },
      { text: 'Cancel', value: false, style: 'cancel' },
    ]);
    if (!isBought) {
      return errors.tell({ code: 'user-cancelled', message: 'The purchase was cancelled', productId });
    }
    const purchase = makePurchase(productId);
    keep('purchases', [...recallPurchases(), purchase]);
    purchases.tell(purchase);
  },

  getAvailablePurchases: async () => recallPurchases().filter(({ isConsumed }) => !isConsumed),

  getProof: async ({ purchaseToken, transactionReceipt }) => purchaseToken ?? transactionReceipt ?? '',

  async finishTransaction({ transactionId }, isConsumed = false) {
    const finish = (purchase: KeptPurchase) =>
      purchase.transactionId === transactionId ? { ...purchase, isFinished: true, isConsumed } : purchase;
    keep('purchases', recallPurchases().map(finish));
  },

  onPurchase: purchases.add,
  onPurchaseError: errors.add,
};
