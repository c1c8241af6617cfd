/*
 * Builds the buttons of a member's row: a check box that picks the member, or the role changes
 * open to an organizer. For the latter, a table pairs each role action with an icon and a
 * condition on the member, and pressing a button sends that action's name with the ids of group
 * and member.
 */
import type { Id } from '@/lib/id';
import { filterActions, oneOf } from '@/ui/actionSheet/actions';
import type { GlyphName } from '@/ui/icons';
import { inviteActions, type Invitee } from '../invites/actions';
import { manageActions, type RoleAction } from '../manage/actions';

/** While members are picked for an invitation, a row has a check box in place of buttons. */
export const groupMemberActionButtons = ({ groupId }: { groupId: Id }) => ({
  checkbox: { doFunction: (member: Invitee) => inviteActions.groupSelectUser(groupId, member) },
});

interface Managed {
  id: Id;
  someonelse?: boolean;
  isAdmin?: boolean;
  isMod?: boolean;
  isBanned?: boolean;
}

/**
 * An unset flag counts as false. An ordinary other member meets the conditions of ban,
 * promote_admin, promote_mod and remove, a banned one those of unban and remove. Since
 * demote_member doesn't test someonelse, the caller must leave out the user's own row.
 */
const roleButtons: [RoleAction, GlyphName, isOffered: (member: Managed) => unknown][] = [
  ['ban', 'cancel', ({ someonelse, isAdmin, isBanned }) => someonelse && !isAdmin && !isBanned],
  ['unban', 'cancel', ({ someonelse, isBanned }) => someonelse && isBanned],
  ['promote_admin', 'crown', ({ someonelse, isAdmin, isBanned }) => someonelse && !isAdmin && !isBanned],
  [
    'promote_mod',
    'bullhorn',
    ({ someonelse, isAdmin, isMod, isBanned }) => someonelse && !isAdmin && !isMod && !isBanned,
  ],
  ['demote_member', 'cancel', ({ isAdmin, isMod, isBanned }) => (isAdmin || isMod) && !isBanned],
  ['remove', 'times', ({ someonelse, isAdmin }) => someonelse && !isAdmin],
];

interface Inputs {
  groupId: Id;
  group?: { is_admin?: boolean };
  member: Managed;
}

/** What an organizer can do to another member of the group. */
export const groupMemberManageActionButtons = ({ groupId, group, member }: Inputs) =>
  filterActions(
    roleButtons.map(([action, fontIconName, isOffered]) =>
      oneOf<Managed>([
        (one) => group?.is_admin && isOffered(one),
        {
          label: `group:${action}`,
          icon: { fontIconName, weight: action === 'remove' ? 100 : 400 },
          doFunction: () => manageActions.groupPromote(groupId, member.id, action),
        },
      ]),
    ),
    member,
  );
