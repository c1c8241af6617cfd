import { defer, throwError, type Observable } from 'rxjs';
import { finalize, share, switchMap, tap, timeout } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { Id } from '@/lib/id';
import { os } from '@/platform/os';
import type { PurchaseClient, StorePurchase } from '@/platform/purchases';
import { iapTestModeEnabled } from '@/store/config';
import { asObservable } from '@/store/effects';
import { getErrorCode } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { forgetPayer } from './payers';

interface Paid {
  purchase: StorePurchase;
  productId: string | number;
  /** Of somebody who has no account yet. */
  email?: string;
}

const SITE_PATIENCE = 60_000;

/** Nothing can be bought while a purchase waits for the site, so that wait must end. */
export const withinPatience = <Reply>() =>
  timeout<Reply, Observable<never>>({
    first: SITE_PATIENCE,
    with: () => throwError(() => new Error('The site did not answer.')),
  });

/** A purchase of a sign-up can be confirmed only while that form's address is at hand. */
export const getAwaitedPurchase = ({ inAppPurchases, signup }: RootState) => {
  const pending = inAppPurchases.purchasing.pendingPurchaseInfo;
  return pending?.withSignup && !signup.signupEmail ? undefined : pending;
};

/** Whether the site has booked a purchase for another account. Its own words say so best. */
export const isOfOtherAccount = (failure: unknown) => getErrorCode(failure) === 'iap_already_in_used';

/** By the store's transaction. */
const ordersUnderWay = new Map<string, Observable<{ order_id?: Id }>>();

/** Has the site confirm what the phone's store was paid for. Whoever wants the same meanwhile gets the same answer. */
export const createOrder = (
  api: SiteApiClient,
  inApp: Pick<PurchaseClient, 'getProof'>,
  state: RootState,
  { purchase, productId, email }: Paid,
) => {
  const underWay = ordersUnderWay.get(purchase.transactionId);
  if (underWay) return underWay;
  const testMode = iapTestModeEnabled(state) ? 1 : 0;
  const order$ = defer(() => inApp.getProof(purchase)).pipe(
    switchMap((proof) => asObservable(api.createOrder(testMode, proof, os, productId, email))),
    withinPatience(),
    tap({
      next: ({ order_id }) => {
        // Without an order nothing was delivered, whatever the answer's status says.
        if (!order_id) throw new Error('The site made no order.');
        forgetPayer(purchase);
      },
      error: (failure) => isOfOtherAccount(failure) && forgetPayer(purchase),
    }),
    finalize(() => ordersUnderWay.delete(purchase.transactionId)),
    share(),
  );
  ordersUnderWay.set(purchase.transactionId, order$);
  return order$;
};
