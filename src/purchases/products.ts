/*
 * Pairs the products that the site offers with what the phone's store says of them, and keeps such
 * pairs by screen. On a request, `loadProductsForScreen` asks the site first, `pairWithStore` then
 * asks the store, two filters drop what this person can't buy, and the slice files the rest under
 * the screen's id. A purchase outside a sign-up marks its product as owned in the list of each
 * screen. The course hook applies the same two filters to pairs of its own.
 */
import { firstValueFrom, from } from 'rxjs';
import { catchError, mergeMap, startWith } from 'rxjs/operators';
import type { MemberRecord, SiteProduct } from '@/api/records';
import { REGISTRATION } from '@/auth/signup/products';
import type { Translate } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import type { RouteRecord } from '@/navigation';
import { os, select } from '@/platform/os';
import type { PurchaseClient, StoreProduct, StoreProductKind } from '@/platform/purchases';
import { makeAction, type Action, type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getIapSettings, iapTestModeEnabled, REGISTER_FLOW, whenToBuyOnRegister } from '@/store/config';
import { ofType, untilLogout, type Epic } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { isUserAdmin } from '@/store/records/isUserAdmin';
import { slice } from '@/store/slice';
import { initConnectionIfRequired } from './connection';

/** What the phone's store says of a product. A placeholder stands for what it doesn't list. */
type StoreListing = StoreProduct & { placeholder?: 'free' | 'empty' };

export type StoreProductPair = [StoreListing, SiteProduct];

export const findProductType = (product: SiteProduct) => product[os]?.store_product_type;

/**
 * A product without an entry for this platform has no type, and so counts as no subscription.
 */
export const isSubscription = (product: SiteProduct) =>
  ['auto_renewable', 'non_renewable'].includes(findProductType(product) ?? '');

const kindOf = (product: SiteProduct): StoreProductKind => (isSubscription(product) ? 'subscription' : 'product');

/**
 * The word that the site uses for a released product differs by platform.
 */
const onSale = { ios: 'approved', android: 'active' }[os];

/** Only if the site says so: what it sells may have lost its id in the store. */
const isFree = (product: SiteProduct) => findProductType(product) === 'free';

/** What the store doesn't list can only be bought as a test. */
export const isAvailable = ([{ placeholder }]: StoreProductPair, testMode: boolean) =>
  placeholder !== 'empty' || testMode;

/** Names the text that says so. */
export const reasonForNone = select({
  ios: 'missingDataDescriptionIOS',
  android: 'missingDataDescriptionAndroid',
} as const);

/** Names the text of the button that buys a product. */
export const purchaseLabelOf = ([{ placeholder }, product]: StoreProductPair, testMode: boolean) => {
  // The order matters: a free product says so in test mode too, and only an `empty` placeholder
  // gets as far as the next line. Outside test mode that one falls through to the usual label.
  if (placeholder === 'free') return 'confirmLabel';
  if (placeholder && testMode) return 'testPurchaseLabel';
  return isSubscription(product) ? 'subscribeLabel' : 'purchaseLabel';
};

/** What the store hasn't released yet is shown only to those who test or review it. */
export const filterReleaseProducts = (
  pairs: StoreProductPair[],
  user: MemberRecord | null | undefined,
  testMode: boolean,
  appVersion: string,
  reviewVersion?: { ios?: string; android?: string },
) =>
  testMode || isUserAdmin(user) || appVersion === reviewVersion?.[os]
    ? pairs
    : pairs.filter(([, product]) => product[os]?.status === onSale);

const placeholderOf = (product: SiteProduct, t: Translate): StoreListing => ({
  productId: product[os]?.store_product_id ?? '',
  kind: kindOf(product),
  title: product.name,
  description: '',
  currency: '',
  ...(isFree(product)
    ? { placeholder: 'free', price: '0', localizedPrice: t('inAppPurchases:free') }
    : { placeholder: 'empty', price: '', localizedPrice: '' }),
});

/** Finds what the phone's store says of the products that the site offers on this phone. */
export const pairWithStore = async (inApp: PurchaseClient, offered: SiteProduct[], t: Translate) => {
  // What has no entry for this platform, or has `false` as its status, is dropped before the store
  // is asked and gets no placeholder either.
  const products = offered.filter(({ [os]: entry }) => entry && entry.status !== false);
  // The client takes one kind per call, so subscriptions and other products are asked for apart.
  // Free products and those without a store id are left out here and end up with a placeholder. If
  // no ids remain, the store isn't asked.
  const ask = (kind: StoreProductKind) => {
    const ids = products.flatMap((product) => {
      const id = product[os]?.store_product_id;
      return id && kindOf(product) === kind && !isFree(product) ? [id] : [];
    });
    return ids.length ? inApp.getProducts(ids, kind) : [];
  };
  // Both questions below wait for the connection; if it errors, the whole pairing rejects.
  await firstValueFrom(initConnectionIfRequired(inApp));
  const found = (await Promise.all([ask('product'), ask('subscription')])).flat();
  const inStore = new Map(found.map((one) => [one.productId, one]));
  // The site's order is kept. If it offers `a` and `b` and the store returns only `b`, the result
  // is a placeholder for `a`, then the listing of `b`.
  return products.map((product): StoreProductPair => {
    const listing = inStore.get(product[os]?.store_product_id ?? '');
    return [listing ?? placeholderOf(product, t), product];
  });
};

/**
 * `loading` and `error` are shared by the screens; only `pairs` is kept apart for each.
 */
export interface ProductsForScreen {
  loading: boolean;
  error?: string;
  /** By the screen that asked for them. */
  pairs: Record<string, StoreProductPair[]>;
}

/**
 * `products` and `storeProducts` are the two halves of `pairs` in the same order, so one index
 * fits all three.
 */
const productsLoaded = (uniqueScreenId: string, ids: Id[], pairs: StoreProductPair[]) =>
  makeAction(ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED, {
    uniqueScreenId,
    ids,
    products: pairs.map(([, product]) => product),
    storeProducts: pairs.map(([storeProduct]) => storeProduct),
    pairs,
  });
const productsFailed = (error: string) => makeAction(ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_FAILED, { error });

const markOwned = (pairs: StoreProductPair[], productId?: Id) =>
  pairs.map(([storeProduct, product]): StoreProductPair => [
    storeProduct,
    isSameId(product.product_id, productId) ? { ...product, has_access: true } : product,
  ]);

export const productsForScreen = slice<ProductsForScreen>(
  { loading: false, pairs: {} },
  {
    // Building the state without `error` clears the last failure, while the lists stay in place
    // during a reload.
    [ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING]: ({ pairs }) => ({ loading: true, pairs }),
    [ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED]: ({ pairs }, action) => ({
      loading: false,
      pairs: { ...pairs, [action.uniqueScreenId]: action.pairs },
    }),
    // Lists that were loaded earlier survive a failure.
    [ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_FAILED]: ({ pairs }, { error }) => ({ loading: false, error, pairs }),
    [ActionTypes.PURCHASE_SUCCESS]: (state, { product, withSignup }) =>
      withSignup
        ? state
        : {
            ...state,
            pairs: Object.fromEntries(
              Object.entries(state.pairs).map(([screen, pairs]) => [screen, markOwned(pairs, product?.product_id)]),
            ),
          },
  },
);

export const loadProductsForScreen: Epic = (action$, { getState }, { getApi, inApp, navigationService, t }) => {
  const load = async ({
    ids = [],
    uniqueScreenId,
    lockApp,
  }: ActionOf<'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST'>) => {
    // With no ids, the spread of `0` adds nothing, so the request goes out without `include`.
    const params = { ...(ids.length && { include: ids }), ...(lockApp && { lock_app: lockApp }) };
    const products = await getApi(getState().config).getProductsByIds(params);
    const found = await pairWithStore(inApp, products, t);
    // Read again after both answers, because the member or the settings may have changed during
    // the wait.
    const state = getState();
    const testMode = iapTestModeEnabled(state);
    const pairs = filterReleaseProducts(
      found.filter((pair) => isAvailable(pair, testMode)),
      state.user.userObject,
      testMode,
      state.config.app_version,
      getIapSettings(state).review_version,
    );
    return productsLoaded(uniqueScreenId, ids, pairs);
  };

  /** Whoever has filled the form in goes on to what there is to buy, or to what says why there is nothing. */
  const goOn = (uniqueScreenId: string, pairs: StoreProductPair[] = []): Action[] => {
    const { signupData } = getState().signup;
    const buysNow = signupData && whenToBuyOnRegister(getState()) === REGISTER_FLOW.AFTER;
    if (uniqueScreenId !== REGISTRATION || !buysNow) return [];
    // Only a single product skips the list: 1 pair leads straight to its own page, while 0 or 3
    // lead to `RegisterProductsScreen`. A failed load passes no pairs and so counts as 0.
    if (pairs.length !== 1) {
      navigationService.navigate('RegisterProductsScreen');
      return [];
    }
    const [pair] = pairs as [StoreProductPair];
    // The array that the pipe below emits is built as a whole first, so this navigation is called
    // before the loaded action goes out; the action returned here follows that one.
    navigationService.navigate(productRoute(pair, true));
    return [setReadyForPurchase(pair, true)];
  };

  // Loads of several screens may run side by side. The failure is caught inside the inner stream,
  // since an error that reached the outer one would end the listening for later requests.
  return action$.pipe(
    ofType(ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST),
    mergeMap((action) =>
      from(load(action)).pipe(
        mergeMap((loaded) => [loaded, ...goOn(loaded.uniqueScreenId, loaded.pairs)]),
        catchError((failure: unknown) => [productsFailed(getErrorMessage(failure)), ...goOn(action.uniqueScreenId)]),
        startWith(makeAction(ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING)),
        (output$) => untilLogout(output$, action$),
      ),
    ),
  );
};

/** Chooses a product; it is bought on its own page. */
export const setReadyForPurchase = ([storeProduct, product]: StoreProductPair, withSignup = false) =>
  makeAction(ActionTypes.SET_READY_FOR_PURCHASE, { storeProduct, product, withSignup });

export const productRoute = (productPair: StoreProductPair, withSignup = false): RouteRecord => ({
  name: 'ProductSingleScreen',
  params: { productId: productPair[1].product_id, productPair, withSignup },
});

/**
 * Declares the fields that these three makers put on an action, so that reducers can read them
 * with their types, as with `pairs` and `error` above.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof productsLoaded | typeof productsFailed | typeof setReadyForPurchase> {}
}
