/** One stream for each event, on the channel that carries it. Listening subscribes that channel. */
import { EMPTY, type Observable } from 'rxjs';
import type { RootState } from '@/store/state';
import {
  CHANNEL_PRIVATE_GLOBAL,
  getPrivateThreadChannelName,
  getPrivateUserEventsChannelName,
  type EventName,
  type Payload,
} from './events';
import { channelEvents } from './manager';

/**
 * With the default key a stream needs only the state. Thread streams need the thread's id as well.
 */
export type EventStream<Key = void> = (state: RootState, key: Key) => Observable<Payload>;

/**
 * Works in three steps: how to find the channel, which event, and then the state and key at the
 * moment of listening. The tables below can thus be built once at load, before anyone is logged
 * in.
 */
const streamsOn =
  <Key = void>(channelOf: (state: RootState, key: Key) => string | undefined) =>
  (event: EventName): EventStream<Key> =>
  (state, key) => {
    // The name is worked out at each call. A stream that was made for one member doesn't move to
    // the next, so after a change of member the caller has to ask for a new one. Without a name
    // the stream completes at once and emits nothing.
    const channel = channelOf(state, key);
    return channel ? channelEvents(state, channel, event) : EMPTY;
  };

/**
 * The id alone names the channel, so the state goes unused.
 */
const onThread = streamsOn((_, threadId: number) => getPrivateThreadChannelName(threadId));
/**
 * Until the member's record with its id is in the store, there is no channel to listen on.
 */
const onUser = streamsOn(({ user }) =>
  user.userObject?.id ? getPrivateUserEventsChannelName(user.userObject.id) : undefined,
);
/**
 * One fixed channel for everyone, whoever is logged in.
 */
const onGlobal = streamsOn(() => CHANNEL_PRIVATE_GLOBAL);

/**
 * The first two tell about the channel itself, confirmed or refused, and are watched by the
 * effects that subscribe threads. The others carry what happens in the thread and are listened to
 * only after a confirmation. A message has one event for its arrival and others for its being
 * saved, whole or in pieces, or failing.
 */
export const threadStreams = {
  privateThreadChannelSubscriptionObservable: onThread('EVENT_PUSHER_SUBSCRIPTION_SUCCESS'),
  privateThreadChannelSubscriptionFailObservable: onThread('PUSHER_CHANNEL_SUBSCRIPTION_FAILED'),
  typingStartedObservable: onThread('EVENT_MESSAGE_TYPING_STARTED'),
  typingEndedObservable: onThread('EVENT_MESSAGE_TYPING_ENDED'),
  liveMessageObservable: onThread('EVENT_SEND_MESSAGE'),
  liveMessageAfterAjaxObservable: onThread('EVENT_SEND_MESSAGE_AFTER_AJAX_COMPLETE'),
  liveMessageChunkedAfterAjaxObservable: onThread('EVENT_SEND_MESSAGE_CHUNKED_AFTER_AJAX_COMPLETE'),
  liveMessageAjaxFailObservable: onThread('EVENT_SEND_MESSAGE_AJAX_FAILED'),
  threadMessagesDeletedObservable: onThread('EVENT_THREAD_MESSAGES_DELETED'),
  groupMessageActionObservable: onThread('EVENT_GROUP_THREAD_ACTION_NOTIFY'),
  threadDeletedObservable: onThread('EVENT_THREAD_DELETED'),
  groupThreadDeletedObservable: onThread('EVENT_GROUP_THREAD_DELETED'),
  groupSettingForMessagingObservable: onThread('EVENT_GROUP_SETTINGS_UPDATED'),
};

/**
 * The confirmation starts the listeners for the rest. The group action event also exists on thread
 * channels under the same name, and the channel decides which reaction gets it, so the two tables
 * must not be mixed up.
 */
export const userStreams = {
  subscriptionSuccessObservable: onUser('EVENT_PUSHER_SUBSCRIPTION_SUCCESS'),
  memberBlockedObservable: onUser('EVENT_MEMBER_BLOCKED'),
  memberUnblockedObservable: onUser('EVENT_MEMBER_UNBLOCKED'),
  memberConnectionRequestedObservable: onUser('EVENT_NEW_CONNECTION_REQUESTED'),
  memberConnectionWithdrawnObservable: onUser('EVENT_NEW_CONNECTION_WITHDRAWN'),
  memberConnectionAcceptedObservable: onUser('EVENT_NEW_CONNECTION_ACCEPTED'),
  memberConnectionRejectedObservable: onUser('EVENT_NEW_CONNECTION_REJECTED'),
  threadCreatedObservable: onUser('EVENT_NEW_THREAD_CREATED'),
  groupThreadCreatedObservable: onUser('EVENT_NEW_GROUP_THREAD_CREATED'),
  groupMessageActionObservable: onUser('EVENT_GROUP_THREAD_ACTION_NOTIFY'),
  retryPusherActionObservable: onUser('EVENT_RECONNECT_PUSHER'),
};

/**
 * Here too the confirmation comes first and starts the listeners. These events concern the whole
 * site or members in general, not the one who is logged in.
 */
export const globalStreams = {
  globalChannelSubscriptionObservable: onGlobal('EVENT_PUSHER_SUBSCRIPTION_SUCCESS'),
  memberSuspendedObservable: onGlobal('EVENT_MEMBER_SUSPENDED'),
  memberUnsuspendedObservable: onGlobal('EVENT_MEMBER_UNSUSPENDED'),
  memberDeletedObservable: onGlobal('EVENT_MEMBER_DELETED'),
  messagesAccessControlUpdateObservable: onGlobal('EVENT_ACCESS_CONTROL_UPDATED'),
  messageConnectionSettingsUpdateObservable: onGlobal('EVENT_SHOW_CONNECTED_THREADS'),
  messagingInGroupPermissionObservable: onGlobal('EVENT_GROUP_MESSAGE_STATUS_UPDATED'),
  privateMessagesComponentStatusObservable: onGlobal('EVENT_ACTIVE_COMPONENTS'),
  threadNotifyEventObservable: onGlobal('EVENT_LIVE_MESSAGE_THREAD_NOTIFY'),
  pusherSettingsUpdateObservable: onGlobal('EVENT_PUSHER_SETTINGS_CHANGE'),
};
