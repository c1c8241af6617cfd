import { ActionTypes } from '@/store/actionTypes';
import type { PersistorTransform } from '@/store/lists';
import { combine, emptySlice, on, slice } from '@/store/slice';

interface Purchasing {
  /** What was bought but not yet confirmed by the site outlives the app. */
  pendingPurchaseInfo: Record<string, any>;
  purchasingResult: Record<string, any>;
  /** The product that the member chose. */
  readyForPurchasing: { product: { product_id: string | number }; withSignup?: boolean; [field: string]: any };
}

interface SyncState {
  syncing: boolean;
  /** The text that tells how the last one ended. */
  message: string;
}

const sync = slice<SyncState>(
  { syncing: false, message: '' },
  {
    [ActionTypes.IAP_SYNC_REQUEST]: (state) => ({ ...state, syncing: true }),
    ...on([ActionTypes.IAP_SYNCED, ActionTypes.IAP_SYNC_FAILED], (_, { message }) => ({ syncing: false, message })),
  },
);

export const inAppPurchases = combine({
  purchasing: emptySlice<Purchasing>(),
  productsForScreen: emptySlice<{ error: string }>(),
  sync,
});

export const persistorTransform: PersistorTransform<ReturnType<typeof inAppPurchases>> = {
  beforeWrite: ({ purchasing: { pendingPurchaseInfo, purchasingResult } }) => ({
    purchasing: { pendingPurchaseInfo, purchasingResult },
  }),
  afterRead: (kept) => kept,
};
