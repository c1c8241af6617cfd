/*
 * Runs the requests behind a member's connections: loading friends and waiting requests page by
 * page, and creating, answering or ending a tie. Each takes its input from the requested action
 * and answers with the matching loading, success or failure action. The list of requests also
 * loads the records of senders whose cached copy is missing or out of date.
 */
import type { FriendshipRecord } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { createListEpic, createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { withoutDeleted } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getCachedUser, getCurrentUserId } from '../users/selectors';
import { withMembers } from '../users/withMembers';
import { friendRequestsList, friendsActions as actions, friendsList } from './actions';
import { verbOf } from './modify';

const loadFriendsToList = createListEpic({
  ...friendsList.rules,
  slice: 'profileFriends',
  // The order matters: `subfilters` can replace what stands above it but not the scope. With {
  // search_terms: 'ann' } the empty search gives way to 'ann', while a scope given there is still
  // overwritten by 'personal'.
  params: ({ userId, subfilters }, page) => ({
    per_page: 15,
    page,
    search_terms: '',
    user_id: userId,
    ...subfilters,
    scope: 'personal',
  }),
  send: (api, query) => api.fetchMembersFull(query),
});

/** A row's buttons follow the sender's record, so one that doesn't know of the request is loaded anew. */
const isSenderKnown = ({ initiator_id, is_confirmed }: FriendshipRecord, state: RootState) => {
  const sender = getCachedUser(state, initiator_id);
  // A confirmed request needs only a cached sender. An open one also needs the status
  // 'awaiting_response': a sender cached as 'not_friends' is loaded again, or the row would offer
  // to add them and not to accept.
  return sender && (is_confirmed || sender.friendship_status === 'awaiting_response');
};

const loadFriendRequests = createListEpic({
  ...friendRequestsList.rules,
  slice: 'friendRequests',
  // The actions name the member, but there is only this one list.
  parentOf: undefined,
  // The member is the receiving side here, so this asks for unconfirmed requests sent to them, not
  // by them.
  params: ({ userId }, page) => ({ per_page: 10, page, friend_id: userId, is_confirmed: 0 }),
  send: (api, query) => api.fetchFriendRequests(query),
  withNews: withoutDeleted(({ friendRequests }) => friendRequests.byId),
  alongWith: withMembers((requests: FriendshipRecord[], state) =>
    requests.filter((request) => !isSenderKnown(request, state)).map(({ initiator_id }) => initiator_id),
  ),
});

/**
 * Falls back to 0 when there is no current user, so that the api and the creators still get an id.
 */
const ownId = (state: RootState) => getCurrentUserId(state) ?? 0;

const friendRequestCreate = createRequestEpic({
  ofType: ActionTypes.FRIEND_REQUEST_CREATE_REQUESTED,
  loadingActionBuilder: ({ friendId }) => actions.friendRequestCreateLoading(friendId),
  // The logged-in member is the one who starts the request, and the other member receives it.
  requestPromiseBuilder: ({ friendId }, state, api) =>
    api.friendRequestCreate({ friend_id: friendId, initiator_id: ownId(state) }),
  successActionBuilder: ({ friendId }, request) => actions.friendRequestCreateSuccess(request, friendId),
  errorActionBuilder: (error, _state, { friendId }) =>
    errorToAction(error, (message) => actions.friendRequestCreateFailure(message, friendId)),
});

const friendRequestModify = createRequestEpic({
  ofType: ActionTypes.FRIEND_REQUEST_MODIFY_REQUESTED,
  loadingActionBuilder: ({ friendRequestId, friendId, modifyAction }) =>
    actions.friendRequestModifyLoading(friendRequestId, friendId, modifyAction),
  // The api gets the verb, while the actions go on carrying `modifyAction` itself.
  requestPromiseBuilder: ({ friendRequestId, modifyAction }, _state, api) =>
    api.friendRequestModify(friendRequestId, verbOf(modifyAction)),
  // The answer isn't used: what changed is already known from the requested action.
  successActionBuilder: ({ friendRequestId, friendId, modifyAction }) =>
    actions.friendRequestModifySuccess(friendRequestId, friendId, modifyAction),
  errorActionBuilder: (error, _state, { friendId, modifyAction }) =>
    errorToAction(error, (message) => actions.friendRequestModifyFailure(message, friendId, modifyAction)),
});

const removeFriend = createRequestEpic({
  ofType: ActionTypes.FRIEND_REMOVE_REQUESTED,
  loadingActionBuilder: ({ friendId }, state) => actions.removeFriendLoading(ownId(state), friendId),
  // The api needs just the friend's id, but loading, success and failure also name the logged-in
  // member, read from the state by `ownId`.
  requestPromiseBuilder: ({ friendId }, _state, api) => api.removeFriend({ friend_id: friendId }),
  successActionBuilder: ({ friendId }, _answer, state) => actions.removeFriendSuccess(ownId(state), friendId),
  errorActionBuilder: (error, state, { friendId }) =>
    errorToAction(error, (message) => actions.removeFriendFailure(ownId(state), friendId, message)),
});

export const connectionEffects = {
  loadFriendsToList,
  loadFriendRequests,
  friendRequestCreate,
  friendRequestModify,
  removeFriend,
};
