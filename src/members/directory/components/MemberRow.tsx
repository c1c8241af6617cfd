/*
 * Prepares a member's record for display and hands it to the component that draws the row. The
 * record becomes a view model, to which permission flags, badges and the group marker are added;
 * the actions are then worked out from that finished item. `HookComponent` receives the default
 * row, the custom one and the props for either, among them the raw record.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, type ComponentType } from 'react';
import type { MemberRecord } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isSameId, type Id } from '@/lib/id';
import { useToUserBasedOnSettings } from '@/navigation';
import { getGamipressBadgesSettings, getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { memberToViewModel, type MemberViewModel } from '@/store/viewModels';
import { useLook } from '@/ui/theme/look';
import { memberActionButtons } from '../../actionButtons';
import { getGamipressBadgeData, type GamipressBadgeData } from '../../gamification/badges';
import { getCurrentUserId } from '../../users/selectors';
import { MemberItem, type MemberItemProps } from './MemberItem';

/**
 * Gives each flag a definite boolean under a camel-case name: a field that is missing or null
 * counts as false, so an action is not offered on the strength of an absent permission.
 */
const flagsOf = (record: MemberRecord) => ({
  isAdmin: record.is_admin ?? false,
  isMod: record.is_mod ?? false,
  isBanned: record.is_banned ?? false,
  createFriendship: record.create_friendship ?? false,
  canFollow: record.can_follow ?? false,
  sendGroupMessage: record.send_group_message ?? false,
  sendMessage: record.send_message ?? false,
  canSendMessage: record.can_send_message ?? false,
});

export type MemberRowModel = MemberViewModel &
  ReturnType<typeof flagsOf> & { isGroupMemberScreen: boolean; gamipressBadges: GamipressBadgeData };

/**
 * The component is memoized, so these are compared one by one with the last ones. Callers should
 * pass `actionsOf` and `Item` with a stable identity, or rows are drawn again for nothing.
 */
export interface MemberRowProps {
  record: MemberRecord;
  index: number;
  lastItem?: boolean;
  showLoader?: boolean;
  /** The group whose members are listed. */
  groupId?: Id;
  /** The list is a tab of a profile. */
  isInProfile?: boolean;
  /** Other actions than connecting, following and writing; where it gives nothing, those stay. */
  actionsOf?: (member: MemberRowModel) => object | undefined;
  /** Drawn in the place of `MemberItem`. */
  Item?: ComponentType<Omit<MemberItemProps, 'item'> & { item: MemberRowModel }>;
}

/** Turns a member's record into a row, which custom code may replace. It is drawn anew when that record changes. */
export const MemberRow = memo((props: MemberRowProps) => {
  const { record, index, lastItem, showLoader, groupId, isInProfile, actionsOf, Item = MemberItem } = props;
  const navigation = useNavigation();
  const openProfile = useToUserBasedOnSettings(navigation);
  const settings = useAppSelector(getPlatformSettings);
  const gamipressBadgesSettings = useAppSelector(getGamipressBadgesSettings);
  const locale = useAppSelector(({ config }) => config.language);
  // Compared inside the selector, so the row follows the answer and not other changes to the
  // current user.
  const isCurrentUser = useAppSelector((state) => isSameId(getCurrentUserId(state), record.id));

  // Being given a `groupId` is what makes this a group's row; the view model,
  // `isGroupMemberScreen` and `groupMember` all follow from it.
  const isInGroup = groupId !== undefined;
  // The order matters: flags, the group marker and badges come after the view model and replace
  // fields of the same name.
  const item: MemberRowModel = {
    ...memberToViewModel(record, openProfile, isCurrentUser, isInProfile, isInGroup),
    ...flagsOf(record),
    isGroupMemberScreen: isInGroup,
    gamipressBadges: getGamipressBadgeData(gamipressBadgesSettings.membersList, record),
  };
  // `actionsOf` needs the finished item, so it runs here. Only null or undefined brings back the
  // usual buttons: an empty array is kept and gives a row without actions. The look is spread
  // first, so the props after it win where names meet.
  return (
    <HookComponent
      Default={Item}
      Custom={getExternalCodeSetup().membersListHooksApi.MemberItemComponent}
      {...useLook()}
      {...{ item, index, lastItem, showLoader, groupId, settings, locale, navigation }}
      actions={actionsOf?.(item) ?? memberActionButtons({ member: item, settings, navigation })}
      groupMember={isInGroup}
      rawData={record}
    />
  );
});
