/*
 * Defines the actions of three lists of posts: a member's, a group's and the scheduled ones.
 * `listFamily` makes the requested, loading, success and fail creators from one action prefix, and
 * the epics and reducers of these lists use the same prefixes. The objects below give those
 * creators the names that screens use, and add actions for filters and for leaving a screen.
 */
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { asActivities, asFeedPage } from '../actions';
import { keptPagesField } from '../feed/keptPages';

export const profileList = listFamily('PROFILE_ACTIVITIES_FETCH', asActivities, {
  parent: 'userId',
  extra: keptPagesField,
});
export const groupList = listFamily('GROUP_ACTIVITIES_FETCH', asFeedPage, { parent: 'groupId', extra: keptPagesField });
/**
 * Has no `parent`, unlike the two above: the group is just an extra field of the request, not a
 * key that lists are kept under.
 */
export const scheduleList = listFamily('SCHEDULE_ACTIVITIES_FETCH', asActivities, {
  extra: (groupId?: Id) => ({ groupId }),
});

export const profileActivitiesActions = {
  changeFilter: (filter: string) => makeAction(ActionTypes.CHANGE_PROFILE_ACTIVITIES_FILTER, { filter }),
  changeSubFilter: (subfilter: unknown) => makeAction(ActionTypes.CHANGE_PROFILE_ACTIVITIES_SUBFILTER, { subfilter }),
  profileActivitiesRequested: profileList.requested,
  profileActivitiesLoading: profileList.loading,
  profileActivitiesSuccess: profileList.success,
  profileActivitiesFail: profileList.fail,
};

export const groupActivitiesActions = {
  changeFilter: (filter: string) => makeAction(ActionTypes.CHANGE_GROUP_ACTIVITIES_FILTER, { filter }),
  changeSubFilter: (subfilter: unknown) => makeAction(ActionTypes.CHANGE_GROUP_ACTIVITIES_SUBFILTER, { subfilter }),
  groupActivitiesRequested: groupList.requested,
  groupActivitiesLoading: groupList.loading,
  groupActivitiesSuccess: groupList.success,
  groupActivitiesFail: groupList.fail,
};

export const scheduleActivitiesActions = {
  // The shared creator takes its arguments by position. The two undefined values hold places that
  // scheduled posts don't use, so that `groupId` lands last and reaches `extra`.
  scheduleActivitiesRequested: (filter: string, refresh = false, groupId?: Id) =>
    scheduleList.requested(filter, undefined, refresh, undefined, groupId),
  scheduleActivitiesLoading: scheduleList.loading,
  scheduleActivitiesSuccess: scheduleList.success,
  scheduleActivitiesFail: scheduleList.fail,
  // Stops a running load and empties the list, in the epic and the reducer of scheduled posts.
  scheduleActivitiesBlur: () => makeAction(ActionTypes.SCHEDULE_ACTIVITIES_BLUR),
};

/**
 * Adds the fields of these creators to the shared action type, so a creator added to one of the
 * three objects is covered without a change here.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof profileActivitiesActions | typeof groupActivitiesActions | typeof scheduleActivitiesActions
  > {}
}
