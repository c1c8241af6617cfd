/*
 * Decides which threads have a live channel. Threads on a loaded page, a thread that is opened or
 * newly made, and those already shown when the settings come are subscribed, and each confirmation
 * becomes an action. That action starts the thread's listeners, grouped by thread id, so a new
 * confirmation replaces the listeners of its own thread and leaves the others running. Channels
 * are given up when a thread is deleted or its channel is called off, and all together when the
 * app starts with live messaging off.
 */
import { EMPTY, merge } from 'rxjs';
import { filter, groupBy, ignoreElements, map, mergeMap, switchMap, takeUntil, tap } from 'rxjs/operators';
import type { Id } from '@/lib/id';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { ofType, untilLogout, type Epic, type StoreAccess } from '@/store/effects';
import type { RootState } from '@/store/state';
import { getIds } from '../selectors';
import { liveMessageThreadChannelSubscribed, liveMessageThreadChannelSubscriptionFaild } from './actions';
import { CHANNEL_PRIVATE_MESSAGES, getPrivateThreadChannelName } from './events';
import { listen } from './listen';
import { getPusherManager } from './manager';
import { getCurrentUserGroupThreadIds, getCurrentUsersThreadIdByHash, isLiveMessagingOn } from './selectors';
import { threadStreams, type EventStream } from './streams';
import { threadReactions } from './threadListeners';

/**
 * Runs on every action, so it has to be cheap and give an empty list for actions that don't
 * concern it.
 */
type ThreadsOf = (action: Action, state: RootState) => readonly Id[];

/** Subscribes the channels of the threads that an action names, and tells whenever one of them has that event. */
const watching =
  (threadsOf: ThreadsOf, stream: EventStream<number>, tell: (threadId: number) => Action): Epic =>
  (action$, { getState }) =>
    action$.pipe(
      mergeMap((action) => {
        // Ids may come as text. The filter drops what is no thread: -1 for an unknown hash, 0 and
        // NaN.
        const ids = threadsOf(action, getState())
          .map(Number)
          .filter((id) => id > 0);
        // The list is tested first, as most actions name no thread and then the settings needn't
        // be read.
        if (ids.length === 0 || !isLiveMessagingOn(getState())) return EMPTY;
        // Each thread has its own stream, so the action can name the thread without looking at the
        // payload. mergeMap keeps the threads of earlier pages subscribed when the next page
        // comes.
        const events = ids.map((id) => stream(getState(), id).pipe(map(() => tell(id))));
        // The logout ends only these streams. The effect itself goes on and serves the next login.
        return untilLogout(merge(...events), action$);
      }),
    );

/**
 * The group threads that the settings name are added to each page, so they have a channel even
 * when they stand further down the list than anything loaded.
 */
const ofPage: ThreadsOf = (action, state) =>
  isOfType(action, Types.MESSAGES_FETCH_SUCCESS)
    ? [...action.response.result, ...getCurrentUserGroupThreadIds(state)]
    : [];

const ofOpening: ThreadsOf = (action, state) => {
  // Closing a thread sets no id and therefore subscribes nothing.
  if (isOfType(action, Types.MESSAGE_SET_THREAD)) return action.id ? [action.id] : [];
  // Both actions name the thread by its hash. A notice to unsubscribe is left to droppedBy.
  if (isOfType(action, Types.LIVE_MESSAGE_NEW_THREAD_CREATED, Types.LIVE_MESSAGE_THREAD_NOTIFY))
    return action.action === 'unsubscribe' ? [] : [getCurrentUsersThreadIdByHash(state, action.threadIdHash)];
  if (!isOfType(action, Types.PUSHER_SETTINGS_SUCCESS)) return [];
  // What was shown before the client could be built, or before it was built anew.
  const shown = getIds(state, 'all').push(Number(state.thread.currentId));
  // Of all the threads in the settings only those on show are taken: from 5, 8 and 9 with just 8
  // listed, the result is 8. The open thread was added to the list above, so it counts even when
  // no page contains it.
  return Object.values<number>(action.pusherSettings.pusher_thread_ids ?? []).filter((id) => shown.includes(id));
};

/**
 * The thread whose channel an action gives up, or undefined for any other action. A deletion
 * brings the id itself, a notice only the hash.
 */
function droppedBy(action: Action, state: RootState) {
  if (isOfType(action, Types.DELETE_THREAD_SUCCESS)) return Number(action.response.id);
  const isDropped = isOfType(action, Types.LIVE_MESSAGE_THREAD_NOTIFY) && action.action === 'unsubscribe';
  return isDropped ? getCurrentUsersThreadIdByHash(state, action.threadIdHash) : undefined;
}

/**
 * Works by its side effect alone. Without ignoreElements every action would be emitted again and
 * come back to this effect without end.
 */
const unsubscribeThreadChannel: Epic = (action$, { getState }) =>
  action$.pipe(
    tap((action) => {
      const id = droppedBy(action, getState());
      if (id) getPusherManager(getState())?.unsubscribeChannel(getPrivateThreadChannelName(id));
    }),
    ignoreElements(),
  );

/**
 * Tells whether the app has finished starting while live messaging is off, be it by the settings
 * or because a thread channel was refused.
 */
const getAppInitializedLiveMessageDisabledFinder = (store: StoreAccess) => (action: Action) =>
  action.type === Types.APP_INITIALISATION_FINISHED && !isLiveMessagingOn(store.getState());

const unsubscribeThreadChannels: Epic = (action$, store) =>
  action$.pipe(
    filter(getAppInitializedLiveMessageDisabledFinder(store)),
    tap(() => {
      const manager = getPusherManager(store.getState());
      // Only thread channels carry this prefix, so the member's own channel and the global one
      // stay subscribed.
      for (const name of manager?.channels.keys() ?? [])
        if (name.startsWith(CHANNEL_PRIVATE_MESSAGES)) manager?.unsubscribeChannel(name);
    }),
    ignoreElements(),
  );

/**
 * Matches only a notice that calls off this very thread. droppedBy also answers for a deletion,
 * which the test of the type keeps out here.
 */
const getThreadChannelUnsubscriptionNotifyFinder = (store: StoreAccess, threadId: number) => (action: Action) =>
  action.type === Types.LIVE_MESSAGE_THREAD_NOTIFY && droppedBy(action, store.getState()) === threadId;

/** Each confirmation, also the one after a reconnection, replaces the thread's listeners. */
const setMessagesThreadListeners: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(Types.PUSHER_THREAD_CHANNEL_SUBSCRIBED),
    groupBy(({ threadId }) => threadId),
    mergeMap((confirmation$) =>
      confirmation$.pipe(
        switchMap(({ threadId }) =>
          listen(store.getState, threadReactions(threadId, store, io), threadId).pipe(
            takeUntil(action$.pipe(filter(getThreadChannelUnsubscriptionNotifyFinder(store, threadId)))),
          ),
        ),
      ),
    ),
  );

/**
 * The first two watch the same pages, one for confirmations and the other for refusals. A refusal
 * matters beyond its thread, since it switches the live features off.
 */
export const threadChannelEffects = {
  batchSubscriptionToThreadChannels: watching(
    ofPage,
    threadStreams.privateThreadChannelSubscriptionObservable,
    liveMessageThreadChannelSubscribed,
  ),
  handleChannelSubscriptionFailure: watching(
    ofPage,
    threadStreams.privateThreadChannelSubscriptionFailObservable,
    liveMessageThreadChannelSubscriptionFaild,
  ),
  subscribeToThreadChannel: watching(
    ofOpening,
    threadStreams.privateThreadChannelSubscriptionObservable,
    liveMessageThreadChannelSubscribed,
  ),
  unsubscribeThreadChannel,
  unsubscribeThreadChannels,
  setMessagesThreadListeners,
};
