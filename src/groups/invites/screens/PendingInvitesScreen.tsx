/*
 * Shows the invitations a group has sent that are still open, and lets them be withdrawn. The list
 * loads them by group under the filter "pendingUsers"; Row finds the invited member in the user
 * cache and the inviter in the invitation, then hands both to the default row or a custom one.
 * Withdrawing dispatches "cancel", and on success the reducers remove the invitation, so nothing
 * has to be removed here.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { GroupInvite } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { getCachedUser } from '@/members/users/selectors';
import type { ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { memberToViewModel } from '@/store/viewModels';
import { buildGroupInvitesProps } from '@/ui/filters';
import { Avatar } from '@/ui/images';
import { listScreen } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import emptyPendingInvites from '../../images/empty-pending-invites.png';
import { ManageScreen } from '../../manage/components/ManageScreen';
import { inviteActions, type Invitee } from '../actions';
import { InviteeRow, RemoveButton } from '../components/InviteeRow';
import { InviteListFrame } from '../components/InviteListFrame';
import { getGroupInvites } from '../selectors';

interface RowProps {
  item: Invitee & { inviter: Invitee | null };
  groupInvite: GroupInvite;
}

const PendingInviteRow = ({ item, groupInvite: { id, group_id } }: RowProps) => {
  const { t, global } = useLook();
  const { groupInviteModify } = useActions(inviteActions);
  // One flag for all cancellations, so it can't tell which row is meant; pressedId supplies that.
  const isCancelling = useAppSelector(({ groupInvites }) => groupInvites.modify.cancelLoading);
  // By id, since the list reuses its rows for other invitations.
  const [pressedId, setPressedId] = useState<number>();
  // Setting state while rendering makes React render this row again at once. The condition is
  // false the second time, so it doesn't loop. A failed request ends here too: the flag falls and
  // the button returns in place of the spinner.
  if (pressedId !== undefined && !isCancelling) setPressedId(undefined);

  // The request is dispatched before the id is remembered, because a render that finds pressedId
  // set while cancelLoading is still false clears it again and the spinner would be lost.
  const withdraw = () => {
    groupInviteModify('cancel', group_id, id);
    setPressedId(id);
  };
  const inviter = item.inviter && (
    <View style={[global.row, styles.inviter]}>
      <Text style={global.itemMeta}>{t('group:invitedBy')}</Text>
      <Avatar size={20} source={{ uri: item.inviter.avatarUrl ?? '' }} />
      <Text style={global.widgetItemDescFat}>{item.inviter.fullname}</Text>
    </View>
  );
  return (
    <InviteeRow member={item} size={50} detail={inviter}>
      <RemoveButton member={item} onPress={withdraw} loading={pressedId === id} />
    </InviteeRow>
  );
};

/**
 * Until the invited member is in the cache the row draws nothing; since the member is read through
 * a selector, it appears once the cache has them. A missing inviter is passed as null and merely
 * leaves out the "invited by" line.
 */
const Row = memo(({ item: groupInvite, index }: { item: GroupInvite; index: number }) => {
  const look = useLook();
  const navigation = useNavigation();
  const invited = useAppSelector((state) => getCachedUser(state, groupInvite.user_id));
  const inviter = groupInvite._embedded?.inviter?.[0];
  if (!invited) return null;
  return (
    <HookComponent
      Default={PendingInviteRow}
      Custom={getExternalCodeSetup().groupsListHooksApi.GroupPendingMemberItemComponent}
      item={{ ...memberToViewModel(invited), inviter: inviter ? memberToViewModel(inviter) : null }}
      {...look}
      {...{ groupInvite, index, navigation }}
    />
  );
});

const List = listScreen<GroupInvite, { groupId: Id }>({
  slice: 'groupInvites',
  parentId: ({ groupId }) => groupId,
  data: getGroupInvites,
  // The list's parent id goes in as groupId, with null for the member, and the search term is
  // passed on.
  request: (filter, _subFilters, refresh, searchTerm, groupId: Id) =>
    inviteActions.fetchGroupInvites(filter, groupId, null, refresh, searchTerm),
  Row,
  empty: { title: 'empty:groupInvites', icon: emptyPendingInvites },
});

/** The invitations that a group has sent and nobody has answered. */
export default function PendingInvitesScreen(props: ScreenInputs<'PendingInvites'> & { showSearch?: boolean }) {
  const { navigation, showSearch = true } = props;
  // The defaults apply where the built props leave a value undefined.
  const { groupId = 0, screenTitle = 'group:filterPending' } = buildGroupInvitesProps()(props);
  return (
    <ManageScreen navigation={navigation} title={screenTitle}>
      <InviteListFrame List={List} listProps={{ groupId, filter: 'pendingUsers' }} showSearch={showSearch} />
    </ManageScreen>
  );
}

const styles = StyleSheet.create({ inviter: { flexWrap: 'wrap', gap: 5 } });
