/*
 * Watches the store's actions and reports some of them to the analytics service. Each handler is
 * built by `reporting`, which picks the action types, hands the action and the current state to a
 * function of `log`, and emits nothing back to the store. The tables decide which lists and
 * searches count. What a report function returns is ignored, so a handler can skip an action by
 * returning something falsy.
 */
import { filter, ignoreElements, tap } from 'rxjs/operators';
import { isObject } from '@/api';
import type { SiteProduct } from '@/api/records';
import type { Id } from '@/lib/id';
import { isSubscription } from '@/purchases/products';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getLoginMethod } from '@/store/config';
import { ofType, type Epic } from '@/store/effects';
import type { RootState } from '@/store/state';
import * as analytics from './log';
import { ActionTypeListItemIds, searches } from './tables';

/** A handler that only tells the service of some actions. */
const reporting =
  <Type extends string>(types: Type[], report: (action: ActionOf<Type>, state: RootState) => unknown): Epic =>
  (action$, store) =>
    action$.pipe(
      filter(() => analytics.isFirebaseEnabled),
      ofType(...types),
      tap((action) => report(action, store.getState())),
      ignoreElements(),
    );

/**
 * A record with neither id gives an empty object, not a missing entry. The id goes first: `{ id:
 * 3, product_id: 7 }` gives `{ item_id: '3' }`.
 */
export const flatMapToItem = ({ id, product_id }: { id?: Id; product_id?: Id }) =>
  id || product_id ? { item_id: String(id || product_id) } : {};

/**
 * Finds the listed records in actions of different shapes. Where there are only ids, each is
 * wrapped as a record so that `flatMapToItem` can read it.
 */
const recordsOf = (action: Action): { id?: Id; product_id?: Id }[] => {
  if (isOfType(action, ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED)) return action.products ?? [];
  if (isOfType(action, ActionTypes.USER_PROFILE_TAB_LOADING_SUCCESS))
    return Array.isArray(action.data) ? action.data.filter(isObject) : [];
  // Some pages, as those of forums, carry their ids beside the records.
  const { result } = 'response' in action && isObject(action.response) ? action.response : { result: undefined };
  // The response's own `result` goes before ids on the action. Anything but an array ends as an
  // empty list.
  const ids = result ?? ('ids' in action && action.ids);
  return Array.isArray(ids) ? ids.map((id: Id) => ({ id })) : [];
};

/**
 * A list that loads empty logs no event.
 */
const logViewItemList = reporting(Object.keys(ActionTypeListItemIds), (action) => {
  const kind = ActionTypeListItemIds[action.type];
  const items = recordsOf(action).map(flatMapToItem);
  return items.length > 0 && analytics._logViewItemList({ item_list_id: kind, item_list_name: kind, items });
});

/**
 * An action without a term, or with an empty one, logs nothing.
 */
const withSearchTerm = (log: (term: string) => unknown) => (action: Action) =>
  'searchTerm' in action && typeof action.searchTerm === 'string' && action.searchTerm && log(action.searchTerm);

const logLogin = reporting(
  [ActionTypes.LOGIN_REQUEST, ActionTypes.SIGNUP_REQUESTED, ActionTypes.SIGNUP_VERIFICATION_REQUESTED],
  ({ type }, state) =>
    (type === ActionTypes.LOGIN_REQUEST ? analytics._logLogin : analytics._logSignUp)(getLoginMethod(state)),
);

/**
 * Without a user id in the response the user is set to null, which is how a logout is reported.
 */
const setUserId = reporting([ActionTypes.LOGIN_SUCCESS, ActionTypes.LOGOUT_SUCCESS], ({ response }) =>
  analytics._setUserId(response?.data?.user_id?.toString() ?? null),
);

/**
 * Gives one comma-separated string, such as `4,9`, of the products that the user has access to.
 */
const ownedIds = (products: SiteProduct[], areSubscriptions: boolean) =>
  products
    .filter((product) => product.has_access && isSubscription(product) === areSubscriptions)
    .map(({ product_id }) => product_id)
    .join(',');

/**
 * The four actions carry different fields, so each report fills in just the properties that its
 * action knows about.
 */
const setUserProperties = reporting(
  [
    ActionTypes.GET_USER_SUCCESS,
    ActionTypes.SIGNUP_SUCCESS,
    ActionTypes.FIREBASE_INITIALIZED,
    ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED,
  ],
  ({ type, user, permission, products = [] }, { auth }) => {
    // The permission comes as a word or a number: `Number('blocked')` is NaN, which is not above
    // 0, so it counts as not enabled. `String` matters, because the text 'false' is truthy and
    // passes the filter below, while an absent permission stays a real false and is dropped.
    const properties = {
      registrationDate: type === ActionTypes.SIGNUP_SUCCESS ? new Date().toDateString() : user?.registered_date,
      enabledPushNotifications: permission !== undefined && String(permission === 'granted' || Number(permission) > 0),
      activeSubscriptions: ownedIds(products, true),
      purchasedIAPs: ownedIds(products, false),
    };
    // Drops empty values, so a property that this action says nothing about is left out of the
    // report.
    const known = Object.entries(properties).flatMap(([name, value]) => (value ? [[name, value] as const] : []));
    return auth.isLoggedIn && analytics._setUserProperties(Object.fromEntries(known));
  },
);

/**
 * The keys of `searches` are the types that start a search and its values those that bring
 * results, so one term is logged at both moments.
 */
export const firebaseAnalyticsEpics = {
  logViewItemList,
  logSearch: reporting(Object.keys(searches), withSearchTerm(analytics._logSearch)),
  logViewSearchResults: reporting(Object.values(searches), withSearchTerm(analytics._logViewSearchResults)),
  logLogin,
  setUserId,
  setUserProperties,
};
