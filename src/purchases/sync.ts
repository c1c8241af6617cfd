import { concat, defer, EMPTY, forkJoin, from, of, timer, type Observable } from 'rxjs';
import { catchError, map, mergeMap, switchMap, tap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { Order } from '@/api/records';
import { isEmulator } from '@/platform/device';
import type { StorePurchase } from '@/platform/purchases';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, type StoreAccess } from '@/store/effects';
import type { IoOptions } from '@/store/state';
import { screenProductsRequested } from './actions';
import { initConnectionIfRequired, loadPurchaseHistory } from './connection';
import { createOrder } from './order';

const synced = (message: string) => makeAction(ActionTypes.IAP_SYNCED, { message });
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

/** Tells the site of purchases that it hasn't heard of, so that what was paid for is there on every phone. */
export const syncInAppPurchases = (
  api: SiteApiClient,
  store: StoreAccess,
  { inApp }: IoOptions,
  isManual = false,
): Observable<Action> => {
  if (isEmulator || !store.getState().auth.isLoggedIn) return of(synced('syncNothing'));

  const createOrders = (purchases: StorePurchase[], orders: Order[]) =>
    forkJoin(
      purchases.map((purchase) => {
        const known = orders.findLast((order) => String(order.store_product_id) === purchase.productId);
        const productId = known ? known.tqapp_product_id : purchase.productId;
        // The store pays back what it is never told was delivered.
        const finish = async () => inApp.finishTransaction(purchase);
        return createOrder(api, store.getState(), { purchase, productId }).pipe(
          tap(() => void finish().catch(() => undefined)),
        );
      }),
    );

  return initConnectionIfRequired(inApp).pipe(
    switchMap(() => timer(1)),
    switchMap(() => forkJoin([loadPurchaseHistory(inApp), asObservable(api.getOrders())])),
    mergeMap(([purchases, orders]) => {
      const missing = purchasesWithoutOrder(purchases, orders, isManual);
      if (!missing.length) return of(synced(isManual ? 'syncNothing' : ''));
      return createOrders(missing, orders).pipe(
        switchMap(() =>
          isManual
            ? concat(timer(1000).pipe(map(() => synced('syncSuccess'))), refreshProductsScreen(store))
            : of(synced('')),
        ),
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
