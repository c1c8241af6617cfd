/*
 * Shows a group's members with a search and with role buttons beside them. The groupId that
 * useGroupTab gives picks the group's record out of the store, and its is_admin is part of each
 * button's condition.
 */
import { useCallback } from 'react';
import type { MemberRowModel } from '@/members/directory/components/MemberRow';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getGroup } from '../../cache/selectors';
import { useGroupTab, type GroupTabInputs } from '../../useGroupTab';
import { groupMemberManageActionButtons } from '../actionButtons';
import { GroupMembersList } from '../components/GroupMembersList';

/** The member list in which an organizer gives and takes roles. Their own row has none of that. */
export default function GroupManageMembersScreen(props: GroupTabInputs) {
  const tab = useGroupTab(props, 'group:filterMembers', 'common:back');
  const { groupId } = tab;
  const group = useAppSelector((state) => getGroup(state, groupId));
  // Stays the same function until the group changes, so that rows needn't be drawn again for it.
  const actionsOf = useCallback(
    (member: MemberRowModel) =>
      member.someonelse ? groupMemberManageActionButtons({ groupId, group, member }) : undefined,
    [groupId, group],
  );
  return <GroupMembersList {...tab} showSearch actionsOf={actionsOf} />;
}
