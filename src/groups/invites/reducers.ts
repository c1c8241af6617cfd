/*
 * Keeps the state of group invitations. The records are stored once, in byId, and the two filters
 * hold lists of ids for each group or member, so an answered invitation has to leave both places.
 * Picks are stored per group and last until sending succeeds.
 */
import { List, Map, OrderedMap } from 'immutable';
import type { GroupInvite } from '@/api/records';
import type { Id } from '@/lib/id';
import { modifyStateOf } from '@/members/connections/modify';
import { ActionTypes } from '@/store/actionTypes';
import { appendIds, createNestedListReducers, removeUpdater, requestOf } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { groupInviteKeyFromAction, type Invitee, type InviteFilter } from './actions';

type Invites = Map<string, GroupInvite>;

const byId = slice<Invites>(Map(), {
  ...on(
    [ActionTypes.GROUP_INVITES_FETCH_SUCCESS, ActionTypes.GROUP_INVITE_CREATE_SUCCESS],
    (invites: Invites, { data }) =>
      invites.merge(data.map((invite): [string, GroupInvite] => [String(invite.id), invite])),
  ),
  // Keys are strings here, as in the merge above; a number would find nothing to delete.
  [ActionTypes.GROUP_INVITE_MODIFY_SUCCESS]: (invites, { groupInviteId }) => invites.delete(String(groupInviteId)),
});

type IdLists = Map<string, List<Id>>;

/**
 * With 1 and 2 stored, a refresh hands appendIds an empty list, so the new page replaces them;
 * otherwise it gets both and adds to them.
 */
const append = (lists: IdLists, key: Id, invites: GroupInvite[], isRefresh = false) =>
  lists.update(String(key), List(), (ids) =>
    appendIds(
      isRefresh ? ids.clear() : ids,
      invites.map(({ id }) => id),
    ),
  );

const listOf = (filter: InviteFilter) =>
  combine({
    ids: slice<IdLists>(Map(), {
      [ActionTypes.GROUP_INVITES_FETCH_SUCCESS]: (lists, action) =>
        action.filter === filter ? append(lists, groupInviteKeyFromAction(action), action.data, action.refresh) : lists,
      // New invitations join the sending group's list only; the action has no userId that could
      // name a receiver's list.
      [ActionTypes.GROUP_INVITE_CREATE_SUCCESS]: (lists, { groupId, data }) =>
        filter === 'pendingUsers' ? append(lists, groupId, data) : lists,
      // Searches the lists of both filters, whatever the parent. The lists hold ids as numbers,
      // unlike the keys of byId, hence the conversion.
      [ActionTypes.GROUP_INVITE_MODIFY_SUCCESS]: (lists, { groupInviteId }) =>
        lists.map(removeUpdater(Number(groupInviteId))),
    }),
    ...createNestedListReducers(
      filter,
      groupInviteKeyFromAction,
      [ActionTypes.GROUP_INVITES_FETCH_REQUESTED],
      [ActionTypes.GROUP_INVITES_FETCH_LOADING],
      [ActionTypes.GROUP_INVITES_FETCH_SUCCESS],
      [ActionTypes.GROUP_INVITES_FETCH_FAILURE],
      [],
    ),
  });

/** For each group, the members who are picked to be invited, in the order of picking. */
const usersToInvite = slice(Map<string, OrderedMap<string, Invitee>>(), {
  // A member who is unpicked and picked again moves to the end of the order.
  TOGGLE_SELECTED_USER: (groups, { groupId, user }) =>
    groups.update(String(groupId), OrderedMap(), (picked) =>
      picked.has(String(user.id)) ? picked.delete(String(user.id)) : picked.set(String(user.id), user),
    ),
  // Empties the picks of this group alone; those for other groups stay.
  [ActionTypes.GROUP_INVITE_CREATE_SUCCESS]: (groups, { groupId }) => groups.set(String(groupId), OrderedMap()),
});

export const groupInvites = combine({
  byId,
  pendingUsers: listOf('pendingUsers'),
  pendingGroups: listOf('pendingGroups'),
  create: requestOf('GROUP_INVITE_CREATE'),
  modify: modifyStateOf('GROUP_INVITE_MODIFY'),
  usersToInvite,
});
