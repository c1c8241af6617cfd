import { concat, defer, EMPTY, firstValueFrom, from, merge, Observable, of } from 'rxjs';
import {
  catchError,
  delay,
  delayWhen,
  exhaustMap,
  filter,
  groupBy,
  map,
  mergeMap,
  take,
  takeUntil,
  timeout,
} from 'rxjs/operators';
import type { MenuItem, SiteProduct } from '@/api/records';
import { isOneself, onceOneself } from '@/auth/viewAs/oneself';
import type { PurchaseClient, StorePurchase } from '@/platform/purchases';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, iapTestModeEnabled, isFeatureEnabled } from '@/store/config';
import { asObservable, ofType, type Epic } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import { slice } from '@/store/slice';
import { openWhatWasBought } from './afterPurchase';
import { HISTORY_PATIENCE, initConnectionIfRequired, loadPurchaseHistory } from './connection';
import { createOrder, getAwaitedPurchase, isOfOtherAccount, withinPatience } from './order';
import { notePayer, withoutOthers } from './payers';
import { findProductType, isAvailable, reasonForNone, type StoreProductPair } from './products';
import { finishAll, purchasesWithoutOrder } from './sync';

/** Where in the app a product was offered. */
export interface ProductLocation {
  screenType?: string;
  /** The menu's item, whose tab opens again after the purchase. */
  initialItem?: MenuItem;
}

interface ChosenProduct {
  storeProduct: StoreProductPair[0];
  product: SiteProduct;
  productLocation?: ProductLocation;
  /** An account is made with it. */
  withSignup?: boolean;
  /** What it opens, where that is one item of the site. */
  integrationType?: string;
  itemId?: string;
  itemType?: 'course';
}

/** What was bought but not yet confirmed by the site outlives the app. */
interface PendingPurchase extends ChosenProduct {
  purchase?: StorePurchase;
}

interface Purchasing {
  readyForPurchasing?: ChosenProduct;
  pendingPurchaseInfo?: PendingPurchase;
  /** The site's order of the last purchase, marked as long as the account that was bought with it isn't there. */
  purchasingResult?: { order_id?: string | number; withSignup?: boolean; [field: string]: unknown };
  isPurchasing?: boolean;
  error?: string;
}

const chosen = ({
  storeProduct,
  product,
  productLocation,
  withSignup,
  itemId,
  itemType,
}: ChosenProduct): ChosenProduct => ({
  itemId,
  itemType,
  storeProduct,
  product,
  productLocation,
  withSignup,
});

export const purchasing = slice<Purchasing>(
  {},
  {
    [ActionTypes.SET_READY_FOR_PURCHASE]: (state, action) => ({ ...state, readyForPurchasing: chosen(action) }),
    [ActionTypes.REMOVE_READY_FOR_PURCHASE]: ({ readyForPurchasing: _forgotten, ...state }) => state,
    [ActionTypes.PURCHASE_IN_PROGRESS]: (state, action) => ({
      ...state,
      pendingPurchaseInfo: chosen(action),
      isPurchasing: true,
      error: undefined,
    }),
    [ActionTypes.PURCHASE_START_COMPLETION]: (state, { purchase }) => ({
      ...state,
      isPurchasing: true,
      error: undefined,
      pendingPurchaseInfo: state.pendingPurchaseInfo && { ...state.pendingPurchaseInfo, purchase },
    }),
    [ActionTypes.PURCHASE_SUCCESS]: (_, { purchase, withSignup }) => ({
      purchasingResult: { ...purchase, withSignup },
    }),
    [ActionTypes.SIGNUP_SUCCESS]: ({ purchasingResult, ...state }) => ({
      ...state,
      purchasingResult: purchasingResult && { ...purchasingResult, withSignup: false },
    }),
    [ActionTypes.PURCHASE_FAILED]: (state, { error, isOfOther }) => ({
      ...state,
      isPurchasing: false,
      error,
      // It is no purchase of this member's that could still be confirmed. A logout may have forgotten it before.
      pendingPurchaseInfo:
        isOfOther && state.pendingPurchaseInfo
          ? { ...state.pendingPurchaseInfo, purchase: undefined }
          : state.pendingPurchaseInfo,
    }),
    [ActionTypes.IAP_SYNCED]: (state, { settled }) => {
      const paid = state.pendingPurchaseInfo?.purchase;
      return paid && settled?.includes(paid.productId) ? { ...state, pendingPurchaseInfo: undefined } : state;
    },
  },
);

export const purchaseRequest = (product: ChosenProduct) => makeAction(ActionTypes.PURCHASE_REQUEST, { ...product });
const purchaseInProgress = (product: ChosenProduct) => makeAction(ActionTypes.PURCHASE_IN_PROGRESS, product);
const purchaseSuccess = (
  purchase: Purchasing['purchasingResult'],
  { product, productLocation, withSignup = false }: ChosenProduct,
) =>
  makeAction(ActionTypes.PURCHASE_SUCCESS, {
    purchase,
    product,
    withSignup,
    initialItem: productLocation?.initialItem,
  });
const startCompletion = (purchase: StorePurchase) => makeAction(ActionTypes.PURCHASE_START_COMPLETION, { purchase });
const purchaseFailed = (error?: string, isOfOther = false) =>
  makeAction(ActionTypes.PURCHASE_FAILED, { error, isOfOther });

/** The transactions that the site has booked for another account. The store may sell their products once more. */
const ofOthers = new Set<string>();

type Store = Pick<PurchaseClient, 'getProof' | 'finishTransaction'>;

/** Has the site confirm what was paid for, and only then tells the store that it was delivered. */
const confirmWith =
  (...[action$, { getState }, io]: Parameters<Epic>) =>
  (purchase: StorePurchase, info: ChosenProduct, inApp: Store = io.inApp): Observable<Action> => {
    const { config, signup } = getState();
    const { product, withSignup } = info;
    const email = withSignup ? (signup.signupEmail ?? undefined) : undefined;
    const isConsumable = findProductType(product) === 'consumable';
    return createOrder(io.getApi(config), inApp, getState(), { purchase, productId: product.product_id, email }).pipe(
      delayWhen(() => from(inApp.finishTransaction(purchase, isConsumable).catch(() => undefined))),
      mergeMap((order) =>
        concat(of(purchaseSuccess(order, info)), withSignup ? EMPTY : openWhatWasBought(info, action$, getState, io)),
      ),
      catchError((failure: unknown) => {
        const isOfOther = isOfOtherAccount(failure);
        if (isOfOther) ofOthers.add(purchase.transactionId);
        return of(purchaseFailed(getErrorMessage(failure), isOfOther));
      }),
    );
  };

/** Stands for the phone's store where that has no part in a purchase. */
const noStore: Store = { getProof: async () => '', finishTransaction: async () => {} };

/** Opens the store's sheet. What is paid for already is only confirmed again. */
export const makePurchase: Epic = (action$, store, io) => {
  const { getState } = store;
  const { getApi, inApp, t } = io;
  const takeWithoutStore = (choice: ChosenProduct) => {
    const { storeProduct, product } = choice;
    if (!isAvailable([storeProduct, product], iapTestModeEnabled(getState())))
      return of(purchaseFailed(t(`inAppPurchases:${reasonForNone}`)));
    const { productId } = storeProduct;
    const purchase = { productId, transactionId: `site-${product.product_id}`, transactionDate: Date.now() };
    return confirmWith(action$, store, io)(purchase, choice, noStore);
  };
  /** The app forgets an unconfirmed payment at a logout or when another product is picked. The store doesn't. */
  const findUnconfirmed = async ({ storeProduct, product }: ChosenProduct) => {
    const { auth, config } = getState();
    const owned = await firstValueFrom(loadPurchaseHistory(inApp)).catch(() => []);
    const ofProduct = owned.filter(
      ({ productId, transactionId }) => productId === storeProduct.productId && !ofOthers.has(transactionId),
    );
    if (!ofProduct.length) return undefined;
    if ((await withoutOthers(ofProduct, getState())).length < ofProduct.length)
      throw new Error(t('inAppPurchases:paidByOther'));
    // Somebody without an account has no orders. If another account has the purchase, the site says so.
    const orders = auth.isLoggedIn
      ? await firstValueFrom(asObservable(getApi(config).getOrders()).pipe(withinPatience()))
      : [];
    const [unconfirmed] = purchasesWithoutOrder(ofProduct, orders, false);
    // What the site has delivered, the store may not know of yet. It would sell a consumable only once.
    if (!unconfirmed) await finishAll(inApp, ofProduct, findProductType(product) === 'consumable');
    return unconfirmed;
  };
  /** Whether the store has taken back what the site didn't confirm in time. iOS never lists consumables. */
  const isPaidBack = async ({ storeProduct, product }: ChosenProduct) => {
    if (findProductType(product) === 'consumable') return false;
    const listed$ = from(inApp.getAvailablePurchases()).pipe(timeout(HISTORY_PATIENCE));
    const listed = await firstValueFrom(listed$).catch(() => undefined);
    return listed?.some(({ productId }) => productId === storeProduct.productId) === false;
  };
  const buy = async (choice: ChosenProduct, held?: StorePurchase): Promise<Action[]> => {
    const { productId, kind } = choice.storeProduct;
    const isConnected = await firstValueFrom(initConnectionIfRequired(inApp));
    if (held && !(isConnected && (await isPaidBack(choice)))) return [startCompletion(held)];
    if (!isConnected) return [purchaseFailed(t('inAppPurchases:inAppPurchaseIsDisable'))];
    const paid = await findUnconfirmed(choice);
    if (paid) return [startCompletion(paid)];
    // How the sheet was left is told to the listeners.
    await inApp.requestPurchase(productId, kind);
    return [];
  };
  return action$.pipe(
    ofType(ActionTypes.PURCHASE_REQUEST),
    filter(() => !getState().inAppPurchases.purchasing.isPurchasing),
    mergeMap((action) => {
      const { storeProduct } = chosen(action);
      if (!isOneself(getState()))
        return of(purchaseInProgress(chosen(action)), purchaseFailed(t('inAppPurchases:viewingAs')));
      if (storeProduct.placeholder)
        return concat(of(purchaseInProgress(chosen(action))), takeWithoutStore(chosen(action)));
      const paid = getState().inAppPurchases.purchasing.pendingPurchaseInfo?.purchase;
      const held = paid?.productId === storeProduct.productId ? paid : undefined;
      return concat(
        of(purchaseInProgress(chosen(action))),
        from(buy(chosen(action), held)).pipe(
          mergeMap((actions) => actions),
          catchError((failure: unknown) => of(purchaseFailed(getErrorMessage(failure)))),
        ),
      );
    }),
  );
};

/** The buyer closed the sheet, or the store has told them itself that the payment is still to come. */
const silentEnds = ['user-cancelled', 'deferred-payment'];

/**
 * The store tells how its sheet was left, also of a payment that went through while the app was closed. Renewals and
 * other purchases that nobody here waits for are left to the sync.
 */
export const registerPurchaseListeners: Epic = (action$, { getState }, { inApp }) => {
  const purchases = new Observable<StorePurchase>((told) => inApp.onPurchase((purchase) => told.next(purchase)));
  const failures = new Observable<Action>((told) =>
    inApp.onPurchaseError(({ code, message }) =>
      told.next(purchaseFailed(silentEnds.includes(code) ? undefined : message)),
    ),
  );
  const unconfirmed = defer(() => {
    const paid = getAwaitedPurchase(getState())?.purchase;
    return paid ? from([paid]).pipe(delay(0)) : EMPTY;
  });
  const completions = merge(purchases, unconfirmed).pipe(
    mergeMap((purchase) => onceOneself(action$, { getState }).pipe(map(() => purchase))),
    // The store tells again of what wasn't delivered, whoever uses the app.
    mergeMap((purchase) => withoutOthers([purchase], getState())),
    mergeMap((own) => own),
    filter(({ productId }) => productId === getAwaitedPurchase(getState())?.storeProduct.productId),
    map(startCompletion),
  );
  return action$.pipe(
    ofType(ActionTypes.APP_INITIALISATION_FINISHED, ActionTypes.PURCHASE_REQUEST),
    // An app that sells nothing never loads the store's library.
    filter(
      ({ type }) => type === ActionTypes.PURCHASE_REQUEST || isFeatureEnabled(getState())(Features.IN_APP_PURCHASES),
    ),
    take(1),
    mergeMap(() => merge(completions, failures)),
    takeUntil(action$.pipe(ofType(STORE_CLOSED))),
  );
};

export const completePurchase: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.PURCHASE_START_COMPLETION),
    // The store may tell of one purchase twice.
    groupBy(({ purchase }) => purchase.transactionId),
    mergeMap(
      exhaustMap(({ purchase }) => {
        const info = store.getState().inAppPurchases.purchasing.pendingPurchaseInfo;
        notePayer(purchase, store.getState());
        return info ? confirmWith(action$, store, io)(purchase, info) : EMPTY;
      }),
    ),
  );

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof purchaseRequest
    | typeof purchaseInProgress
    | typeof purchaseSuccess
    | typeof startCompletion
    | typeof purchaseFailed
  > {}
}
