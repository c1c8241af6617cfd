import type { SiteApiClient } from '@/api';
import { os, select } from '@/platform/os';
import type { StorePurchase } from '@/platform/purchases';
import { iapTestModeEnabled } from '@/store/config';
import { asObservable } from '@/store/effects';
import type { RootState } from '@/store/state';

interface Paid {
  purchase: StorePurchase;
  productId: string | number;
  /** Of somebody who has no account yet. */
  email?: string;
}

/** Has the site confirm what the phone's store was paid for. */
export const createOrder = (api: SiteApiClient, state: RootState, { purchase, productId, email }: Paid) => {
  const receipt = select({ ios: purchase.transactionReceipt, android: purchase.purchaseToken }) ?? '';
  return asObservable(api.createOrder(iapTestModeEnabled(state) ? 1 : 0, receipt, os, productId, email));
};
