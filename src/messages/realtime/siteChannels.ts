import { concat, EMPTY } from 'rxjs';
import { filter, map, switchMap, takeUntil } from 'rxjs/operators';
import { isObject } from '@/api/validators';
import { userOnlineStatusUpdate } from '@/members/users/actions';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';
import { getUserIdsForOnlineStatus } from '../presence/selectors';
import { getMessageById } from '../selectors';
import { leaveIfOnScreen } from '../thread/onScreen';
import * as actions from './actions';
import { getPusherSettingsFetchObservable } from './connection';
import { CHANNEL_PRIVATE_GLOBAL, getPrivateUserEventsChannelName } from './events';
import { listen, type Reactions } from './listen';
import { channelEvents } from './manager';
import {
  groupActions,
  namesUser,
  refreshList,
  refreshOnSettingUpdate,
  refreshOnUserStatusUpdate,
  removal,
  ThreadDeleteCause,
} from './reactions';
import { getCurrentUserIdHash } from './selectors';

function userReactions(io: IoOptions): Reactions {
  /** The settings bring the hashes of threads that are new to the member. */
  const afterSettings = (state: RootState, then: Action[]) =>
    concat(getPusherSettingsFetchObservable(state, io.getApi), then);
  return [
    [
      ['EVENT_MEMBER_BLOCKED', 'EVENT_MEMBER_UNBLOCKED'],
      ({ creator_id, blocked_id, unblocked_id, thread_ids }, state) =>
        namesUser(state, creator_id, blocked_id, unblocked_id)
          ? afterSettings(state, refreshOnUserStatusUpdate(state, thread_ids))
          : EMPTY,
    ],
    [
      [
        'EVENT_NEW_CONNECTION_REQUESTED',
        'EVENT_NEW_CONNECTION_WITHDRAWN',
        'EVENT_NEW_CONNECTION_ACCEPTED',
        'EVENT_NEW_CONNECTION_REJECTED',
      ],
      ({ initiator_user_id: initiator, friend_user_id, thread_ids }, state) => {
        if (!namesUser(state, initiator, friend_user_id)) return EMPTY;
        const online = getUserIdsForOnlineStatus(state).filter((id) => id === initiator && !namesUser(state, id));
        return [...online.map(userOnlineStatusUpdate), ...refreshOnUserStatusUpdate(state, thread_ids)];
      },
    ],
    [
      ['EVENT_NEW_THREAD_CREATED', 'EVENT_NEW_GROUP_THREAD_CREATED'],
      ({ recipients, thread_id }, state) =>
        isObject(recipients) && recipients[getCurrentUserIdHash(state) ?? '']
          ? afterSettings(state, [actions.liveMessageNewThreadCreated(String(thread_id)), refreshList(state)])
          : EMPTY,
    ],
    [
      ['EVENT_GROUP_THREAD_ACTION_NOTIFY'],
      (payload, state) =>
        namesUser(state, payload.sender_id) ? afterSettings(state, groupActions(state, payload, io)) : EMPTY,
    ],
    [['EVENT_RECONNECT_PUSHER'], () => [actions.retryPusherConnectionAction()]],
  ];
}

const globalReactions = ({ navigationService }: IoOptions): Reactions => [
  [
    ['EVENT_MEMBER_SUSPENDED', 'EVENT_MEMBER_UNSUSPENDED', 'EVENT_MEMBER_DELETED'],
    ({ thread_ids }, state) => refreshOnUserStatusUpdate(state, thread_ids),
  ],
  [['EVENT_ACCESS_CONTROL_UPDATED', 'EVENT_SHOW_CONNECTED_THREADS'], (_, state) => refreshOnSettingUpdate(state)],
  [
    ['EVENT_GROUP_MESSAGE_STATUS_UPDATED'],
    ({ updated }, state) => {
      const open = getMessageById(state)(state.thread.currentId);
      if (updated || !open?.is_group_thread || !leaveIfOnScreen(state, open.id, navigationService))
        return refreshOnSettingUpdate(state);
      return [...removal(open, { type: ThreadDeleteCause.groupMessagingDisabled }), refreshList(state)];
    },
  ],
  [['EVENT_ACTIVE_COMPONENTS', 'EVENT_PUSHER_SETTINGS_CHANGE'], () => [makeAction(Types.APP_INITIALISATION_REQUESTED)]],
  [
    ['EVENT_LIVE_MESSAGE_THREAD_NOTIFY'],
    ({ thread_id, action }) => [actions.notifyLiveMessageThread(String(thread_id), String(action))],
  ],
];

interface ChannelRules {
  nameOf: (state: RootState) => string;
  subscribed: () => Action;
  reactions: (io: IoOptions) => Reactions;
  endsOn: string[];
}

/** The two effects of a channel: one subscribes it, the other listens anew after each confirmation. */
function channelEffects({ nameOf, subscribed, reactions, endsOn }: ChannelRules): [Epic, Epic] {
  return [
    (action$, { getState }) =>
      action$.pipe(
        ofType(Types.PUSHER_SETTINGS_SUCCESS),
        filter(() => getState().auth.isLoggedIn),
        switchMap(() =>
          channelEvents(getState(), nameOf(getState()), 'EVENT_PUSHER_SUBSCRIPTION_SUCCESS').pipe(
            takeUntil(action$.pipe(ofType(...endsOn))),
          ),
        ),
        map(() => subscribed()),
      ),
    (action$, { getState }, io) =>
      action$.pipe(
        ofType(subscribed().type),
        switchMap(() =>
          listen(getState, nameOf(getState()), reactions(io)).pipe(takeUntil(action$.pipe(ofType(...endsOn)))),
        ),
      ),
  ];
}

const [subscribeToUserEventsChannel, setUserEventsListeners] = channelEffects({
  nameOf: ({ user }) => getPrivateUserEventsChannelName(user.userObject?.id),
  subscribed: actions.pusherUserEventsChannelSubscriptionSuccess,
  reactions: userReactions,
  endsOn: [Types.LOGOUT, Types.VIEW_AS_SWITCH_SUCCESS, Types.VIEW_AS_RESTORE_SUCCESS],
});

const [subscribeToGlobalChannel, setGlobalEventListeners] = channelEffects({
  nameOf: () => CHANNEL_PRIVATE_GLOBAL,
  subscribed: actions.pusherGlobalEventsChannelSubscribed,
  reactions: globalReactions,
  endsOn: [Types.LOGOUT],
});

export const siteChannelEffects = {
  subscribeToUserEventsChannel,
  setUserEventsListeners,
  subscribeToGlobalChannel,
  setGlobalEventListeners,
};
