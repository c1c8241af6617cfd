/*
 * Loads a group's members page by page. A request is first compared with the last page read, then
 * goes to loadPage, which makes the query from it and sends it.
 */
import { map } from 'rxjs';
import { isOfType } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createListEpic, type Epic } from '@/store/effects';
import { getNestedLastLoadedPage } from '@/store/lists';
import { groupMembersList } from './actions';

const loadPage = createListEpic({
  ...groupMembersList.rules,
  slice: 'groupMembers',
  // The order counts: additionalRequestParams override the defaults above them, and an exclude of
  // 'me' then becomes the user's own id. For invitations type and scope win over both, with scope
  // 'invite-friends' for the filter 'inviteFriends' and 'invite' for others.
  params: ({ filter, searchTerm, invitingToGroup, additionalRequestParams }, page, { user }) => ({
    per_page: 15,
    status: 'group_role',
    exclude_admins: 0,
    page,
    search: searchTerm || undefined,
    ...additionalRequestParams,
    ...(additionalRequestParams?.exclude === 'me' && { exclude: user.userObject?.id }),
    ...(invitingToGroup && { type: 'alphabetical', scope: filter === 'inviteFriends' ? 'invite-friends' : 'invite' }),
  }),
  send: (api, params, { groupId }) => api.fetchGroupMembersFull(groupId, params),
});

/** A list's first page always counts as a refresh, so that it replaces the members kept from before. */
export const loadGroupMembersToList: Epic = (action$, store, io) =>
  loadPage(
    action$.pipe(
      map((action) =>
        isOfType(action, ActionTypes.GROUP_MEMBERS_FETCH_REQUESTED) &&
        getNestedLastLoadedPage(store.getState(), 'groupMembers', action.groupId)(action.filter) === 0
          ? { ...action, refresh: true }
          : action,
      ),
    ),
    store,
    io,
  );
