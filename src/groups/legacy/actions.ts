/*
 * Builds the actions for paging through the older list of groups and for joining or leaving a
 * group. The two membership families are defined once and spread into the creators, so their types
 * and creators stay in step.
 */
import type { Group } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { creatorsOf, itemFamily } from '@/store/families';

interface Paging {
  page: number;
  per_page: number;
}

const groupFamily = itemFamily<Group, 'group'>('group');

/**
 * Joining spells out its types because its failure type ends in FAIL, while leaving gets by with a
 * prefix and fails with GROUP_LEAVE_FAILURE.
 */
export const memberships = {
  joinGroup: groupFamily({
    request: ActionTypes.GROUP_JOIN_REQUESTED,
    loading: ActionTypes.GROUP_JOIN_IN_PROGRESS,
    success: ActionTypes.GROUP_JOIN_SUCCESS,
    failure: ActionTypes.GROUP_JOIN_FAIL,
  }),
  leaveGroup: groupFamily('GROUP_LEAVE'),
};

/** The actions of the older list of groups. No screen uses it, but custom code may. */
export const legacyActions = {
  groupsRequested: (requiredPage: number, refresh = false) =>
    makeAction(ActionTypes.GROUPS_REQUESTED, { requiredPage, refresh }),
  groupsLoading: (param: Paging, refresh = false) => makeAction(ActionTypes.GROUPS_LOADING, { param, refresh }),
  groupsLoadingSuccess: (param: Paging, groups: Group[], refresh = false) =>
    makeAction(ActionTypes.GROUPS_LOADING_SUCCESS, { param, groups, refresh }),
  groupsLoadingFailure: (param: Paging, errorCode = 'default') =>
    makeAction(ActionTypes.GROUPS_LOADING_FAILURE, { param, errorCode }),
  ...creatorsOf(memberships),
  groupsExit: () => makeAction(ActionTypes.GROUPS_EXIT),
};

/**
 * Merges these creators' fields into the store's action types.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof legacyActions> {}
}
