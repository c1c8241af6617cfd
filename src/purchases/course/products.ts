/*
 * Loads the products that open a course and keeps them by course id. A request, or the loading of
 * a course that lists products, reaches the epic `loadInAppProducts`. It asks the site, pairs the
 * answer with the phone's store and reports back through the loading, loaded and failed actions,
 * which the slice turns into an `Offer`. The selectors read that, and `purchaseCourse` starts the
 * payment for a chosen pair.
 */
import { from, of } from 'rxjs';
import { catchError, filter, groupBy, map, mergeMap, startWith, switchMap } from 'rxjs/operators';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, isFeatureEnabled } from '@/store/config';
import { ofType, untilLogout, type Epic } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { slice } from '@/store/slice';
import type { RootState } from '@/store/state';
import { pairWithStore, type StoreProductPair } from '../products';
import { purchaseRequest } from '../purchasing';

/**
 * Used both for loading and for buying, so the two name the same kind of item.
 */
const integrationType = 'learndash-course';

/**
 * The id becomes a text here, as it does in the purchase, so that numbers and texts lead to the
 * same entry.
 */
export const loadProductsOfCourse = ({ id }: { id: Id }) =>
  makeAction(ActionTypes.IN_APP_PURCHASES_PRODUCT_LOADING_REQUEST, { integrationType, itemId: String(id) });

const loading = (itemId: string) => makeAction(ActionTypes.IN_APP_PURCHASES_PRODUCT_LOADING, { itemId });
const loaded = (itemId: string, pairs: StoreProductPair[]) =>
  makeAction(ActionTypes.IN_APP_PURCHASES_PRODUCT_LOADED, { itemId, pairs });
const failed = (itemId: string, error: string) =>
  makeAction(ActionTypes.IN_APP_PURCHASES_PRODUCT_FAILED, { itemId, error });

export const purchaseCourse = ({ id }: { id: Id }, [storeProduct, product]: StoreProductPair) =>
  purchaseRequest({ integrationType, itemId: String(id), itemType: 'course', storeProduct, product });

interface Offer {
  loading: boolean;
  /**
   * Missing until a first load succeeds. An empty list means that the load succeeded and found
   * nothing.
   */
  pairs?: StoreProductPair[];
}

/** What opens each course, by the course's id. */
export const productsOfCourses = slice<Record<string, Offer>>(
  {},
  {
    // Keeps the earlier pairs during a reload, so they can stay on show.
    [ActionTypes.IN_APP_PURCHASES_PRODUCT_LOADING]: (state, { itemId }) => ({
      ...state,
      [itemId]: { ...state[itemId], loading: true },
    }),
    [ActionTypes.IN_APP_PURCHASES_PRODUCT_LOADED]: (state, { itemId, pairs }) => ({
      ...state,
      [itemId]: { loading: false, pairs },
    }),
    // A failure only ends the loading: earlier pairs survive, and the error text is not stored in
    // this slice.
    [ActionTypes.IN_APP_PURCHASES_PRODUCT_FAILED]: (state, { itemId }) => ({
      ...state,
      [itemId]: { ...state[itemId], loading: false },
    }),
  },
);

/**
 * Undefined for a course that has not been asked for yet.
 */
export const getOfferOfCourse = ({ inAppPurchases }: RootState, { id }: { id: Id }) =>
  inAppPurchases.productsOfCourses[id];

export const selectProductsPairsOfCourse = (course: { id: Id }) => (state: RootState) =>
  getOfferOfCourse(state, course)?.pairs;

export const loadInAppProducts: Epic = (action$, { getState }, { getApi, inApp, t }) => {
  const findPairs = async (itemId: string) => {
    const products = await getApi(getState().config).getProductsForItem(integrationType, itemId);
    return pairWithStore(inApp, products, t);
  };
  // The error is caught inside the stream of this one load, since an error that reached the outer
  // stream would end the epic for good. `startWith` comes last but emits first, so `loading`
  // precedes either outcome. A logout ends the load.
  const load = (itemId: string) =>
    untilLogout(
      from(findPairs(itemId)).pipe(
        map((pairs) => loaded(itemId, pairs)),
        catchError((failure: unknown) => of(failed(itemId, getErrorMessage(failure)))),
        startWith(loading(itemId)),
      ),
      action$,
    );
  // The explicit request carries an `itemId`, the two course actions a `course`. A course without
  // `iap_products` is dropped, a request without a course passes. Grouping by id makes `switchMap`
  // work for each course alone: a second request for course 7 replaces the first, while one for
  // course 8 runs beside it.
  return action$.pipe(
    ofType(
      ActionTypes.IN_APP_PURCHASES_PRODUCT_LOADING_REQUEST,
      'SINGLE_COURSE_LOAD_REQUEST',
      'SINGLE_COURSE_LOAD_SUCCESS',
    ),
    filter(
      ({ course }) =>
        (!course || Boolean(course.iap_products?.length)) && isFeatureEnabled(getState())(Features.IN_APP_PURCHASES),
    ),
    map(({ itemId, course }) => itemId ?? String(course.id)),
    groupBy((itemId) => itemId),
    mergeMap((itemId$) => itemId$.pipe(switchMap(load))),
  );
};

/**
 * Adds the fields of these actions to the shared action type, which lets the reducers and the epic
 * read `itemId` and `pairs` with their types.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof loadProductsOfCourse | typeof loading | typeof loaded | typeof failed
  > {}
}
