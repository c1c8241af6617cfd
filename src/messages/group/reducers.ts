/*
 * Holds the chosen recipients in the store, as ordered maps of members within a map of groups.
 */
import { Map, OrderedMap } from 'immutable';
import type { GroupMember } from '@/api/records';
import { ActionTypes as Types } from '@/store/actionTypes';
import { combine, slice } from '@/store/slice';

const nobody = OrderedMap<string, GroupMember>();

/** For each group, the members who are chosen to get a message. */
const membersToMessage = slice(Map<string, typeof nobody>(), {
  // Starts from an empty map, so earlier choices are gone.
  [Types.GROUP_MESSAGE_SELECT_ALL_USERS]: (groups, { groupId, users }) =>
    groups.set(String(groupId), OrderedMap(users.map((user) => [String(user.id), user]))),
  [Types.GROUP_MESSAGE_TOGGLE_SELECTED_USER]: (groups, { groupId, user }) =>
    groups.update(String(groupId), nobody, (chosen) => {
      // Keys are strings throughout, so 7 and “7” are the same member.
      const id = String(user.id);
      return chosen.has(id) ? chosen.delete(id) : chosen.set(id, user);
    }),
  // The group keeps its entry, with nobody in it.
  [Types.GROUP_MESSAGE_UNSELECT_ALL_USERS]: (groups, { groupId }) => groups.set(String(groupId), nobody),
});

export const groupMessages = combine({ membersToMessage });
