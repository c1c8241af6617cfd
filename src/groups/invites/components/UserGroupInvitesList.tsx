/*
 * Lists the group invitations that a member has received, each as a group card with the
 * invitation's own actions. The list requests pages by the member's id, reads them back through
 * getUserGroupInvites, and each row combines the group embedded in the invitation with the
 * invitation's view model.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { GroupStatuses } from '@/activity/constants';
import type { Group, GroupInvite } from '@/api/records';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { listScreen } from '@/ui/lists';
import { groupInviteActionButtons } from '../../actionButtons';
import { GroupCard } from '../../directory/components/GroupCard';
import emptyInvites from '../../images/empty-invites.png';
import { openGroup } from '../../openScreens';
import { useGroupViewModel } from '../../useGroupViewModel';
import { inviteActions } from '../actions';
import { getUserGroupInvites } from '../selectors';
import { groupInviteToViewModel } from '../viewModel';

/**
 * A hidden group opens only for its admins and members; for others a press on its card does
 * nothing.
 */
const mayOpen = ({ status, is_admin, is_member }: Group) => status !== GroupStatuses.hidden || is_admin || is_member;

const Row = memo(({ item: groupInvite, index }: { item: GroupInvite; index: number }) => {
  const navigation = useNavigation();
  const config = useAppSelector((state) => state.config);
  // An invitation that arrives without its embedded group draws no row. The hooks stay above that
  // return, since they must run in the same order on each render.
  const record = groupInvite._embedded?.group?.[0];
  const group = useGroupViewModel(record);
  if (!record || !group) return null;
  const onClick = () => mayOpen(record) && openGroup(navigation, record);
  // The order matters: the invitation's fields replace the group's where names coincide, and
  // onClick replaces both.
  const item = { ...group, ...groupInviteToViewModel({ config })(groupInvite), onClick };
  return <GroupCard isInvite {...{ item, index }} actions={groupInviteActionButtons({ groupInvite })} />;
});

const List = listScreen<GroupInvite, { profileUser: { id: Id } }>({
  slice: 'groupInvites',
  parentId: ({ profileUser }) => profileUser.id,
  data: getUserGroupInvites,
  // The list's parent id arrives as userId and the group is null. The search term isn't passed on.
  request: (filter, _subFilters, refresh, _searchTerm, userId: Id) =>
    inviteActions.fetchGroupInvites(filter, null, userId, refresh),
  Row,
  empty: { title: 'empty:groupInvites', icon: emptyInvites },
});

/** The invitations that a member has received. */
export const UserGroupInvitesList = ({ profileUser }: { profileUser: { id: Id } }) => (
  <List filter="pendingGroups" profileUser={profileUser} isProfileList disableNav headerHeight={0} />
);
