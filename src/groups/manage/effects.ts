/*
 * Turns requests to create, change or delete a group, or to change a member's standing in it, into
 * API calls, and reports their progress as loading, success or failure actions. Saves from the tab
 * 'edit-details' are reported with actions of their own, while the other tabs share the general
 * update actions. A successful creation also sets off a request for the list of active groups.
 */
import { filter, map } from 'rxjs/operators';
import type { CancelableRequest } from '@/api';
import type { Group, GroupMember, SavedGroupSettings } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, ofType, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { groupsActions } from '../directory/actions';
import { manageActions } from './actions';

const groupUpdate = createRequestEpic({
  ofType: ActionTypes.GROUP_UPDATE_REQUESTED,
  loadingActionBuilder: ({ tab }) =>
    tab === 'edit-details' ? manageActions.groupEditDetailsLoading() : manageActions.groupUpdateLoading(),
  // Creation ignores groupId, which is null for a group that doesn't exist yet. For any other tab,
  // the tab tells the API which part of the settings the data belongs to.
  requestPromiseBuilder: ({ tab, data, groupId }, _state, api): CancelableRequest<Group | SavedGroupSettings> =>
    tab === 'create' ? api.createGroup(data) : api.updateGroupsSettings(groupId ?? 0, data, tab),
  successActionBuilder: ({ tab, groupId }, reply) => {
    // An id in the request wins over the reply's. For a creation groupId is null, so a reply with
    // id 12 gives 12; a reply without an id gives 0.
    const id = groupId ?? ('id' in reply ? reply.id : 0);
    return tab === 'edit-details'
      ? manageActions.groupEditDetailsSuccess('data' in reply ? reply.data : undefined, id)
      : manageActions.groupUpdateSuccess(tab, reply, id);
  },
  errorActionBuilder: (error, _state, { tab }) =>
    tab === 'edit-details'
      ? errorToAction(error, manageActions.groupEditDetailsFailure)
      : errorToAction(error, manageActions.groupUpdateFailure),
});

/** The wizard asks for the list at its end, which not everybody reaches. */
const listNewGroup: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.GROUP_UPDATE_SUCCESS),
    filter(({ tab }) => tab === 'create'),
    map(() => groupsActions.groupsRequested('all', { type: 'active' }, true, '')),
  );

const deleteGroup = createRequestEpic({
  ofType: ActionTypes.GROUP_DELETE_REQUESTED,
  loadingActionBuilder: ({ groupId }) => manageActions.groupDeleteLoading(groupId),
  requestPromiseBuilder: ({ groupId, forumDelete }, _state, api) => api.deleteGroup(groupId, forumDelete),
  successActionBuilder: ({ groupId }) => manageActions.groupDeleteSuccess(groupId),
  errorActionBuilder: (error) => errorToAction(error, manageActions.groupDeleteFailure),
});

const promoteMember = createRequestEpic({
  ofType: ActionTypes.PROMOTING_REQUESTED,
  loadingActionBuilder: ({ groupId, memberId }) => manageActions.groupPromoteLoading(groupId, memberId),
  requestPromiseBuilder: (
    { groupId, memberId, action },
    _state,
    api,
    token,
  ): CancelableRequest<Partial<GroupMember> | null | undefined> => {
    // The action is a verb, with a role after an underscore if it needs one: 'promote_mod' would
    // give act 'promote' and role 'mod', while 'remove' leaves role undefined. A second underscore
    // would cut the role short.
    const [act = '', role] = action.split('_');
    return act === 'remove'
      ? api.leaveGroup(token, groupId, memberId)
      : api.updateGroupMember({ groupId, memberId, act, role });
  },
  successActionBuilder: ({ groupId, memberId, action }, member) =>
    manageActions.groupPromoteSuccess(groupId, member, memberId, action),
  errorActionBuilder: (error) => errorToAction(error, manageActions.groupPromoteFailure),
});

export const manageEpics = { groupUpdate, listNewGroup, deleteGroup, promoteMember };
