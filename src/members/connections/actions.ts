/*
 * Defines the actions for a member's connections: two paged lists, one of friends and one of
 * waiting requests, and the single requests that create, answer or end a tie. Each single request
 * has a matching loading, success and failure action, and these carry the other member's id so
 * that a reducer can tell whose state changes. The field types for the store are derived from the
 * creators at the end.
 */
import type { FriendshipRecord, MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { membersSchema, normalized } from '@/store/records/schemas';
import type { ModifyAction } from './modify';

export const filters = ['friends', 'requests'] as const;

/** The connections of one member. */
export const friendsList = listFamily('FRIENDS_FETCH', normalized(membersSchema), { parent: 'userId' });
/**
 * The four creators of the friends list under names of their own, for code that doesn't need the
 * whole family.
 */
export const {
  requested: friendsRequested,
  loading: friendsLoading,
  success: friendsSuccess,
  fail: friendsFail,
} = friendsList;

/**
 * Brings a bare array of requests into the shape of a page. The ids are those of the requests, not
 * of their senders: requests 7 and 9 give [7, 9]. `members` is empty because the answer holds no
 * member records; the effect asks for the senders separately.
 */
const asPage = (friendRequests: FriendshipRecord[]) => ({
  friendRequests,
  ids: friendRequests.map(({ id }) => id),
  members: [] as MemberRecord[],
});

/** The requests that wait for the answer of the member who is logged in. */
export const friendRequestsList = listFamily('FRIEND_REQUESTS_FETCH', asPage, { parent: 'userId' });
/**
 * Spares callers the positions that requests don't use. The member's id comes last there, so
 * leaving out one undefined would shift it.
 */
export const fetchFriendRequests = (filter: string, userId: Id, refresh?: boolean) =>
  friendRequestsList.requested(filter, undefined, refresh, undefined, userId);

/**
 * Requested, loading and success share these three fields, so the effect can pass them on
 * unchanged. Failure is written out apart, as it takes an error and no request id.
 */
const modifying =
  <Type extends string>(type: Type) =>
  (friendRequestId: Id, friendId: Id, modifyAction: ModifyAction) =>
    makeAction(type, { friendRequestId, friendId, modifyAction });

export const friendsActions = {
  friendRequestCreate: (friendId: Id) => makeAction(ActionTypes.FRIEND_REQUEST_CREATE_REQUESTED, { friendId }),
  friendRequestCreateLoading: (friendId: Id) => makeAction(ActionTypes.FRIEND_REQUEST_CREATE_LOADING, { friendId }),
  // The answer may be partial, so `friendId` is passed separately and not read from it.
  friendRequestCreateSuccess: (friendRequest: Partial<FriendshipRecord>, friendId: Id) =>
    makeAction(ActionTypes.FRIEND_REQUEST_CREATE_SUCCESS, { friendRequest, friendId }),
  friendRequestCreateFailure: (error: string, friendId: Id) =>
    makeAction(ActionTypes.FRIEND_REQUEST_CREATE_FAILURE, { error, friendId }),

  friendRequestModify: modifying(ActionTypes.FRIEND_REQUEST_MODIFY_REQUESTED),
  friendRequestModifyLoading: modifying(ActionTypes.FRIEND_REQUEST_MODIFY_LOADING),
  friendRequestModifySuccess: modifying(ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS),
  friendRequestModifyFailure: (error: string, friendId: Id, modifyAction: ModifyAction) =>
    makeAction(ActionTypes.FRIEND_REQUEST_MODIFY_FAILURE, { error, friendId, modifyAction }),

  // In these, `userId` is the member who is logged in.
  removeFriend: (friendId: Id) => makeAction(ActionTypes.FRIEND_REMOVE_REQUESTED, { friendId }),
  removeFriendLoading: (userId: Id, friendId: Id) =>
    makeAction(ActionTypes.FRIEND_REMOVE_LOADING, { userId, friendId }),
  removeFriendSuccess: (userId: Id, friendId: Id) =>
    makeAction(ActionTypes.FRIEND_REMOVE_SUCCESS, { userId, friendId }),
  // Here the error comes last, while the other failures in this object take it first.
  removeFriendFailure: (userId: Id, friendId: Id, error: string) =>
    makeAction(ActionTypes.FRIEND_REMOVE_FAILURE, { userId, friendId, error }),
};

/**
 * A list or creator group added to this file must be named here too, or its fields stay unknown to
 * the store's types.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof friendsList | typeof friendRequestsList | typeof friendsActions> {}
}
