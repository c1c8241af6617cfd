import { ActionTypes } from '@/store/actionTypes';
import { requestOf } from '@/store/lists';
import { createByIdCache, createByIdTransform } from '@/store/persistence';
import type { Member } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { combine, emptySlice, emptySlices, on, type StateOf } from '@/store/slice';
import { members, persistorTransform } from './members';
import { permissions } from './permissions';

export const memberReducers = sessionReducers({
  members,
  permissions,
  usersCache: createByIdCache<Member>(
    on([ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS], (users, { user, siteIsGoingToChange }) =>
      user && !siteIsGoingToChange ? users.set(String(user.id), user) : users,
    ),
  ),
  blockUser: combine({ blocking: requestOf('BLOCK_USER'), unblocking: requestOf('UNBLOCK_USER') }),
  friendRequests: combine({
    create: requestOf('FRIEND_REQUEST_CREATE'),
    modify: emptySlice<{ acceptError: string; acceptSuccess: boolean; cancelError: string; cancelSuccess: boolean }>(),
    remove: requestOf('FRIEND_REMOVE'),
  }),
  userProfile: emptySlice<{ topicLoading: { type: 'loading' | 'success' | 'error'; errorCode?: string } }>(),
  ...emptySlices('profileDetails', 'profileFriends', 'profileTabs', 'xProfile'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof memberReducers> {}
}

export const memberTransforms = { members: persistorTransform, usersCache: createByIdTransform() };
