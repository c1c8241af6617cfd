/*
 * Builds the actions for loading one group, its tabs and two sets of settings fields, and for
 * opening its screen. Each load has a request, a loading, a success and a failure action: the
 * effects answer the request with the other three, and the reducers store what they carry.
 */
import type { Group, GroupSetting, GroupTab } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** A whole record, or only the id of a group that is still to be loaded. */
export type GroupOrId = Omit<Group, 'id'> & { id: Id };

export const groupActions = {
  socialGroupRequested: (id: Id) => makeAction(ActionTypes.SOCIAL_GROUP_REQUEST, { id }),
  // Neither this nor the failure names a group, unlike their counterparts for tabs and settings,
  // so a listener can't tell from them which group is meant.
  socialGroupLoading: () => makeAction(ActionTypes.SOCIAL_GROUP_LOADING),
  socialGroupRequestSuccess: (group: Group) => makeAction(ActionTypes.SOCIAL_GROUP_REQUEST_SUCCESS, { group }),
  socialGroupRequestFailure: (errorMessage: string) =>
    makeAction(ActionTypes.SOCIAL_GROUP_REQUEST_FAILURE, { errorMessage }),
  navigateToGroup: (group: GroupOrId) => makeAction(ActionTypes.NAVIGATE_TO_GROUP, { group }),

  socialGroupTabRequest: (groupId: Id) => makeAction(ActionTypes.SOCIAL_GROUP_TAB_REQUEST, { groupId }),
  // The effect sends true; the reducer sets the flag back to false on success or failure.
  socialGroupTabRequestLoading: (loading: boolean, groupId: Id) =>
    makeAction(ActionTypes.SOCIAL_GROUP_TAB_REQUEST_LOADING, { loading, groupId }),
  socialGroupTabRequestSuccess: (response: GroupTab[], groupId: Id) =>
    makeAction(ActionTypes.SOCIAL_GROUP_TAB_REQUEST_SUCCESS, { response, groupId }),
  socialGroupTabRequestFailure: (error: string, groupId: Id) =>
    makeAction(ActionTypes.SOCIAL_GROUP_TAB_REQUEST_FAILURE, { error, groupId }),

  groupSettingsRequest: (groupId: Id) => makeAction(ActionTypes.GROUP_SETTINGS_REQUEST, { groupId }),
  // The effects build this name and the next two from the stem 'groupSettingsRequest' plus
  // 'Loading', 'Success' or 'Failure', so a renamed creator must keep the pattern.
  groupSettingsRequestLoading: (groupId: Id) => makeAction(ActionTypes.GROUP_SETTINGS_REQUEST_LOADING, { groupId }),
  groupSettingsRequestSuccess: (response: GroupSetting[], groupId: Id) =>
    makeAction(ActionTypes.GROUP_SETTINGS_REQUEST_SUCCESS, { response, groupId }),
  groupSettingsRequestFailure: (error: string, groupId: Id) =>
    makeAction(ActionTypes.GROUP_SETTINGS_REQUEST_FAILURE, { error, groupId }),

  groupSingleDetailsRequest: (groupId: Id) => makeAction(ActionTypes.GROUP_SINGLE_DETAILS_REQUEST, { groupId }),
  // Here the stem is 'groupSingleDetails', without 'Request'.
  groupSingleDetailsLoading: (groupId: Id) => makeAction(ActionTypes.GROUP_SINGLE_DETAILS_LOADING, { groupId }),
  groupSingleDetailsSuccess: (response: GroupSetting[], groupId: Id) =>
    makeAction(ActionTypes.GROUP_SINGLE_DETAILS_SUCCESS, { response, groupId }),
  groupSingleDetailsFailure: (error: string, groupId: Id) =>
    makeAction(ActionTypes.GROUP_SINGLE_DETAILS_FAILURE, { error, groupId }),
};

/**
 * Merges the fields of these actions into the store's shared interface. A creator added above is
 * covered at once, with no entry of its own here.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof groupActions> {}
}
