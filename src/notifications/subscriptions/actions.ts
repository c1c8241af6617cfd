/*
 * Builds the actions for listing subscription types, listing the subscriptions of one type, adding
 * a subscription and removing one. Each of the four goes from a request through loading to success
 * or failure. The builders take positional arguments but put them into the action by name, so
 * handlers don't depend on the order, while callers do.
 */
import type { SubscriptionRecord, SubscriptionTypeRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** `filter` is the kind of item, such as "group". `id` is the item's when adding, and the subscription's when removing. */
export const subscriptionActions = {
  // `refresh` and `refreshList` are separate flags: loading passes on only `refreshList`, success
  // both.
  requestNotificationSubscriptionTypes: (refresh: boolean, filter: string | undefined, refreshList: boolean) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_REQUESTED, { refresh, filter, refreshList }),
  notificationSubscriptionTypesRequestLoading: (refreshList: boolean, filter: string | undefined) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_LOADING, { refreshList, filter }),
  notificationSubscriptionTypesRequestSuccess: (
    response: SubscriptionTypeRecord[],
    refresh: boolean,
    filter: string | undefined,
    refreshList: boolean,
  ) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS, { response, refresh, filter, refreshList }),
  // Unlike the failure for a single type below, this one doesn't say which `filter` it belongs to.
  notificationSubscriptionTypesRequestFailed: (errorMessage: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_FAILURE, { errorMessage }),

  requestNotificationSubscriptionsByType: (refresh: boolean, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_REQUESTED, { refresh, filter }),
  notificationSubscriptionsByTypeRequestLoading: (refresh: boolean, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_LOADING, { refresh, filter }),
  // Page, end of list and total travel with the records, so a handler needn't work them out from
  // the length of `response`.
  notificationSubscriptionsByTypeRequestSuccess: (
    response: SubscriptionRecord[],
    filter: string,
    lastLoadedPage: number,
    isLastPage: boolean,
    refresh: boolean,
    count: number,
  ) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_SUCCESS, {
      response,
      refresh,
      filter,
      lastLoadedPage,
      isLastPage,
      count,
    }),
  notificationSubscriptionsByTypeRequestFailed: (errorMessage: string, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_FAILURE, { errorMessage, filter }),

  // Here `filter` comes first, in the loading action last. `title` and `filter` are both strings,
  // so the type checker won't notice if they are swapped.
  addNewNotificationSubscription: (filter: string, id: Id, title: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED, { id, title, filter }),
  newNotificationSubscriptionAddLoading: (id: Id, title: string, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_LOADING, { id, title, filter }),
  // The record may be partial, so a handler can't count on any of its fields. `parent_id` is
  // passed beside it and is required.
  newNotificationSubscriptionAddSuccess: (
    filter: string,
    subscription: Partial<SubscriptionRecord>,
    parent_id: Id,
    successCode?: string,
  ) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS, {
      filter,
      subscription,
      parent_id,
      successCode,
    }),
  newNotificationSubscriptionAddFailure: (error: string, filter: string, errorCode?: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_FAILURE, { error, filter, errorCode }),

  // `id` is the subscription's own here, so the id that was used for adding the item won't do.
  requestNotificationSubscriptionRemove: (id: Id, title: string, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED, { filter, title, id }),
  notificationSubscriptionRemoveRequestLoading: (id: Id, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_LOADING, { id, filter }),
  // `id` names the subscription and `item_id` the item it was for. `title` and `item_id` may be
  // undefined but can't be left out of the call, as `parent_id` follows them.
  notificationSubscriptionRemoveRequestSuccess: (
    id: Id,
    filter: string,
    title: string | undefined,
    item_id: Id | undefined,
    parent_id: Id,
  ) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS, { id, filter, title, item_id, parent_id }),
  // Carries the title but no id, so a handler can name the subscription in a message but can't
  // look it up by id.
  notificationSubscriptionRemoveRequestFailed: (error: string, filter: string, title: string) =>
    makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_FAILURE, { error, filter, title }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof subscriptionActions> {}
}
