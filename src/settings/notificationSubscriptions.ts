/*
 * Keeps what the member follows in two slices that answer to the same actions: the types with
 * their counts, and for each type a list of subscriptions with its paging and its removals.
 * Loading the types sets up the lists, and pages then fill them one type at a time. Adding or
 * removing a subscription changes both slices, so the count beside a type moves along with its
 * list. In these actions, filter names the type.
 */
import type { SubscriptionRecord, SubscriptionTypeRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import type { LoadingState } from '@/store/lists';
import { combine, slice } from '@/store/slice';

interface Types {
  data: SubscriptionTypeRecord[];
  loading: boolean;
  error: string | null;
}

/**
 * Number guards against a count that comes as text: '4' and 1 make 5, where plain addition would
 * make '41'. A missing count starts from 0, and a type that isn't in the list changes nothing.
 */
const counted = (state: Types, type: string, change: number): Types => ({
  ...state,
  data: state.data.map((one) => (one.type === type ? { ...one, count: Number(one.count ?? 0) + change } : one)),
});

const subscriptionTypes = slice<Types>(
  { data: [], loading: false, error: null },
  {
    // The old types stay while new ones load, and also when that fails; only success replaces
    // them.
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_LOADING]: (state) => ({ ...state, loading: true, error: null }),
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS]: (state, { response }) => ({
      ...state,
      data: response,
      loading: false,
    }),
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_FAILURE]: (state, { errorMessage }) => ({
      ...state,
      loading: false,
      error: errorMessage,
    }),
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS]: (state, { filter }) => counted(state, filter, 1),
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS]: (state, { filter }) => counted(state, filter, -1),
  },
);

interface SubscriptionList {
  data: SubscriptionRecord[];
  /** The member has pulled the list down, so its rows stay while it is refreshed. */
  isPulled: boolean;
  loadingState: LoadingState;
  lastLoadedPage: number;
  isLastPage: boolean;
  errorMessage: string | null;
  count: number;
  /** How many were removed since the last page came. */
  removedCount: number;
  /** The subscription that is being removed. */
  deleteLoading: Id | null;
  /** How the last removal ended, by the item's title. */
  deleteError: string | null;
  /**
   * The title after a success, false after a failure, and null before any removal has ended, while
   * one is loading or when no title was given.
   */
  deleteSuccess: string | false | null;
}

export const emptySubscriptionList: SubscriptionList = {
  data: [],
  isPulled: false,
  loadingState: 'idle',
  lastLoadedPage: 0,
  isLastPage: false,
  errorMessage: null,
  count: 0,
  removedCount: 0,
  deleteLoading: null,
  deleteError: null,
  deleteSuccess: null,
};

type Lists = Record<string, SubscriptionList>;

/** A type's list is made on demand: something can be followed before the types are loaded. */
const change = (lists: Lists, type: string, next: (list: SubscriptionList) => Partial<SubscriptionList>): Lists => {
  // Only the named type gets a new object. The other lists keep their identity, so whatever
  // selects them sees no change.
  const list = lists[type] ?? emptySubscriptionList;
  return { ...lists, [type]: { ...list, ...next(list) } };
};

/**
 * Ends a load and a pull together, whether a page came or failed. The const assertion keeps 'idle'
 * a literal, as LoadingState requires.
 */
const atRest = { loadingState: 'idle', isPulled: false } as const;

const subscriptions = slice<Lists>(
  {},
  {
    // Only a pull sends both refreshList and a type; any other request for the types leaves the
    // lists as they are.
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_REQUESTED]: (lists, { refreshList, filter }) =>
      refreshList && filter
        ? change(lists, filter, () => ({ errorMessage: null, loadingState: 'refreshing', isPulled: true }))
        : lists,
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS]: (_, { response }) =>
      Object.fromEntries(response.map(({ type }) => [type, emptySubscriptionList])),
    // No page follows now, so the pull ends here.
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_FAILURE]: (lists) =>
      Object.fromEntries(
        Object.entries(lists).map(([type, list]) => [type, list.isPulled ? { ...list, ...atRest } : list]),
      ),

    // A refresh empties the list at once unless it was pulled, while a request for a further page
    // keeps its rows.
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_REQUESTED]: (lists, { filter, refresh }) =>
      change(lists, filter, ({ data, isPulled }) => ({ data: refresh && !isPulled ? [] : data })),
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_LOADING]: (lists, { filter, refresh }) =>
      change(lists, filter, () => ({ errorMessage: null, loadingState: refresh ? 'refreshing' : 'loading' })),
    // A refresh replaces the rows, and any other page is appended without those already held: 1,
    // 2, 3 followed by a page of 3, 4 becomes 1, 2, 3, 4, with the older copy of 3 kept. The count
    // of removals starts over, as the page reflects them.
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_SUCCESS]: (
      lists,
      { filter, refresh, response, isLastPage, lastLoadedPage, count },
    ) =>
      change(lists, filter, ({ data }) => ({
        ...atRest,
        // After removals a page is read again, and repeats some.
        data: refresh ? response : [...data, ...response.filter(({ id }) => !data.some((one) => isSameId(one.id, id)))],
        removedCount: 0,
        isLastPage,
        lastLoadedPage,
        count,
        errorMessage: null,
      })),
    // The rows and lastLoadedPage stay, so the same page can be asked for again.
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_FAILURE]: (lists, { filter, errorMessage }) =>
      change(lists, filter, () => ({ ...atRest, errorMessage })),

    // Marks the row by its id as soon as the removal is requested. The outcome of the one before
    // is cleared only when loading begins.
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED]: (lists, { filter, id }) =>
      change(lists, filter, () => ({ deleteLoading: id })),
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_LOADING]: (lists, { filter }) =>
      change(lists, filter, () => ({ deleteSuccess: null, deleteError: null })),
    // Both counts move by one: 5 followed and 0 removed become 4 and 1. The total stops at 0, even
    // if the list was never loaded and began with none.
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS]: (lists, { filter, id, title }) =>
      change(lists, filter, ({ data, count, removedCount }) => ({
        data: data.filter((one) => !isSameId(one.id, id)),
        count: Math.max(count - 1, 0),
        removedCount: removedCount + 1,
        deleteSuccess: title ?? null,
        deleteLoading: null,
        deleteError: null,
      })),
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_FAILURE]: (lists, { filter, title }) =>
      change(lists, filter, () => ({ deleteSuccess: false, deleteLoading: null, deleteError: title })),
    // The new subscription goes on top. Without an id it couldn't be removed or recognised in a
    // later page, so then only the count rises.
    [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS]: (lists, { filter, subscription: { id, ...added } }) =>
      change(lists, filter, ({ data, count }) => ({ data: id ? [{ id, ...added }, ...data] : data, count: count + 1 })),
  },
);

/** The forums, discussions and groups that the member follows, by type. */
export const notificationSubscriptions = combine({ subscriptionTypes, subscriptions });
