/*
 * Keeps the friends of each member, the friendship requests with their order, and the progress of
 * creating, answering and ending a friendship. FRIEND_REQUEST_MODIFY_SUCCESS reaches several parts
 * at once: it is the reset trigger of the friends lists, and it takes the request out of both
 * `byId` and the list of ids, which must stay in step.
 */
import { Map } from 'immutable';
import type { FriendshipRecord } from '@/api/records';
import { isSameId } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { listsOf, nestedListsOf, removeId, requestOf } from '@/store/lists';
import { combine, slice } from '@/store/slice';
import { filters } from './actions';
import { modifyStateOf } from './modify';

export const profileFriends = combine(
  nestedListsOf(filters, 'FRIENDS_FETCH', 'userId', {
    resetOn: [ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS],
    changeIds: () => ({
      [ActionTypes.FRIEND_REMOVE_SUCCESS]: (lists, { userId, friendId }) => removeId(lists, userId, Number(friendId)),
    }),
  }),
);

/**
 * Keys are strings on merge and on delete alike, since an Immutable Map tells 5 from '5'. A later
 * page adds to the earlier ones and replaces a request that has the same id.
 */
const byId = slice(Map<string, FriendshipRecord>(), {
  [ActionTypes.FRIEND_REQUESTS_FETCH_SUCCESS]: (requests, { friendRequests: page }) =>
    requests.merge(page.map((request): [string, FriendshipRecord] => [String(request.id), request])),
  [ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS]: (requests, { friendRequestId }) =>
    requests.delete(String(friendRequestId)),
});

export const friendRequests = combine({
  byId,
  ...listsOf(['requests'], 'FRIEND_REQUESTS_FETCH', {
    changeIds: () => ({
      [ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS]: (ids, { friendRequestId }) =>
        ids.filter((id) => !isSameId(id, friendRequestId)),
    }),
  }),
  create: requestOf('FRIEND_REQUEST_CREATE'),
  remove: requestOf('FRIEND_REMOVE'),
  modify: modifyStateOf('FRIEND_REQUEST_MODIFY'),
});
