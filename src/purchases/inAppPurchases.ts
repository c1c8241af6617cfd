/*
 * Combines the purchase state of the app from four slices, and picks the part of it that is
 * written to the phone.
 */
import { ActionTypes } from '@/store/actionTypes';
import type { PersistorTransform } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { productsOfCourses } from './course/products';
import { productsForScreen } from './products';
import { purchasing } from './purchasing';

interface SyncState {
  syncing: boolean;
  /** The text that tells how the last one ended. */
  message: string;
}

const sync = slice<SyncState>(
  { syncing: false, message: '' },
  {
    // The message of the previous sync stays until this one ends.
    [ActionTypes.IAP_SYNC_REQUEST]: (state) => ({ ...state, syncing: true }),
    ...on([ActionTypes.IAP_SYNCED, ActionTypes.IAP_SYNC_FAILED], (_, { message }) => ({ syncing: false, message })),
  },
);

export const inAppPurchases = combine({
  purchasing,
  productsForScreen,
  productsOfCourses,
  sync,
});

export const persistorTransform: PersistorTransform<ReturnType<typeof inAppPurchases>> = {
  // Product lists, the sync state and the other fields of `purchasing` are left out of what is
  // written.
  beforeWrite: ({ purchasing: { pendingPurchaseInfo, purchasingResult } }) => ({
    purchasing: { pendingPurchaseInfo, purchasingResult },
  }),
  afterRead: (kept) => kept,
};
