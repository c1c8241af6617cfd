/*
 * Keeps the ids of the posts in the member, group and schedule lists. The first two hold a set of
 * ids per filter and per member or group, the schedule a single level, and the list helpers handle
 * loading while the handlers here take ids out. Deleting a post removes it from all three.
 */
import { ActionTypes } from '@/store/actionTypes';
import { listsOf, nestedListsOf, type NestedListState } from '@/store/lists';
import { combine, on, type Handlers } from '@/store/slice';
import { ActivityStatus, filters, RawActivities } from '../constants';
import { createChangingList, feedResets, without } from '../feed/reducers';
import { profileFilters } from './filters';

type IdLists = NestedListState['ids'];

/**
 * Shared by the two nested slices, which differ in the blur action that empties them.
 */
const listsEmptiedBy = (blur: string) => ({
  resetOn: feedResets,
  changeIds: (): Handlers<IdLists> => ({
    ...on([blur], (lists: IdLists) => lists.clear()),
    // The deleted post may stand under several members or groups, so its id is taken out of each
    // list. An answer that doesn't confirm the deletion changes nothing.
    [ActionTypes.ACTIVITY_DELETE_SUCCESS]: (lists, { id, response }) =>
      response.deleted ? lists.map((ids) => without(ids, id)) : lists,
  }),
});

export const profileActivities = combine({
  changingList: createChangingList(ActionTypes.PROFILE_ACTIVITIES_BLUR),
  // Custom code may add filters; the slice's type names the first of the app's own.
  ...nestedListsOf(
    profileFilters as 'just-me'[],
    'PROFILE_ACTIVITIES_FETCH',
    'userId',
    listsEmptiedBy(ActionTypes.PROFILE_ACTIVITIES_BLUR),
  ),
});

export const groupActivities = combine({
  changingList: createChangingList(),
  ...nestedListsOf(filters, 'GROUP_ACTIVITIES_FETCH', 'groupId', listsEmptiedBy(ActionTypes.GROUP_ACTIVITIES_BLUR)),
});

export const scheduleActivities = combine(
  listsOf([RawActivities.scheduled], 'SCHEDULE_ACTIVITIES_FETCH', {
    resetOn: [ActionTypes.SCHEDULE_ACTIVITIES_BLUR],
    changeIds: () => ({
      // A post whose update comes back with another status, for instance because it is no longer
      // to wait, leaves this list at once without a reload.
      [ActionTypes.ACTIVITY_UPDATE_SUCCESS]: (ids, { data }) =>
        data.activity_status === ActivityStatus.scheduled ? ids : without(ids, data.id),
      [ActionTypes.ACTIVITY_DELETE_SUCCESS]: (ids, { id, response }) => (response.deleted ? without(ids, id) : ids),
      [ActionTypes.SCHEDULE_ACTIVITIES_BLUR]: (ids) => ids.clear(),
    }),
  }),
);
