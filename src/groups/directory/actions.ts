/*
 * Creates the actions of the groups directory: fetching the list, its details and the group types,
 * and joining or leaving a group. A request action starts an epic, which answers with a success or
 * a failure action that the reducers store. The types of the creators are merged into the shared
 * action fields at the end, so a changed payload here changes what reducers may read.
 */
import type { GroupsDetails, GroupType, Membership } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { groupsSchema, normalized } from '@/store/records/schemas';

/**
 * The `socialGroups` reducer and its persistor transform build their lists from these names.
 */
export const filters = ['all', 'personal'] as const;

/**
 * The cache reads `response.entities.groups` from the success action, so the answer has to be
 * normalized here.
 */
export const groupsList = listFamily('GROUPS_FETCH', normalized(groupsSchema));

type JoinAction = 'join_group' | 'leave_group';

export const groupsActions = {
  groupsRequested: groupsList.requested,
  groupsLoading: groupsList.loading,
  groupsSuccess: groupsList.success,
  groupsFail: groupsList.fail,

  groupsDetailsRequest: () => makeAction(ActionTypes.GROUPS_DETAILS_REQUEST),
  groupsDetailsSuccess: (response: GroupsDetails) => makeAction(ActionTypes.GROUPS_DETAILS_SUCCESS, { response }),
  groupsDetailsFail: (errorMessage: string) => makeAction(ActionTypes.GROUPS_DETAILS_FAIL, { errorMessage }),

  groupTypesRequest: () => makeAction(ActionTypes.GROUP_TYPES_REQUEST),
  groupTypesRequestLoading: () => makeAction(ActionTypes.GROUP_TYPES_REQUEST_LOADING),
  groupTypesRequestSuccess: (data: GroupType[]) => makeAction(ActionTypes.GROUP_TYPES_REQUEST_SUCCESS, { data }),
  groupTypesRequestFailure: (error: string) => makeAction(ActionTypes.GROUP_TYPES_REQUEST_FAILURE, { error }),

  groupJoinRequest: (id: Id, action: JoinAction) => makeAction(ActionTypes.SOCIAL_GROUP_JOIN_REQUEST, { id, action }),
  groupsJoinLoading: () => makeAction(ActionTypes.SOCIAL_GROUP_JOIN_LOADING),
  // `action` travels with the answer because reducers treat joining and leaving differently, for
  // instance when counting personal groups.
  groupJoinSuccess: (groupId: Id, forumId: Id | undefined, action: JoinAction, response: Membership) =>
    makeAction(ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS, { groupId, forumId, action, response }),
  // The id tells `joinFailure` which group's button should stop waiting.
  groupJoinFail: (error: string, groupId?: Id) => makeAction(ActionTypes.SOCIAL_GROUP_JOIN_FAILURE, { error, groupId }),

  // Only custom code listens to these.
  changeFilter: (filter: string) => makeAction(ActionTypes.CHANGE_GROUPS_FILTER, { filter }),
  changeSubFilter: (subfilter: string) => makeAction(ActionTypes.CHANGE_GROUPS_SUBFILTER, { subfilter }),
  leaveGroupsPage: () => makeAction(ActionTypes.LEAVE_GROUPS_SCREEN),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof groupsActions> {}
}
