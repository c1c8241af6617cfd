import type * as Iap from 'expo-iap';
import { isIos, select } from '../os';

export type StoreProductKind = 'product' | 'subscription';

export type StoreProduct = {
  productId: string;
  kind: StoreProductKind;
  title: string;
  description: string;
  /** As a number in text, and as the store writes it for this person. */
  price: string;
  localizedPrice: string;
  currency: string;
};

export type StorePurchase = {
  productId: string;
  transactionId: string;
  /** In milliseconds. */
  transactionDate: number;
  /** Android's proof of the purchase. */
  purchaseToken?: string;
  /** iOS's proof of the purchase. */
  transactionReceipt?: string;
};

/** A sheet that was closed gives the code "user-cancelled", a payment that is made later "deferred-payment". */
export type StoreError = { code: string; message: string; productId?: string };

/** The phone's store. Purchases and failures arrive at the listeners, also those begun before the app was started. */
export type PurchaseClient = {
  connect(): Promise<boolean>;
  endConnection(): Promise<void>;
  getProducts(productIds: string[], kind: StoreProductKind): Promise<StoreProduct[]>;
  /** Opens the store's sheet and ends when it does. */
  requestPurchase(productId: string, kind: StoreProductKind): Promise<void>;
  /** What this person owns and may restore. */
  getAvailablePurchases(): Promise<StorePurchase[]>;
  /** What proves the purchase to the site, read anew: iOS renews it with each purchase. */
  getProof(purchase: StorePurchase): Promise<string>;
  /** Tells the store that the purchase was delivered; it is paid back otherwise. */
  finishTransaction(purchase: StorePurchase, isConsumable?: boolean): Promise<void>;
  onPurchase(listener: (purchase: StorePurchase) => void): () => void;
  onPurchaseError(listener: (error: StoreError) => void): () => void;
};

/** Loaded when the store is first used: most apps sell nothing. */
const store = () => require('expo-iap') as typeof Iap;

const storeKinds = { product: 'in-app', subscription: 'subs' } as const;

/** Android sells a subscription by one of its offers, told with the product. */
const offers = new Map<string, string>();

function rememberOffer(product: Iap.Product | Iap.ProductSubscription) {
  if (product.platform !== 'android' || product.type !== 'subs') return;
  const offerToken = product.subscriptionOffers[0]?.offerTokenAndroid;
  if (offerToken) offers.set(product.id, offerToken);
}

/** iOS proves all purchases of a person with one receipt of the app. */
async function readReceipt() {
  if (!isIos) return undefined;
  try {
    return (await store().getReceiptDataIOS()) ?? undefined;
  } catch {
    return undefined;
  }
}

/** One that waits for its payment is told again when it is paid. */
const isPaid = ({ purchaseState }: Iap.Purchase) => purchaseState !== 'pending';

const toPurchase = (purchase: Iap.Purchase, transactionReceipt?: string): StorePurchase => ({
  productId: purchase.productId,
  transactionId: purchase.id,
  transactionDate: purchase.transactionDate,
  purchaseToken: purchase.purchaseToken ?? undefined,
  transactionReceipt,
});

export const purchaseClient: PurchaseClient = {
  connect: () => store().initConnection(),

  async endConnection() {
    await store().endConnection();
  },

  async getProducts(productIds, kind) {
    // Apple's "subs" lack the subscriptions that don't renew themselves.
    const type = isIos && kind === 'subscription' ? 'all' : storeKinds[kind];
    const products = (await store().fetchProducts({ skus: productIds, type })) ?? [];
    products.forEach(rememberOffer);
    return products.map(({ id, title, description, price, displayPrice, currency }) => ({
      productId: id,
      kind,
      title,
      description,
      price: String(price ?? ''),
      localizedPrice: displayPrice,
      currency,
    }));
  },

  async requestPurchase(productId, kind) {
    const offerToken = offers.get(productId);
    const subscriptionOffers = offerToken ? [{ sku: productId, offerToken }] : undefined;
    const request = { apple: { sku: productId }, google: { skus: [productId], subscriptionOffers } };
    try {
      await store().requestPurchase({ request, type: storeKinds[kind] });
    } catch {
      // The listener of failures has been told.
    }
  },

  async getAvailablePurchases() {
    const purchases = (await store().getAvailablePurchases()).filter(isPaid);
    const receipt = purchases.length ? await readReceipt() : undefined;
    return purchases.map((purchase) => toPurchase(purchase, receipt));
  },

  async getProof({ purchaseToken, transactionReceipt }) {
    if (!isIos) return purchaseToken ?? '';
    // There may be none yet right after somebody's first purchase.
    const receipt =
      (await readReceipt()) ||
      (await store()
        .requestReceiptRefreshIOS()
        .catch(() => undefined));
    return receipt || (transactionReceipt ?? '');
  },

  async finishTransaction({ transactionId, productId, transactionDate, purchaseToken }, isConsumable = false) {
    const purchase: Iap.Purchase = {
      id: transactionId,
      transactionId,
      productId,
      transactionDate,
      purchaseToken,
      purchaseState: 'purchased',
      isAutoRenewing: false,
      quantity: 1,
      store: select({ ios: 'apple', android: 'google' }),
    };
    await store().finishTransaction({ purchase, isConsumable });
  },

  onPurchase(listener) {
    const deliver = async (purchase: Iap.Purchase) => listener(toPurchase(purchase, await readReceipt()));
    const subscription = store().purchaseUpdatedListener((purchase) => {
      if (isPaid(purchase)) void deliver(purchase);
    });
    return () => subscription.remove();
  },

  onPurchaseError(listener) {
    const subscription = store().purchaseErrorListener(({ code, message, productId }) =>
      listener({ code: code ?? 'unknown', message, productId: productId ?? undefined }),
    );
    // Android reports a deferred payment as a purchase, iOS as a failure.
    const deferred = store().purchaseUpdatedListener(({ purchaseState, productId }) => {
      if (purchaseState === 'pending') listener({ code: 'deferred-payment', message: '', productId });
    });
    return () => {
      subscription.remove();
      deferred.remove();
    };
  },
};
