import { screenProductsRequested } from '@/purchases/actions';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { RootState } from '@/store/state';

/** The name under which the products for those who are about to register are kept. */
export const REGISTRATION = '_META_ID_REGISTER_APP';

/** Loads what is sold to new members; what there is to choose from then opens by itself. */
export const loadProductsForRegisterProductScreen = () =>
  screenProductsRequested({
    ids: [],
    uniqueScreenId: REGISTRATION,
    lockApp: 1,
  });

/** Forgets the product that somebody has chosen. */
export const removeReadyPurchase = () => makeAction(ActionTypes.REMOVE_READY_FOR_PURCHASE);

/** The order of somebody who has paid for an account that isn't there yet. It outlives the app. */
export const selectPaidOrder = ({ inAppPurchases }: RootState): string | number | undefined => {
  const { purchasingResult } = inAppPurchases.purchasing;
  return purchasingResult?.withSignup ? purchasingResult.order_id : undefined;
};

/** What somebody without an account has paid for, but the site hasn't confirmed yet. */
export const selectPaidProduct = ({ inAppPurchases }: RootState) => {
  const { pendingPurchaseInfo } = inAppPurchases.purchasing;
  return pendingPurchaseInfo?.withSignup && pendingPurchaseInfo.purchase ? pendingPurchaseInfo : undefined;
};
