import type { Id } from '@/lib/id';
import { del, get, list, listResponse, patch, post, record } from '../call';
import type { Fields, Query } from '../types';

const messages = 'wp-json/tessarine/v1/messages';
const notifications = 'wp-json/tessarine-app/v1/notifications';
const settings = 'wp-json/tessarine-app/core/v1/notification/settings';
const subscriptions = 'wp-json/tessarine/v1/subscriptions';

const getNotificationSubscriptions = () => get(settings, {}, list);
const updateNotificationSubscriptions = (body: Fields) => post(settings, body, list);

export const messageEndpoints = {
  fetchMessagesFull: (params?: Query) => get(messages, params, listResponse),
  fetchThread: (threadId: Id, params?: Query) => get(`${messages}/${threadId}`, params, record),
  searchThread: (recipientId: Id) => get(`${messages}/search-thread`, { recipient_id: recipientId }, record),
  searchRecipients: (params?: Query) => get(`${messages}/search-recipients`, params, list),
  newMessage: (body: Fields) => post(messages, body, record),
  newGroupMessage: (body: Fields) => post(`${messages}/group`, body, record),
  threadAction: (threadId: Id, action: string, value: unknown) =>
    post(`${messages}/action/${threadId}`, { action, value }, record),
  deleteThread: (threadId: Id) => del(`${messages}/${threadId}`, {}, record),
};

export const notificationEndpoints = {
  fetchNotifications: (params?: Query) => get(`${notifications}?_embed=true`, params, list),
  fetchNotificationsDepricated: (params?: Query) => get(notifications, params, list),
  fetchNotification: (params: { id: Id } & Query) => get(`${notifications}/${params.id}`, params, record),
  markNotification: (body: { id: Id; is_new: 0 | 1 }) => post(`${notifications}/${body.id}`, body, record),
  deleteNotification: (id: Id) => del(`${notifications}/${id}`, {}, record),
  /** Marks all as read and gives the page that the parameters ask for. */
  bulkReadNotifications: (params: Query) => patch(`${notifications}/bulk/read?_embed=true`, params, list),

  getNotificationSubscriptions,
  updateNotificationSubscriptions,
  getNotificationSubscriptions_depricated: getNotificationSubscriptions,
  updateNotificationSubscriptions_depricated: updateNotificationSubscriptions,
  getNotificationSubscriptionTypes: () => get('wp-json/tessarine/v1/subscription-types', {}, list),
  getNotificationSubscriptionsByType: (params?: Query) => get(`${subscriptions}?_embed=true`, params, listResponse),
  setNewSubscription: (body: Fields) => post(subscriptions, body),
  removeNotificationSubscription: (id: Id) => del(`${subscriptions}/${id}`, {}, record),
};
