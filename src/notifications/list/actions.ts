/*
 * Builds the store actions for the notification lists: loading pages, marking, deleting, answering
 * a carried request, counting and loading the users. Most go in sets, where a request is followed
 * by a success or a failure. `filter` tells which list an action concerns, and is needed by
 * whatever changes a row.
 */
import type { MemberRecord, NotificationRecord, NotificationRequest } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { normalize, usersSchema } from '@/store/records/schemas';

/**
 * In these creators an argument called `action` is one of these marks, not a store action.
 */
export type Mark = 'read' | 'unread';

/** Carries the row that had left its list, and where it stood, so that it can be put back. */
const changeFailure =
  <Type extends string>(type: Type) =>
  (errorCode = 'default', removingItem: NotificationRecord | undefined, removingIndex: number, filter: string) =>
    makeAction(type, { errorCode, removingItem, removingIndex, filter });

/**
 * The field types of these actions are derived from the creators, so renaming a field here changes
 * it for every typed reader.
 */
export const notificationActions = {
  // Asks for a list, while `notificationsLoading` below tells that a given page is on its way.
  notificationsRequested: (filter: string, refresh: boolean, markAllAsRead = false) =>
    makeAction(ActionTypes.NOTIFICATIONS_REQUESTED, { filter, refresh, markAllAsRead }),
  // The third argument doesn't reach the action. It only holds its place, so `refresh` must stay
  // fourth.
  notificationsLoading: (filter: string, page: number, _unread: unknown, refresh: boolean) =>
    makeAction(ActionTypes.NOTIFICATIONS_LOADING, { filter, refresh, page }),
  // `page` and `isLastPage` travel with the records, so a reader of the action needn't work out
  // whether more can follow.
  notificationsLoadingSuccess: (
    notifications: NotificationRecord[],
    filter: string,
    page: number,
    isLastPage: boolean,
    refresh: boolean,
    markAllAsRead = false,
  ) =>
    makeAction(ActionTypes.NOTIFICATIONS_LOADING_SUCCESS, {
      notifications,
      filter,
      page,
      isLastPage,
      refresh,
      markAllAsRead,
    }),
  // The default code applies only when undefined is passed, because `refresh` comes after it and
  // must be given.
  notificationsLoadingFailure: (filter: string, page: number, errorCode = 'default', refresh: boolean) =>
    makeAction(ActionTypes.NOTIFICATIONS_LOADING_FAILURE, { errorCode, page, filter, refresh }),

  notificationMark: (filter: string, id: Id, action: Mark) =>
    makeAction(ActionTypes.NOTIFICATION_MARK, { filter, id, action }),
  // Carries whole records, where the request had just an id.
  notificationMarkSuccess: (filter: string, action: Mark, notifications: NotificationRecord[]) =>
    makeAction(ActionTypes.NOTIFICATION_MARK_SUCCESS, { filter, notifications, action }),
  notificationMarkFailure: changeFailure(ActionTypes.NOTIFICATION_MARK_FAILURE),

  notificationDelete: (filter: string, id: Id) => makeAction(ActionTypes.NOTIFICATION_DELETE, { filter, id }),
  notificationDeleteSuccess: (filter: string, id: Id) =>
    makeAction(ActionTypes.NOTIFICATION_DELETE_SUCCESS, { filter, id }),
  notificationDeleteFailure: changeFailure(ActionTypes.NOTIFICATION_DELETE_FAILURE),
  // Takes the id first and the filter second, the other way round from `notificationDelete`.
  notificationRemove: (id: Id, filter: string) => makeAction(ActionTypes.NOTIFICATION_REMOVE, { id, filter }),

  // `request` is one that the notification itself carries, such as its accept or reject.
  notificationActionRequest: (id: Id, request: NotificationRequest, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_ACTION_REQUEST, { id, request, filter }),
  notificationActionSuccess: (notification: NotificationRecord, filter: string) =>
    makeAction(ActionTypes.NOTIFICATION_ACTION_SUCCESS, { notification, filter }),
  // Names the notification by its id alone, with no filter, unlike the success.
  notificationActionFailure: (id: Id, e: string) => makeAction(ActionTypes.NOTIFICATION_ACTION_FAIL, { id, e }),

  // Count, address and site are all needed to tell whose count has changed.
  notificationsCountChange: (count: number, apiUrl: string, siteId: string) =>
    makeAction(ActionTypes.NOTIFICATIONS_COUNT_CHANGE, { count, siteId, apiUrl }),

  // The users are normalised here, so the action carries them by id and not as the plain list
  // passed in.
  notificationUsersSuccess: (filter: string, users: MemberRecord[]) =>
    makeAction(ActionTypes.NOTIFICATION_USERS_SUCCESS, { filter, users: normalize(users, usersSchema) }),
  notificationUsersFailure: (errorCode = 'default') => makeAction(ActionTypes.NOTIFICATION_USERS_FAIL, { errorCode }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof notificationActions> {}
}
