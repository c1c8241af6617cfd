import { concat, defer, EMPTY, forkJoin, from, of, throwError, timer, type Observable } from 'rxjs';
import { catchError, map, mergeMap, switchMap, tap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { Order } from '@/api/records';
import { isOneself } from '@/auth/viewAs/oneself';
import { menuSettingsRequested } from '@/navigation/menuSettings';
import { isEmulator } from '@/platform/device';
import type { PurchaseClient, StorePurchase } from '@/platform/purchases';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { settingsRequested } from '@/store/config';
import { asObservable, type StoreAccess } from '@/store/effects';
import type { IoOptions } from '@/store/state';
import { screenProductsRequested } from './actions';
import { initConnectionIfRequired, loadPurchaseHistory } from './connection';
import { createOrder, getAwaitedPurchase } from './order';
import { forgetPayer, withoutOthers } from './payers';
import { findProductType } from './products';

/** Tells also of which of the store's products the site knows the latest purchase now. */
const synced = (message: string, settled: string[] = []) => makeAction(ActionTypes.IAP_SYNCED, { message, settled });
const syncFailed = (error: unknown, message: string) => makeAction(ActionTypes.IAP_SYNC_FAILED, { error, message });

const latestBy = <Item>(items: readonly Item[], keyOf: (item: Item) => unknown, dateOf: (item: Item) => number) => {
  const latest = new Map<string, Item>();
  for (const item of items) {
    const held = latest.get(String(keyOf(item)));
    if (!held || dateOf(item) > dateOf(held)) latest.set(String(keyOf(item)), item);
  }
  return latest;
};

const orderDate = ({ transaction_date_ms }: Order) => Number(transaction_date_ms);

/** The latest purchase of each product that the site doesn't know, or that it cancelled when asked by hand. */
export const purchasesWithoutOrder = (purchases: StorePurchase[], orders: Order[], isManual: boolean) => {
  const latestOrders = latestBy(orders, (order) => order.store_product_id, orderDate);
  const latestPurchases = latestBy(
    purchases,
    ({ productId }) => productId,
    ({ transactionDate }) => transactionDate,
  );
  return [...latestPurchases.values()].filter(({ productId, transactionDate }) => {
    const order = latestOrders.get(productId);
    return !order || orderDate(order) < transactionDate || (isManual && order.order_status === 'cancelled');
  });
};

/** The store pays back what it is never told was delivered. */
export const finishAll = async (inApp: PurchaseClient, purchases: StorePurchase[], isConsumable = false) => {
  await Promise.allSettled(purchases.map((purchase) => inApp.finishTransaction(purchase, isConsumable)));
};

/** Tells the site of purchases that it hasn't heard of, so that what was paid for is there on every phone. */
export const syncInAppPurchases = (
  api: SiteApiClient,
  store: StoreAccess,
  { inApp }: IoOptions,
  isManual = false,
): Observable<Action> => {
  if (isEmulator || !store.getState().auth.isLoggedIn || !isOneself(store.getState())) return of(synced('syncNothing'));

  /** One that the site refuses doesn't keep the others from being restored. */
  const createOrders = (purchases: StorePurchase[], orders: Order[]) =>
    forkJoin(
      purchases.map((purchase) => {
        const known = orders.findLast((order) => String(order.store_product_id) === purchase.productId);
        const productId = known ? known.tqapp_product_id : purchase.productId;
        const pending = store.getState().inAppPurchases.purchasing.pendingPurchaseInfo;
        const isConsumable =
          pending?.purchase?.transactionId === purchase.transactionId &&
          findProductType(pending.product) === 'consumable';
        return createOrder(api, inApp, store.getState(), { purchase, productId }).pipe(
          tap(() => void finishAll(inApp, [purchase], isConsumable)),
          map(() => undefined),
          catchError((failure: unknown) => of({ failure })),
        );
      }),
    ).pipe(
      mergeMap((outcomes) => {
        const refused = outcomes.find((outcome) => outcome !== undefined);
        // What the site has just booked may open the app, or more of it.
        const opened$ = outcomes.includes(undefined) ? of(settingsRequested(), menuSettingsRequested()) : EMPTY;
        return concat(opened$, refused ? throwError(() => refused.failure) : of(undefined));
      }),
    );

  /** What a buyer waits for is confirmed by the purchase itself, which also thanks them. */
  const findAwaited = () => (isManual ? undefined : getAwaitedPurchase(store.getState())?.purchase?.productId);
  const awaitedAtFirst = findAwaited();

  return initConnectionIfRequired(inApp).pipe(
    switchMap(() => timer(1)),
    switchMap(() => forkJoin([loadPurchaseHistory(inApp), asObservable(api.getOrders())])),
    mergeMap(async ([purchases, orders]) => [await withoutOthers(purchases, store.getState()), orders] as const),
    mergeMap(([purchases, orders]) => {
      const awaited = [awaitedAtFirst, findAwaited()];
      const unknown = purchasesWithoutOrder(purchases, orders, isManual);
      const left = unknown.map(({ productId }) => productId).filter((id) => awaited.includes(id));
      const missing = unknown.filter(({ productId }) => !left.includes(productId));
      const booked = purchases.filter(({ productId }) => !unknown.some((other) => other.productId === productId));
      // The answer that confirmed them may have been lost. Consumables are finished when they are bought again.
      void finishAll(inApp, booked);
      booked.forEach(forgetPayer);
      const settled = purchases.map(({ productId }) => productId).filter((id) => !left.includes(id));
      if (!missing.length) return of(synced(isManual ? 'syncNothing' : '', settled));
      return createOrders(missing, orders).pipe(
        mergeMap((opening) => {
          if (opening) return of(opening);
          return isManual
            ? concat(timer(1000).pipe(map(() => synced('syncSuccess', settled))), refreshProductsScreen(store))
            : of(synced('', settled));
        }),
      );
    }),
    catchError((error: unknown) => of(syncFailed(error, isManual ? 'syncErrorMessage' : ''))),
  );
};

/** Loads the products of the menu's shop again, where the menu has one. */
const refreshProductsScreen = ({ getState }: StoreAccess): Observable<Action> =>
  defer(() => {
    const { tabbar, more } = getState().menuSettings.menu;
    const shop = [...tabbar, ...more].find(({ object }) => object === 'iap_products');
    return shop
      ? from([
          screenProductsRequested({
            ids: shop.data?.iap_products,
            uniqueScreenId: JSON.stringify(shop),
          }),
        ])
      : EMPTY;
  });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof synced | typeof syncFailed> {}
}
