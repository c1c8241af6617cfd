/*
 * Turns each message and notification operation into one HTTP call. A member picks the verb from
 * `../call`, builds the path from the constants below, and passes the query or body along with a
 * description of the expected reply from `../replies`. It hands back what that call returns and
 * keeps no state, so members can be called in any order.
 */
import type { Id } from '@/lib/id';
import { del, get, patch, post } from '../call';
import { list, listResponse, object, objects, record, unchecked } from '../replies';
import type { Fields, Query } from '../types';

/**
 * The four paths have no leading slash and use three different prefixes, so one can't be derived
 * from another.
 */
const messages = 'wp-json/tessarine/v1/messages';
const notifications = 'wp-json/tessarine-app/v1/notifications';
const settings = 'wp-json/tessarine-app/core/v1/notification/settings';
const subscriptions = 'wp-json/tessarine/v1/subscriptions';

/**
 * This and the next function stand outside the object because each is listed there under two
 * names, which then share one function.
 */
const getNotificationSubscriptions = () => get(settings, {}, objects('PushSettingsSection'));
const updateNotificationSubscriptions = (body: Fields) => post(settings, body, objects('PushSettingsSection'));

export const messageEndpoints = {
  fetchMessagesFull: (params?: Query) => get(messages, params, listResponse('MessageThread')),
  fetchThread: (threadId: Id, params?: Query) => get(`${messages}/${threadId}`, params, record('MessageThread')),
  // The recipient goes into the query, not the path: the thread's own id isn't known yet.
  searchThread: (recipientId: Id) =>
    get(`${messages}/search-thread`, { recipient_id: recipientId }, record('MessageThread')),
  searchRecipients: (params?: Query) => get(`${messages}/search-recipients`, params, list('FoundRecipient')),
  newMessage: (body: Fields) => post(messages, body, record('MessageThread')),
  newGroupMessage: (body: Fields) => post(`${messages}/group`, body, object('SentGroupMessage')),
  // The thread is named in the path, the rest in the body: `threadAction(7, 'unread', true)` posts
  // `{ action: 'unread', value: true }` to `messages/action/7`.
  threadAction: (threadId: Id, action: string, value: unknown) =>
    post(`${messages}/action/${threadId}`, { action, value }, record('MessageThread')),
  deleteThread: (threadId: Id) => del(`${messages}/${threadId}`, {}, object('DeletedThread')),
};

export const notificationEndpoints = {
  // `_embed=true` is part of the path, so it is asked for whatever `params` holds, even when they
  // are left out.
  fetchNotifications: (params?: Query) => get(`${notifications}?_embed=true`, params, list('NotificationRecord')),
  /** Custom code relies on this spelling. */
  fetchNotificationsDepricated: (params?: Query) => get(notifications, params, list('NotificationRecord')),
  // The id serves for the path and also stays in `params`, which are passed on whole.
  fetchNotification: (params: { id: Id } & Query) =>
    get(`${notifications}/${params.id}`, params, record('NotificationRecord')),
  markNotification: (body: { id: Id; is_new: 0 | 1 }) =>
    post(`${notifications}/${body.id}`, body, record('NotificationRecord')),
  deleteNotification: (id: Id) => del(`${notifications}/${id}`, {}, object()),
  /** Marks all as read and gives the page that the parameters ask for. */
  bulkReadNotifications: (params: Query) =>
    patch(`${notifications}/bulk/read?_embed=true`, params, list('NotificationRecord')),

  getNotificationSubscriptions,
  updateNotificationSubscriptions,
  // Custom code relies on these two, and on their spelling.
  getNotificationSubscriptions_depricated: getNotificationSubscriptions,
  updateNotificationSubscriptions_depricated: updateNotificationSubscriptions,
  getNotificationSubscriptionTypes: () =>
    get('wp-json/tessarine/v1/subscription-types', {}, objects('SubscriptionTypeRecord')),
  getNotificationSubscriptionsByType: (params?: Query) =>
    get(`${subscriptions}?_embed=true`, params, listResponse('SubscriptionRecord')),
  setNewSubscription: (body: Fields) => post(subscriptions, body, unchecked('SubscriptionRecord')),
  removeNotificationSubscription: (id: Id) => del(`${subscriptions}/${id}`, {}, object('EndedSubscription')),
};
