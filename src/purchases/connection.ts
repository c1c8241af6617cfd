import { defer, from, of, race, timer, type Observable } from 'rxjs';
import { catchError, map, tap } from 'rxjs/operators';
import type { PurchaseClient, StorePurchase } from '@/platform/purchases';

export const HISTORY_PATIENCE = 6000;

let isConnected = false;

/** Whether the phone's store answers; it is connected once. */
export const initConnectionIfRequired = (inApp: PurchaseClient): Observable<boolean> =>
  defer(() => (isConnected ? of(true) : from(inApp.connect()))).pipe(
    catchError(() => of(false)),
    tap((connected) => {
      isConnected = connected;
    }),
  );

/** Who needs the store afterwards connects anew. */
export const endConnection = (inApp: PurchaseClient) => {
  if (!isConnected) return;
  isConnected = false;
  inApp.endConnection().catch(() => undefined);
};

/** What this person owns. A store that keeps silent counts as empty. */
export const loadPurchaseHistory = (inApp: PurchaseClient): Observable<StorePurchase[]> =>
  race(
    defer(() => from(inApp.getAvailablePurchases())),
    timer(HISTORY_PATIENCE).pipe(map(() => [])),
  );
