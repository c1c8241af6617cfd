/*
 * Shows one link per message kind and sends the tap down one of two paths. The kind equal to
 * `TO_ALL` goes straight to the composer, with the recipients read from the store at that moment.
 * Any other kind goes to the `GroupMessages` screen, where members are picked by hand. Both paths
 * carry the group and a privacy option derived from the tapped key.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'react-redux';
import { getGroupsMap } from '@/groups/cache/selectors';
import { getMembers } from '@/groups/memberList/selectors';
import { builtKey } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { TabLinks } from '@/members/tabs/components/TabLinks';
import { openScreen, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { BackHeader } from '@/ui/header/BackHeader';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { messageKinds, privacyOptions, PRIVATELY, TO_ALL } from '../kinds';

interface Props extends ScreenInputs<'GroupMessageOptionsScreen'> {
  group?: { id: Id };
  screenTitle?: string;
  filter?: string;
  messageOptionsIntro?: string;
  tabListOptions?: string[];
  hideNavigationHeader?: boolean;
  hideBackButton?: boolean;
  hideTitle?: boolean;
}

/** Which kind of message goes to the members of a group. */
export default function GroupMessageOptionsScreen({
  navigation,
  route,
  filter = 'all',
  tabListOptions = messageKinds,
  ...props
}: Props) {
  const { t, global, colors } = useLook();
  const store = useStore<RootState>();
  // Route params win over props, so the screen works both as a navigation target and embedded in
  // another one. With neither, the id is 0 and the lookup below uses the key "0", since the groups
  // map is read by string.
  const groupId = route.params?.groupId ?? props.group?.id ?? 0;
  const screenTitle = route.params?.screenTitle ?? props.screenTitle ?? 'group:filterMessages';
  const group = useAppSelector((state) => getGroupsMap(state).get(String(groupId)));

  function open(key: string) {
    // Only `PRIVATELY` gives the private option; each other key, `TO_ALL` included, gives the open
    // one.
    const groupMessagePrivacy = privacyOptions[key === PRIVATELY ? 'private' : 'open'];
    if (key !== TO_ALL)
      return openScreen(navigation, 'GroupMessages', { groupId, group, screenTitle, key, groupMessagePrivacy });
    // Read on tap, not subscribed to, so changes in the member list don't redraw this screen.
    // Nothing is requested here: the recipients are those the store holds for this filter now.
    const state = store.getState();
    // The sender is no recipient. Without a `userObject` the id is undefined and nobody is
    // dropped.
    const others = getMembers(false)(state, filter, groupId).filter(({ id }) => id !== state.user.userObject?.id);
    const initialUsers = others.map(({ id, name }) => ({ id, text: name })).toArray();
    return openScreen(navigation, 'GroupMessageCreatePostScreen', {
      groupId,
      group,
      isAllSelected: true,
      initialUsers,
      groupMessagePrivacy,
      isNewMessage: true,
    });
  }

  return (
    <View style={[global.settingsPage, styles.screen]}>
      {!props.hideNavigationHeader && (
        <BackHeader
          navigation={navigation}
          backText={titleTrim(group?.name) || undefined}
          headerLeft={props.hideBackButton ? null : undefined}
          title={props.hideTitle ? '' : t(builtKey(screenTitle))}
        />
      )}
      <Text style={[global.text, styles.intro, { color: colors.descTextColor }]}>
        {props.messageOptionsIntro ?? t('group:messageOptionsIntro')}
      </Text>
      <TabLinks
        topSeparator={false}
        links={tabListOptions.map((key) => ({ label: t(builtKey(`group:${key}`)), onPress: () => open(key) }))}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, intro: { paddingTop: 20, paddingHorizontal: GUTTER } });
