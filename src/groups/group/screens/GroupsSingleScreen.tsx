/*
 * Shows one group from the route's parameters. GroupsSingleScreen makes the id a number and keys
 * GroupScreen by it; GroupScreen gets the record through useGroup, works out what the user may see
 * and do, and builds one header for both outcomes. Either the feed carries that header and the tab
 * row as its list header, or LockedGroup shows the header without tabs.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GroupStatuses } from '@/activity/constants';
import { Activities } from '@/activity/lists/components/GroupActivities';
import type { Group } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { Permissions } from '@/members/permissions';
import { useDeeplinkClickHandler, type Navigation, type ScreenInputs } from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isUserAdmin } from '@/store/records/isUserAdmin';
import { StatusBarManager } from '@/ui/device/statusBar';
import { useFocusedSelector } from '@/ui/react/useFocusedSelector';
import { groupActionButtons } from '../../actionButtons';
import { getGroupCoverImage, useGroupImageSettings } from '../../cache/images';
import { GroupHeader } from '../../header/GroupHeader';
import { GroupTabRow } from '../components/GroupTabRow';
import { GroupTopBar } from '../components/GroupTopBar';
import { LockedGroup } from '../components/LockedGroup';
import { getNamedTabs } from '../selectors';
import { useGroup } from '../useGroup';

/** Custom headers may colour the status bar, so the screen leaves it as the app has it. */
const useDefaultStatusBarAfterwards = () => {
  const isFocused = useIsFocused();
  const config = useAppSelector((state) => state.config);
  // The cleanup does the work: it runs when the screen loses focus or unmounts, and also when the
  // config changes. Without focus there is nothing to undo.
  useEffect(() => (isFocused ? () => StatusBarManager.setDefaultStyle(config) : undefined), [isFocused, config]);
};

const GroupScreen = ({ given, navigation }: { given: Group; navigation: Navigation }) => {
  const { socialGroupSingleApi: hooks } = getExternalCodeSetup();
  const { record, group, parentGroup, hasForumLoaded } = useGroup(given, navigation);
  const tabs = useFocusedSelector((state) => getNamedTabs(state, group.id));
  const currentUser = useFocusedSelector(({ user }) => user.userObject);
  const permissions = useFocusedSelector((state) => state.permissions.data);
  const hasSubscriptions = useAppSelector((state) =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_GROUP_SUBSCRIPTIONS]),
  );
  const imageSettings = useGroupImageSettings();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  useDefaultStatusBarAfterwards();

  // The first call fixes the two options and returns the press handler; the memo keeps that
  // handler the same between renders.
  const onLinkPress = useMemo(() => attemptDeepLink(false, false), [attemptDeepLink]);
  const canSubscribe = hasSubscriptions && group.isMember;
  // The memo spares the custom hook a run at each render; it runs again when one of the four
  // inputs changes.
  const filteredActions = useMemo(
    () => hooks.filteredGroupActionButtons(groupActionButtons({ group, permissions, can_subscribed: canSubscribe })),
    [hooks, group, permissions, canSubscribe],
  );
  const isPrivate = group.status === GroupStatuses.private;
  // One of the three is enough: membership, a status other than private, or being an
  // administrator.
  const isVisible = group.isMember || !isPrivate || isUserAdmin(currentUser);

  // `canJoin` asks for a non-member and a joinable group; the permission blocks it when false but
  // not when undefined. A private group gets false here even if `group.canJoin` is true. A custom
  // background takes the place of the group's cover.
  const header = (
    <GroupHeader
      {...{ group, parentGroup, tabs, currentUser, navigation, onLinkPress, filteredActions, isVisible }}
      canJoin={!group.isMember && group.canJoin && permissions[Permissions.canJoinGroup] !== false && !isPrivate}
      source={hooks.customHeaderBackground ?? getGroupCoverImage(group, imageSettings)}
    />
  );
  // As the list's header, both parts scroll along with the feed.
  const listHeader = (
    <>
      {header}
      <GroupTabRow {...{ tabs, record, group, hasForumLoaded, navigation }} />
    </>
  );

  return (
    <View style={styles.screen}>
      <GroupTopBar {...{ record, group, navigation, canSubscribe, onLinkPress }} />
      {isVisible ? <Activities group={group} ListHeaderComponent={listHeader} /> : <LockedGroup header={header} />}
    </View>
  );
};

/** One group: its header, its tabs and its feed. A link may hand an open screen another group; it then starts anew. */
export default function GroupsSingleScreen({ route, navigation }: ScreenInputs<'GroupsSingleScreen'>) {
  const { group } = route.params;
  // '12' and 12 both become 12, so they lead to the same key and no remount. The memo keeps
  // `given` one object until the route's group changes.
  const given = useMemo(() => ({ ...group, id: Number(group.id) }), [group]);
  return <GroupScreen key={given.id} given={given} navigation={navigation} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
