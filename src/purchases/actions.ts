import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** Asks for what a screen sells: the products of these ids, or with `lockApp` those that open the app. */
export const screenProductsRequested = (request: { uniqueScreenId: string; ids?: Id[]; lockApp?: number }) =>
  makeAction(ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST, request);

/** Asks the phone's store what this person owns, and tells the site of it. */
export const restorePurchases = () => makeAction(ActionTypes.IAP_SYNC_REQUEST);

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof screenProductsRequested> {}
}
