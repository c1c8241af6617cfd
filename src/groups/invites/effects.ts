/*
 * Runs the requests for group invitations and keeps the picked members as a draft. Three epics
 * answer a requested action with an API call and its loading, success or failure action: one loads
 * a page, one sends invitations, one accepts or cancels. The fourth, keepPicks, emits no action
 * and just copies the picks from the store to the draft.
 */
import { ignoreElements, tap } from 'rxjs/operators';
import type { GroupInvite } from '@/api/records';
import { keepDraft } from '@/content/composer/drafts';
import { verbOf } from '@/members/connections/modify';
import { getCachedUser } from '@/members/users/selectors';
import { withMembers } from '@/members/users/withMembers';
import { ActionTypes } from '@/store/actionTypes';
import { createListEpic, createRequestEpic, ofType, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { withoutDeleted } from '@/store/lists';
import { groupInviteKeyFromAction, inviteActions } from './actions';
import { getUsersToInvite, picksFor } from './selectors';

/**
 * Along with a page it asks for those invited members that the user cache lacks, because the rows
 * of pending invitations read them from that cache and stay blank without them.
 */
const loadGroupInvites = createListEpic({
  request: ActionTypes.GROUP_INVITES_FETCH_REQUESTED,
  slice: 'groupInvites',
  parentOf: groupInviteKeyFromAction,
  // Whichever id is null goes out as 0, and an empty search term is left undefined.
  params: ({ groupId, userId, searchTerm }, page) => ({
    per_page: 10,
    page,
    group_id: groupId ?? 0,
    user_id: userId ?? 0,
    search: searchTerm || undefined,
    _embed: true,
  }),
  send: (api, params) => api.fetchGroupInvitesFull(params),
  withNews: withoutDeleted(({ groupInvites }) => groupInvites.byId),
  alongWith: withMembers((invites: GroupInvite[], state) =>
    invites.map(({ user_id }) => user_id).filter((id) => !getCachedUser(state, id)),
  ),
  loading: ({ filter, groupId, userId, refresh }) =>
    inviteActions.fetchGroupInvitesLoading(filter, groupId, userId, refresh),
  // The empty array is the members argument; alongWith above deals with the members instead.
  success: ({ items, page, isLastPage, count }, { filter, groupId, userId, refresh, searchTerm }) =>
    inviteActions.fetchGroupInvitesSuccess(
      filter,
      items,
      [],
      page,
      isLastPage,
      groupId,
      userId,
      refresh,
      count,
      searchTerm,
    ),
  failure: (error, { filter, groupId, userId }) =>
    inviteActions.fetchGroupInvitesFailure(filter, error, groupId, userId),
});

const groupInviteCreate = createRequestEpic({
  ofType: ActionTypes.GROUP_INVITE_CREATE_REQUESTED,
  loadingActionBuilder: ({ groupId }) => inviteActions.groupInviteCreateLoading(groupId),
  // The whole list of ids goes out as user_id, so one request invites everybody who was picked.
  requestPromiseBuilder: ({ groupId, message, memberIds }, _state, api) =>
    api.groupInviteCreate({ group_id: groupId, message, user_id: memberIds }),
  successActionBuilder: ({ groupId }, invites) => inviteActions.groupInviteCreateSuccess(invites, groupId),
  errorActionBuilder: (error, _state, { groupId }) =>
    errorToAction(error, (text) => inviteActions.groupInviteCreateFailure(text, groupId)),
});

const groupInviteModify = createRequestEpic({
  ofType: ActionTypes.GROUP_INVITE_MODIFY_REQUESTED,
  loadingActionBuilder: ({ modifyAction, parentId, groupInviteId }) =>
    inviteActions.groupInviteModifyLoading(modifyAction, parentId, groupInviteId),
  // The API needs just the invitation's id and a verb. parentId is carried for the actions alone.
  requestPromiseBuilder: ({ modifyAction, groupInviteId }, _state, api) =>
    api.groupInviteModify(groupInviteId, verbOf(modifyAction)),
  // The response isn't used: the ids of the request tell the reducers which invitation to drop.
  successActionBuilder: ({ modifyAction, parentId, groupInviteId }) =>
    inviteActions.groupInviteModifySuccess(parentId, groupInviteId, modifyAction),
  errorActionBuilder: (error, _state, { modifyAction, parentId, groupInviteId }) =>
    errorToAction(error, (text) => inviteActions.groupInviteModifyFailure(text, modifyAction, parentId, groupInviteId)),
});

/** Whom a member has picked lasts as long as their message does. */
const keepPicks: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType('TOGGLE_SELECTED_USER', ActionTypes.GROUP_INVITE_CREATE_SUCCESS),
    tap(({ groupId }) => {
      // Read from the store, not from the action, so this relies on the reducer having handled the
      // action already. After a successful send the picks are empty by then, and keepDraft gets
      // undefined. The same happens when the last pick is taken back, while two picks give an
      // array of two in the order of picking.
      const picked = [...getUsersToInvite(getState(), groupId).values()];
      keepDraft(getState(), picksFor(groupId), picked.length > 0 ? picked : undefined);
    }),
    ignoreElements(),
  );

export const inviteEpics = { keepPicks, loadGroupInvites, groupInviteCreate, groupInviteModify };
