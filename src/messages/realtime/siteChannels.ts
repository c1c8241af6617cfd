/*
 * Listens to the member's own channel and to the global one, and turns their events into store
 * actions, mostly refreshes of the list or of the open thread. Each channel has two effects: the
 * settings start the subscription, and the action that its confirmation emits starts the
 * listeners. Two more effects make up for what no event told, one after a reconnection and one
 * when the site's count of messages rises. The reactions themselves keep no state and work from
 * the store as it is at the event.
 */
import { concat, EMPTY, timer } from 'rxjs';
import { filter, map, mergeMap, pairwise, switchMap, takeUntil } from 'rxjs/operators';
import { isObject } from '@/api/validators';
import { getAnyUserRequested, userOnlineStatusUpdate } from '@/members/users/actions';
import { getCachedUser } from '@/members/users/selectors';
import { isOfType, makeAction, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';
import { getUserIdsForOnlineStatus } from '../presence/selectors';
import { getIds, getMessageById } from '../selectors';
import { leaveIfOnScreen } from '../thread/onScreen';
import * as actions from './actions';
import { getPusherSettingsFetchObservable } from './connection';
import { listen, type Reactions } from './listen';
import { getPusherManager, isSentLive } from './manager';
import {
  anyTimeWithin,
  groupActionObservable,
  namesUser,
  refreshList,
  refreshOpenThread,
  messagesAndCurrentThreadRefreshObservable,
  removal,
  ThreadDeleteCause,
} from './reactions';
import { getCurrentUserIdHash } from './selectors';
import { globalStreams, userStreams, type EventStream } from './streams';

const refreshThreads = (state: RootState, threadIdHashes: unknown) =>
  messagesAndCurrentThreadRefreshObservable(state, 'userStatusUpdate', { threadIdHashes });

/**
 * Each entry pairs some streams with the reaction to their events. This channel also brings events
 * about others, so most reactions first check that the member is concerned and otherwise give
 * EMPTY.
 */
function userReactions(io: IoOptions): Reactions {
  /** The settings bring the hashes of threads that are new to the member. */
  const afterSettings = (state: RootState, then: Action[]) =>
    concat(getPusherSettingsFetchObservable(state, io.getApi), then);
  // In afterSettings the order matters. A new thread is named by its hash, and the effect that
  // subscribes its channel looks that hash up in the store. Before the settings have come, the
  // look-up would give -1 and the thread would get no channel.
  return [
    [
      [userStreams.memberBlockedObservable, userStreams.memberUnblockedObservable],
      ({ creator_id, blocked_id, unblocked_id, thread_ids }, state) =>
        namesUser(state, creator_id, blocked_id, unblocked_id)
          ? afterSettings(state, refreshThreads(state, thread_ids))
          : EMPTY,
    ],
    [
      [
        userStreams.memberConnectionRequestedObservable,
        userStreams.memberConnectionWithdrawnObservable,
        userStreams.memberConnectionAcceptedObservable,
        userStreams.memberConnectionRejectedObservable,
      ],
      ({ initiator_user_id: initiator, friend_user_id, thread_ids }, state) => {
        // The member may be on either side of the connection, the one who asked or the one who was
        // asked.
        if (!namesUser(state, initiator, friend_user_id)) return EMPTY;
        // Whoever started this has just been active, so they are marked as online, but only if
        // their status is being followed and they aren't the member. The filter leaves one id or
        // none.
        const online = getUserIdsForOnlineStatus(state).filter((id) => id === initiator && !namesUser(state, id));
        // Else a profile would go on showing a request that has been answered.
        const stale = [initiator, friend_user_id]
          .flatMap((id) => (typeof id === 'number' && !namesUser(state, id) && getCachedUser(state, id) ? id : []))
          .map((id) => getAnyUserRequested(id));
        // Profiles are asked for anew only for the other person, and only when one is cached, so
        // an event never loads a profile that nobody has looked at.
        return [...online.map(userOnlineStatusUpdate), ...stale, ...refreshThreads(state, thread_ids)];
      },
    ],
    [
      [userStreams.threadCreatedObservable, userStreams.groupThreadCreatedObservable],
      ({ recipients, thread_id }, state) =>
        isObject(recipients) && recipients[getCurrentUserIdHash(state) ?? '']
          ? afterSettings(state, [actions.liveMessageNewThreadCreated(String(thread_id)), refreshList(state)])
          : EMPTY,
    ],
    [
      [userStreams.groupMessageActionObservable],
      (payload, state) =>
        namesUser(state, payload.sender_id) ? afterSettings(state, groupActionObservable(state, payload, io)) : EMPTY,
    ],
    [[userStreams.retryPusherActionObservable], () => [actions.retryPusherConnectionAction()]],
  ];
}

/** For a setting of the site, which concerns every phone. */
const refreshInTurn = (getState: () => RootState) =>
  anyTimeWithin(10_000).pipe(mergeMap(() => messagesAndCurrentThreadRefreshObservable(getState(), 'settingUpdate')));

/**
 * These events reach everyone who is connected. Where all would ask the site for the same thing,
 * the reaction goes through anyTimeWithin, and refreshInTurn reads the state only when that wait
 * is over, as the state at the event may be out of date by then.
 */
const globalReactions = (io: IoOptions): Reactions => [
  [
    [
      globalStreams.memberSuspendedObservable,
      globalStreams.memberUnsuspendedObservable,
      globalStreams.memberDeletedObservable,
    ],
    ({ thread_ids }, state) => refreshThreads(state, thread_ids),
  ],
  [
    [globalStreams.messagesAccessControlUpdateObservable, globalStreams.messageConnectionSettingsUpdateObservable],
    (_payload, _state, getState) => refreshInTurn(getState),
  ],
  [
    [globalStreams.messagingInGroupPermissionObservable],
    ({ updated }, state, getState) => {
      // Both ways out use this refresh: alone, or after the open thread has been removed.
      const refresh$ = refreshInTurn(getState);
      const open = getMessageById(state)(state.thread.currentId);
      // The order of the tests matters. Leaving the screen is tried last, so it happens only when
      // group messaging was switched off and the open thread is a group's.
      if (updated || !open?.is_group_thread || !leaveIfOnScreen(state, open.id, io.navigationService)) return refresh$;
      // concat starts the refresh only after the removal is complete.
      return concat(removal(open, { type: ThreadDeleteCause.groupMessagingDisabled }), refresh$);
    },
  ],
  [
    [globalStreams.privateMessagesComponentStatusObservable, globalStreams.pusherSettingsUpdateObservable],
    // Each phone loads all settings anew.
    () => anyTimeWithin(30_000).pipe(map(() => makeAction(Types.APP_INITIALISATION_REQUESTED))),
  ],
  [
    [globalStreams.threadNotifyEventObservable],
    ({ thread_id, action }) => [actions.notifyLiveMessageThread(String(thread_id), String(action))],
  ],
];

/**
 * Tells whether an action ends the member's private channel: a logout, or a change to another
 * member and back that has succeeded.
 */
const getPrivateUserEventsChannelUnsubscriptionFinder = (action: Action) =>
  // Not at the request: a switch that fails leaves the member as they were.
  isOfType(action, Types.LOGOUT, Types.VIEW_AS_SWITCH_SUCCESS, Types.VIEW_AS_RESTORE_SUCCESS);

/**
 * What differs between the two channels. channelEffects supplies the rest.
 */
interface ChannelRules {
  /**
   * Emits each time the site confirms the subscription. Listening to it is what subscribes the
   * channel.
   */
  confirmations: EventStream;
  /**
   * Also called just to read its type, so it must take no arguments, do nothing else and give the
   * same type each time.
   */
  subscribed: () => Action;
  reactions: (io: IoOptions) => Reactions;
  /**
   * Ends the subscription as well as the listeners.
   */
  isEnd: (action: Action) => boolean;
}

/** The two effects of a channel: one subscribes it, the other listens anew after each confirmation. */
function channelEffects({ confirmations, subscribed, reactions, isEnd }: ChannelRules): [Epic, Epic] {
  // In both effects takeUntil stands inside switchMap, so an end stops only the current round and
  // the effect is ready for the next login. Outside, the first logout would finish it for good.
  // switchMap also drops the previous round, so a second confirmation replaces the listeners and
  // no event is handled twice.
  return [
    (action$, { getState }) =>
      action$.pipe(
        ofType(Types.PUSHER_SETTINGS_SUCCESS),
        filter(() => getState().auth.isLoggedIn),
        switchMap(() => confirmations(getState()).pipe(takeUntil(action$.pipe(filter(isEnd))))),
        map(() => subscribed()),
      ),
    (action$, store, io) =>
      action$.pipe(
        ofType(subscribed().type),
        switchMap(() => listen(store.getState, reactions(io), undefined).pipe(takeUntil(action$.pipe(filter(isEnd))))),
      ),
  ];
}

/**
 * The first effect emits the action that the second waits for, so both have to run.
 */
const [subscribeToUserEventsChannel, setUserEventsListeners] = channelEffects({
  confirmations: userStreams.subscriptionSuccessObservable,
  subscribed: actions.pusherUserEventsChannelSubscriptionSuccess,
  reactions: userReactions,
  isEnd: getPrivateUserEventsChannelUnsubscriptionFinder,
});

const [subscribeToGlobalChannel, setGlobalEventListeners] = channelEffects({
  confirmations: globalStreams.globalChannelSubscriptionObservable,
  subscribed: actions.pusherGlobalEventsChannelSubscribed,
  reactions: globalReactions,
  // This channel isn't bound to one member, so a switch to another leaves it in place and only a
  // logout ends it.
  isEnd: ({ type }) => type === Types.LOGOUT,
});

/**
 * No event tells of what came while the connection was lost, as it is whenever a phone sleeps. What was never loaded can't
 * lack anything.
 */
const catchUpAfterReconnection: Epic = (action$, { getState }) => {
  // The channels object of the last confirmation, kept for as long as the effect runs.
  let confirmed: unknown;
  return action$.pipe(
    ofType(Types.PUSHER_PRIVATE_USER_CHANNEL_SUBSCRIBED),
    mergeMap(() => {
      const state = getState();
      const { channels } = getPusherManager(state) ?? {};
      // The same channels object confirmed once more means that the same client has reconnected. A
      // client that was built anew brings another object and counts as a first connection, with
      // nothing to catch up on.
      const isReconnected = channels === confirmed;
      confirmed = channels;
      if (!isReconnected) return [];
      const { messages, thread } = state;
      // The open thread is asked for on its own only when the current filter's list doesn't
      // contain it.
      const isListed = getIds(state, messages.currentFilter).includes(Number(thread.currentId));
      // Page numbers start from 0 while nothing is loaded: 0 + 0 leaves the list alone, and 1 + 0
      // refreshes it.
      return [
        ...(messages.all.lastLoadedPage + messages.archive.lastLoadedPage > 0 ? [refreshList(state)] : []),
        ...(isListed ? [] : refreshOpenThread(state)),
      ];
    }),
  );
};

/** Threads that were never listed have no channel here. Only the site's count tells that one of them was written in. */
const listUntoldMessages: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.MESSAGES_COUNT_CHANGE, Types.MESSAGES_COUNT_UPDATE_FOR_LIVE_MESSAGE),
    map(({ type, siteId }) => ({ type, count: getState().messages.badgeNumbers[siteId]?.value ?? 0 })),
    pairwise(),
    filter(([before, { type, count }]) => type === Types.MESSAGES_COUNT_CHANGE && count > before.count),
    // The list's own answer may have brought the count, or the notice of the message may be on its way.
    filter(() => getState().messages.all.lastLoadedPage > 0 && getState().messages.all.loadingState === 'idle'),
    switchMap(() => timer(1000).pipe(takeUntil(action$.pipe(ofType(Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX))))),
    filter(() => isSentLive(getState())),
    map(() => refreshList(getState())),
  );

/**
 * The effects meet only through actions and the store, so their order here means nothing.
 * listUntoldMessages compares each count with the one before. If a live message moved it from 2 to
 * 3 and the site then says 3, nothing happens. If the site says 4, the list is refreshed after a
 * second, unless a notice of a saved message comes first. The first count has none before it and
 * never refreshes.
 */
export const siteChannelEffects = {
  listUntoldMessages,
  catchUpAfterReconnection,
  subscribeToUserEventsChannel,
  setUserEventsListeners,
  subscribeToGlobalChannel,
  setGlobalEventListeners,
};
