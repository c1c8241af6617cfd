import type { Id } from '@/lib/id';

export const CHANNEL_USER_EVENTS = 'private-tq-user-';
export const CHANNEL_PRIVATE_MESSAGES = 'private-tq-message-thread-';
export const CHANNEL_PRIVATE_GLOBAL = 'private-tq-pro-global';

export const getPrivateUserEventsChannelName = (userId: Id | undefined) => `${CHANNEL_USER_EVENTS}${userId}`;
export const getPrivateThreadChannelName = (threadId: Id) => `${CHANNEL_PRIVATE_MESSAGES}${threadId}`;

export const Events = {
  // From the realtime client, on every channel
  EVENT_PUSHER_SUBSCRIPTION_SUCCESS: 'pusher:subscription_succeeded',
  PUSHER_CHANNEL_SUBSCRIPTION_FAILED: 'pusher:subscription_error',

  // On a thread's channel. The first four come from the phones of its participants.
  EVENT_MESSAGE_TYPING_STARTED: 'client-tq-pro-typing-start',
  EVENT_MESSAGE_TYPING_ENDED: 'client-tq-pro-typing-end',
  EVENT_SEND_MESSAGE: 'client-tq-pro-before-message-ajax-send',
  EVENT_SEND_MESSAGE_AJAX_FAILED: 'client-tq-pro-after-ajax-fail',
  EVENT_SEND_MESSAGE_AFTER_AJAX_COMPLETE: 'client-tq-pro-after-message-ajax-complete',
  EVENT_SEND_MESSAGE_CHUNKED_AFTER_AJAX_COMPLETE: 'chunked-client-tq-pro-after-message-ajax-complete',
  EVENT_THREAD_MESSAGES_DELETED: 'client-tq-pro-thread-delete-message',
  EVENT_THREAD_DELETED: 'client-tq-pro-thread-delete',
  EVENT_GROUP_THREAD_DELETED: 'client-tq-pro-group-thread-deleted',
  EVENT_GROUP_SETTINGS_UPDATED: 'client-tq-pro-group-setting-update',
  /** Also on the member's own channel. */
  EVENT_GROUP_THREAD_ACTION_NOTIFY: 'client-tq-pro-group-message-group-update-notify',

  // On the member's own channel
  EVENT_RECONNECT_PUSHER: 'client-tq-pro-reconnect',
  EVENT_MEMBER_BLOCKED: 'client-tq-pro-member-blocked',
  EVENT_MEMBER_UNBLOCKED: 'client-tq-pro-member-unblocked',
  EVENT_NEW_CONNECTION_REQUESTED: 'client-tq-pro-member-connection-requested',
  EVENT_NEW_CONNECTION_WITHDRAWN: 'client-tq-pro-member-withdrawn-connection-request',
  EVENT_NEW_CONNECTION_ACCEPTED: 'client-tq-pro-member-accepted-connection-request',
  EVENT_NEW_CONNECTION_REJECTED: 'client-tq-pro-member-rejected-connection-request',
  EVENT_NEW_THREAD_CREATED: 'client-tq-pro-new-thread-create',
  EVENT_NEW_GROUP_THREAD_CREATED: 'client-tq-pro-new-group-message',

  // On the channel of the whole site
  EVENT_MEMBER_SUSPENDED: 'client-tq-pro-member-suspended',
  EVENT_MEMBER_UNSUSPENDED: 'client-tq-pro-member-unsuspended',
  EVENT_MEMBER_DELETED: 'client-tq-pro-member-deleted',
  EVENT_ACCESS_CONTROL_UPDATED: 'client-tq-pro-message-access-control-update',
  EVENT_SHOW_CONNECTED_THREADS: 'client-tq-pro-message-is-connected',
  EVENT_GROUP_MESSAGE_STATUS_UPDATED: 'client-tq-pro-update-group-messages',
  EVENT_ACTIVE_COMPONENTS: 'client-tq-pro-active-components',
  EVENT_PUSHER_SETTINGS_CHANGE: 'client-tq-pro-pusher-settings-change',
  EVENT_LIVE_MESSAGE_THREAD_NOTIFY: 'client-tq-pro-message-thread-notify',
} as const;

export type EventName = keyof typeof Events;

/** What an event carries. Other phones write some of them, so no field can be taken on trust. */
export type Payload = Record<string, unknown>;
