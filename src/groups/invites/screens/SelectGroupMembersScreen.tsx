/*
 * Lets a member pick whom to invite to a group, on its own or as a step of the group wizard. The
 * picks live in the store under the group's id, not in the screen: rows toggle them, the screen
 * reads them to decide where its button leads, and an epic copies them to a draft. When the screen
 * opens with no picks in the store, it restores them from that draft.
 */
import { createContext, memo, use, useEffect, useEffectEvent, useState } from 'react';
import { TouchableOpacity } from 'react-native';
import { useDispatch } from 'react-redux';
import type { GroupMember } from '@/api/records';
import { useDraft } from '@/content/composer/useDraft';
import type { Id } from '@/lib/id';
import { openScreen, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { memberToViewModel } from '@/store/viewModels';
import { buildGroupInvitesProps } from '@/ui/filters';
import { Icon } from '@/ui/icons';
import { listScreen } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import emptyInvites from '../../images/empty-invites.png';
import { ManageScreen } from '../../manage/components/ManageScreen';
import { openGroupAndResetStack } from '../../manage/wizard';
import { groupMemberActionButtons } from '../../memberList/actionButtons';
import { groupMembersRequested } from '../../memberList/actions';
import { getMembers } from '../../memberList/selectors';
import { inviteActions, type Invitee } from '../actions';
import { InviteeRow } from '../components/InviteeRow';
import { InviteListFrame } from '../components/InviteListFrame';
import { getUsersToInvite, picksFor } from '../selectors';

/**
 * Brings the group's id to the rows, which take nothing but their item. The default equals the
 * screen's own fallback of 0.
 */
const GroupIdContext = createContext<Id>(0);

const SelectableMemberRow = memo(({ item }: { item: GroupMember }) => {
  const { colors } = useLook();
  const dispatch = useDispatch();
  const groupId = use(GroupIdContext);
  // Selects a boolean instead of the whole map, so picking another member leaves this row's result
  // unchanged. The map's keys are strings, hence the conversion.
  const isPicked = useAppSelector((state) => getUsersToInvite(state, groupId).has(String(item.id)));
  const member = memberToViewModel(item);
  return (
    <TouchableOpacity
      accessibilityRole="checkbox"
      aria-checked={isPicked}
      aria-label={member.fullname}
      activeOpacity={0.6}
      onPress={() => dispatch(groupMemberActionButtons({ groupId }).checkbox.doFunction(member))}
    >
      <InviteeRow member={member}>
        <Icon
          icon={isPicked ? { fontIconName: 'check', weight: 200 } : { fontIconName: 'circle', weight: 400 }}
          size={25}
          tintColor={isPicked ? colors.highlightColor : '#979797'}
          rtlStyleFix="handled"
        />
      </InviteeRow>
    </TouchableOpacity>
  );
});

const List = listScreen<GroupMember, { groupId: Id }>({
  slice: 'groupMembers',
  parentId: ({ groupId }) => groupId,
  data: getMembers(false),
  // Both the filter and the search term reach the request, so a change of tab or search asks the
  // server for other members.
  request: (filter, subFilters, refresh, searchTerm, groupId: Id) =>
    groupMembersRequested(filter, subFilters, refresh, searchTerm, groupId, true),
  Row: SelectableMemberRow,
  empty: { title: 'empty:groupMembers', icon: emptyInvites },
});

/** Custom code that shows the screen inside its own may set these. */
interface Props extends ScreenInputs<'SelectGroupMembers'> {
  inviteFilters?: string[];
  initialTab?: string;
  showSearch?: boolean;
}

/** Picks the members to invite. It is also the wizard's last step. */
export default function SelectGroupMembersScreen(props: Props) {
  const { groupId = 0, group, screenTitle = 'group:filterInvite' } = buildGroupInvitesProps()(props);
  const { createForm = false, backLabel } = props.route.params;
  const { navigation, inviteFilters: filters = ['invite', 'inviteFriends'], initialTab, showSearch = true } = props;
  const { t } = useLook();
  const dispatch = useDispatch();
  const [chosen, setChosen] = useState<string>();
  // A tab the user has pressed comes first, then initialTab, then the first filter. The last
  // fallback serves an empty list of filters.
  const filter = chosen ?? initialTab ?? filters[0] ?? 'invite';
  // May be missing from the cache, which goOn allows for.
  const record = useAppSelector((state) => getGroup(state, groupId));
  const selectedMembers = useAppSelector((state) => getUsersToInvite(state, groupId));
  const hasPicked = selectedMembers.size > 0;
  const { draft: left } = useDraft<Invitee[]>(picksFor(groupId));
  // Restores picks by toggling them, so it must run only while nothing is picked: a member already
  // in the store would be unpicked instead. The loop goes through the array read at render, so the
  // draft being rewritten after each toggle doesn't disturb it.
  const pickAgain = useEffectEvent(() => {
    if (!hasPicked) left?.forEach((member) => dispatch(inviteActions.groupSelectUser(groupId, member)));
  });
  // Runs on mount with no dependencies, so someone who later clears all picks doesn't get them
  // back from the draft.
  useEffect(() => pickAgain(), []);

  // With picks it goes on to the message; without, it opens the group. The second way is reached
  // only from the wizard, since outside it the button is absent until somebody is picked. If the
  // group isn't cached, an object with just its numeric id takes the record's place.
  const goOn = () => {
    if (hasPicked) openScreen(navigation, 'SubmitInvite', { groupId, selectedMembers, group, createForm });
    else openGroupAndResetStack(record ?? { id: Number(groupId) }, navigation, dispatch);
  };
  return (
    <ManageScreen
      navigation={navigation}
      title={screenTitle}
      backLabel={createForm ? backLabel : undefined}
      action={
        createForm
          ? { label: t('group:next'), onPress: goOn }
          : hasPicked && { label: t('common:next'), onPress: goOn, isLink: true }
      }
    >
      <GroupIdContext value={groupId}>
        <InviteListFrame
          List={List}
          listProps={{ groupId, filter }}
          showSearch={showSearch}
          tabs={{ filters, onChoose: setChosen }}
        />
      </GroupIdContext>
    </ManageScreen>
  );
}
