/*
 * Supplies the purchase state's reducers, their part of the root state's type and their
 * persistence transform, keyed alike by `inAppPurchases`.
 */
import { sessionReducers } from '@/store/slices/reset';
import type { StateOf } from '@/store/slice';
import { inAppPurchases, persistorTransform } from './inAppPurchases';

export const purchaseReducers = sessionReducers({ inAppPurchases });

declare module '@/store/state' {
  interface RootState extends StateOf<typeof purchaseReducers> {}
}

export const purchaseTransforms = { inAppPurchases: persistorTransform };
