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
  /** Tells the store that the purchase was delivered; it is paid back otherwise. */
  finishTransaction(purchase: StorePurchase, isConsumable?: boolean): Promise<void>;
  onPurchase(listener: (purchase: StorePurchase) => void): () => void;
  onPurchaseError(listener: (error: StoreError) => void): () => void;
};

const beingWritten = async (): Promise<never> => {
  throw new Error('Being written');
};

export const purchaseClient: PurchaseClient = {
  connect: beingWritten,
  endConnection: beingWritten,
  getProducts: beingWritten,
  requestPurchase: beingWritten,
  getAvailablePurchases: beingWritten,
  finishTransaction: beingWritten,
  onPurchase: () => () => {},
  onPurchaseError: () => () => {},
};
