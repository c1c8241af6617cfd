/*
 * Creates the actions of live messaging: for the connection and its channels, for typing, and for
 * messages before and after they are saved. The creators only shape their arguments into an action
 * and have no effects of their own. The declaration at the end adds their fields to the shared
 * action type, which is how code elsewhere can read them with types.
 */
import type { PusherSettings } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import type { LiveMessage, LiveMessageAfterAjax, LiveMessageChunk, SendParams } from '../types';

// The connection and its channels. Custom code relies on the odd spellings.

export const pusherSettingsRequested = () => makeAction(Types.PUSHER_SETTINGS_REQUESTED);
/**
 * Goes out before each request for the settings. It also calls off a retry that is waiting in
 * `loadPusherSettings`, so two loads don't run one after the other for nothing.
 */
export const pusherSettingsFetchLoading = () => makeAction(Types.PUSHER_SETTINGS_LOADING);
/**
 * connection.ts hands this straight to `map`, which also passes an index, so a second parameter
 * added here would receive that number.
 */
export const pusherSettingsFetchSuccess = (pusherSettings: PusherSettings) =>
  makeAction(Types.PUSHER_SETTINGS_SUCCESS, { pusherSettings });
/**
 * Emitted on each failed load, before any retry is considered.
 */
export const pusherSettingsFetchError = (error: string) => makeAction(Types.PUSHER_SETTINGS_ERROR, { error });
/**
 * The first of these makes `subscribePusherConnectionEvents` bind to the client's connection
 * events. After that, the same effect emits one each time the client connects.
 */
export const retryPusherConnectionAction = () => makeAction(Types.TRY_RECONNECT_PUSHER);
export const pusherUserEventsChannelSubscriptionSuccess = () =>
  makeAction(Types.PUSHER_PRIVATE_USER_CHANNEL_SUBSCRIBED);
export const pusherGlobalEventsChannelSubscribed = () => makeAction(Types.PUSHER_GLOBAL_EVENTS_CHANNEL_SUBSCRIBED);
export const liveMessageThreadChannelSubscribed = (threadId: number) =>
  makeAction(Types.PUSHER_THREAD_CHANNEL_SUBSCRIBED, { threadId });
/**
 * Carries no thread id, unlike the action for success, so a reducer can't tell from it which
 * channel failed.
 */
export const liveMessageThreadChannelSubscriptionFaild = () =>
  makeAction(Types.PUSHER_THREAD_CHANNEL_SUBSCRIPTION_FAILED);
/**
 * Names the thread by its hash, where the channel actions above use the numeric id.
 */
export const liveMessageNewThreadCreated = (threadIdHash: string) =>
  makeAction(Types.LIVE_MESSAGE_NEW_THREAD_CREATED, { threadIdHash });
export const notifyLiveMessageThread = (threadIdHash: string, action?: string) =>
  makeAction(Types.LIVE_MESSAGE_THREAD_NOTIFY, { threadIdHash, action });

// Typing

/** A member's record, or what a typing signal says of them. */
interface Typist {
  id?: Id;
  user_id?: Id;
  profile_name?: string;
  username?: string;
  name?: string;
}

/**
 * The first call fixes the action type, the second builds the action. It evens out the two shapes
 * of a typist: `id` fills in only when `user_id` is undefined, and the name is the first present
 * of `profile_name`, `username` and `name`. So `{ id: 7, name: 'Ann' }` becomes a user with
 * `user_id` 7 and `username` "Ann". An empty `profile_name` still wins, as `??` skips only null
 * and undefined.
 */
const typing =
  <Type extends string>(type: Type) =>
  (
    threadId: Id,
    { id, user_id = id, profile_name, username, name }: Typist,
    isCurrentUser: boolean,
    dateTimeMs?: number,
  ) =>
    makeAction(type, {
      threadId,
      user: { user_id, username: profile_name ?? username ?? name, thread_id: threadId, dateTimeMs },
      isCurrentUser,
    });
export const threadMessageTypingStarted = typing(Types.TYPING_STARTED_ON_THREAD);
export const threadMessageTypingEnded = typing(Types.TYPING_ENDED_ON_THREAD);

// Messages, before and after the site has saved them

export const pusherChunkedMessageBeforeAjax = (chunk: LiveMessageChunk) =>
  makeAction(Types.PUSHER_LIVE_MESSAGE_BEFORE_AJAX_CHUNK, { chunk });
export const pusherChunkedMessageAfterAjax = (chunk: LiveMessageChunk) =>
  makeAction(Types.PUSHER_LIVE_MESSAGE_AFTER_AJAX_CHUNK, { chunk });
export const threadLiveMessageReceived = (threadId: Id, message: LiveMessage, clearMessageChunkId?: number) =>
  makeAction(Types.LIVE_MESSAGE_RECEIVED_BEFORE_AJAX, { threadId, message, clearMessageChunkId });
/**
 * Takes the payload alone, while `threadLiveMessageAfterAjaxReceived` also names the thread and
 * its list.
 */
export const threadLiveMessageAfterAjaxStage = (payload: LiveMessageAfterAjax, clearMessageChunkId?: number) =>
  makeAction(Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE, { payload, clearMessageChunkId });
/** `filter` is the list that the thread stands in from now on. */
export const threadLiveMessageAfterAjaxReceived = (
  threadId: Id,
  afterAjaxResponse: LiveMessageAfterAjax,
  filter?: 'all' | 'archive',
) => makeAction(Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX, { threadId, afterAjaxResponse, filter });
/**
 * The thread and hash are given separately because both are optional inside `ajaxFail`.
 */
export const threadLiveMessageAjaxFailed = (
  threadId: Id,
  hash: string,
  ajaxFail: { sender_is_you: boolean; thread_id?: Id; hash?: string },
  params?: SendParams,
) => makeAction(Types.LIVE_MESSAGE_AJAX_FAILED, { threadId, hash, ajaxFail, params });
/**
 * Takes the same pair of thread and hash as the failure above, which together say which message is
 * meant.
 */
export const threadLiveMessageRemoveAjaxFailed = (threadId: Id, hash: string) =>
  makeAction(Types.LIVE_MESSAGE_REMOVE_FAILED_AJAX_MESSAGE, { threadId, hash });

declare module '@/store/action' {
  // A new creator has to join this union too, or the fields of its action stay unknown to the
  // shared type.
  interface ActionFields extends FieldsOf<
    | typeof pusherSettingsRequested
    | typeof pusherSettingsFetchLoading
    | typeof pusherSettingsFetchSuccess
    | typeof pusherSettingsFetchError
    | typeof retryPusherConnectionAction
    | typeof pusherUserEventsChannelSubscriptionSuccess
    | typeof pusherGlobalEventsChannelSubscribed
    | typeof liveMessageThreadChannelSubscribed
    | typeof liveMessageThreadChannelSubscriptionFaild
    | typeof liveMessageNewThreadCreated
    | typeof notifyLiveMessageThread
    | typeof threadMessageTypingStarted
    | typeof threadMessageTypingEnded
    | typeof pusherChunkedMessageBeforeAjax
    | typeof pusherChunkedMessageAfterAjax
    | typeof threadLiveMessageReceived
    | typeof threadLiveMessageAfterAjaxStage
    | typeof threadLiveMessageAfterAjaxReceived
    | typeof threadLiveMessageAjaxFailed
    | typeof threadLiveMessageRemoveAjaxFailed
  > {}
}
