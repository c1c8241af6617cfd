/*
 * Keeps the groups that a member belongs to or is invited to, in a paged list for each member and
 * filter. The request action starts loadProfileGroups, and its success brings the groups in
 * normalized form. The lists hold ids, for which getGroups looks up the records in the shared map
 * of groups.
 */
import { createSelector } from 'reselect';
import { ActionTypes } from '@/store/actionTypes';
import { createListEpic } from '@/store/effects';
import { listFamily } from '@/store/families';
import { entitiesFromCache, idsUnder, nestedListsOf } from '@/store/lists';
import { groupsSchema, normalized } from '@/store/records/schemas';
import { combine } from '@/store/slice';
import { getGroupsMap } from '../cache/selectors';
import { getGroupsParamFactory, groupPages } from '../queries';

export const filters = ['my-groups', 'invites'] as const;

const profileGroupsList = listFamily('PROFILE_GROUPS_FETCH', normalized(groupsSchema), { parent: 'userId' });

export const {
  requested: profileGroupsRequested,
  loading: profileGroupsLoading,
  success: profileGroupsSuccess,
  fail: profileGroupsFail,
} = profileGroupsList;

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof profileGroupsList> {}
}

/** The groups that each member belongs to. */
export const profileGroups = combine(
  // An accepted invitation adds a group to the list beside it.
  nestedListsOf(filters, 'PROFILE_GROUPS_FETCH', 'userId', { resetOn: [ActionTypes.GROUP_INVITE_MODIFY_SUCCESS] }),
);

export const loadProfileGroups = createListEpic({
  ...profileGroupsList.rules,
  slice: 'profileGroups',
  // As subfilters come last, they can override the values before them, even the page size.
  params: ({ userId, subfilters }, page) =>
    getGroupsParamFactory({}, { per_page: 15, page, search: '', user_id: userId, show_hidden: true, ...subfilters }),
  send: groupPages.send,
});

/**
 * Reads the records from the cache, so a change to a cached group shows without loading the list
 * again.
 */
export const getGroups = createSelector([idsUnder('profileGroups'), getGroupsMap], entitiesFromCache);
