/*
 * Keeps the members of each group for four filters, in immutable maps from the group's id, as a
 * string, to a list of records. Loaded pages replace or extend a list, while removals, sent
 * invitations and changes of a member edit the lists already held. Each filter has two such maps
 * beside its loading state, one of which ignores the results of searches.
 */
import { List, Map } from 'immutable';
import type { GroupMember } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { changedMemberId, memberChangeTypes, updateMemberFromAction } from '@/members/users/updateMember';
import { ActionTypes } from '@/store/actionTypes';
import { createNestedListReducers, defaultResetActions } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { withResetStateOnActionsProvided } from '@/store/slices/reset';

type Lists = Map<string, List<GroupMember>>;

/**
 * Gives back the same map when the group has no list or none of the ids is in it, so that nothing
 * that depends on it has to be worked out again.
 */
const without = (lists: Lists, groupId: Id, ids: Id[]) => {
  const members = lists.get(String(groupId));
  const isGone = (member: GroupMember) => ids.some((id) => isSameId(id, member.id));
  return members?.some(isGone) ? lists.set(String(groupId), members.filterNot(isGone)) : lists;
};

/** After removals a page is read again, and repeats some. */
const appendMembers = (members: List<GroupMember>, page: GroupMember[]) =>
  members.concat(page.filter(({ id }) => !members.some((member) => isSameId(member.id, id))));

/** Whole records, since a member's role and joining date differ from group to group. */
const membersOf = (filter: string, isTaken = (_page: { searchTerm?: string }) => true) =>
  slice<Lists>(Map(), {
    // A refresh replaces the list. Otherwise ids already held are skipped: members 1, 2, 3 and a
    // page of 3, 4 give 1, 2, 3, 4.
    [ActionTypes.GROUP_MEMBERS_FETCH_SUCCESS]: (lists, action) =>
      action.filter === filter && isTaken(action)
        ? lists.update(String(action.groupId), List(), (members) =>
            action.refresh ? List(action.response) : appendMembers(members, action.response),
          )
        : lists,
    // Here action is the name of the role change, not the dispatched action.
    [ActionTypes.PROMOTING_SUCCESS]: (lists, { action, groupId, memberId }) =>
      action === 'remove' ? without(lists, groupId, [memberId]) : lists,
    // Whoever has just been invited leaves the two lists to pick from; the other two filters keep
    // their members.
    [ActionTypes.GROUP_INVITE_CREATE_SUCCESS]: (lists, { groupId, data }) =>
      filter === 'invite' || filter === 'inviteFriends'
        ? without(
            lists,
            groupId,
            data.map(({ user_id }) => user_id),
          )
        : lists,
    ...on(memberChangeTypes, (lists: Lists, action) =>
      lists.reduce((all, members, groupId) => {
        // One member can be in several groups, so each group's list is searched, and a list
        // without them stays as it is.
        const at = members.findIndex(({ id }) => isSameId(id, changedMemberId(action)));
        return at < 0 ? all : all.set(groupId, members.set(at, updateMemberFromAction(members.get(at)!, action)));
      }, lists),
    ),
  });

const listOf = (filter: string) =>
  combine({
    members: membersOf(filter),
    /** For the faces on a group's screen, which a search in its member list must not change. */
    unsearched: membersOf(filter, ({ searchTerm }) => !searchTerm),
    ...createNestedListReducers(
      filter,
      ({ groupId }) => groupId,
      [ActionTypes.GROUP_MEMBERS_FETCH_REQUESTED],
      [ActionTypes.GROUP_MEMBERS_FETCH_LOADING],
      [ActionTypes.GROUP_MEMBERS_FETCH_SUCCESS],
      [ActionTypes.GROUP_MEMBERS_FETCH_FAIL],
      [ActionTypes.GROUP_INVITE_MODIFY_SUCCESS],
    ),
  });

export const groupMembers = withResetStateOnActionsProvided(
  defaultResetActions,
  combine({
    all: listOf('all'),
    invite: listOf('invite'),
    inviteFriends: listOf('inviteFriends'),
    invitePending: listOf('invitePending'),
  }),
);
