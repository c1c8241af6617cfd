/*
 * Lists a group's members with checkboxes and hands the chosen ones to the composer. The paged
 * list comes from the store through `useListSource`, and the choice is also kept there, per group,
 * by `useMemberSelection`. For private messages a select-all bar is added, and `useAllPages` then
 * loads the remaining pages before Next can be used. Searching changes what the list holds, so the
 * search state is passed on to the selection and hides that bar.
 */
import { isValidElement, useMemo, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { GroupMember } from '@/api/records';
import { getGroupsMap } from '@/groups/cache/selectors';
import { groupMembersRequested } from '@/groups/memberList/actions';
import { getMembers } from '@/groups/memberList/selectors';
import { builtKey } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { openScreen, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { CheckRing } from '@/ui/buttons';
import { BackHeader } from '@/ui/header/BackHeader';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { Icon } from '@/ui/icons';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { IndexScreen, useListSource } from '@/ui/lists';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { ChosenRecipient, GroupMessagePrivacyOption } from '../../types';
import { PRIVATELY } from '../kinds';
import { useAllPages, useMemberSelection } from '../useMemberSelection';

/**
 * Ties the list to its slice, its selector and the action that requests a page. It stays outside
 * the component, so its identity is the same in each render.
 */
const source = {
  slice: 'groupMembers',
  data: getMembers(false),
  request: (filter: string, subFilters: object, refresh: boolean, searchTerm: string, groupId: Id) =>
    groupMembersRequested(filter, subFilters, refresh, searchTerm, groupId, false, { 'show-all': 1, exclude: 'me' }),
} as const;

/**
 * The check ring drops its border once checked. While unchecked, the style is `false`, which React
 * Native ignores.
 */
function Tick({ isChecked }: { isChecked: boolean }) {
  const { colors } = useLook();
  return <CheckRing isChecked={isChecked} tintColor={colors.primaryColor} style={isChecked && styles.ringless} />;
}

interface RowProps {
  member: GroupMember;
  isChecked: boolean;
  isLocked: boolean;
  isLast: boolean;
  onPress: () => void;
}

function GroupMessageMemberRow({ member, isChecked, isLocked, isLast, onPress }: RowProps) {
  const { global, colors } = useLook();
  // A member without the flag counts as one who can't receive messages: the row is dimmed and
  // shows an icon instead of a checkbox.
  const canReceiveMessage = member.send_group_message ?? false;
  const isDisabled = isLocked || !canReceiveMessage;
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={isChecked}
      disabled={isDisabled}
      onPress={onPress}
      style={[styles.row, isDisabled && styles.dimmed]}
    >
      <Avatar size={40} source={useProfileImageSource(member)} />
      <View style={[styles.texts, !isLast && global.bottomBorder]}>
        <Text numberOfLines={linesOf(1)} style={[global.itemName, styles.fill]}>
          {titleTrim(member.name)}
        </Text>
        {canReceiveMessage ? (
          <Tick isChecked={isChecked} />
        ) : (
          <Icon fontIconName="cancelled" size={22} tintColor={colors.textIconColor} />
        )}
      </View>
    </Pressable>
  );
}

interface Props extends ScreenInputs<'GroupMessages'> {
  screenKey?: string;
  groupMessagePrivacy?: GroupMessagePrivacyOption;
  showSearch?: boolean;
  filter?: string;
  hideNavigationHeader?: boolean;
  hideBackButton?: boolean;
  hideTitle?: boolean;
  hideCancelButton?: boolean;
}

/** Which members of a group get a message. */
export default function GroupMessageMemberSelect({
  navigation,
  route,
  showSearch = true,
  filter,
  hideCancelButton,
  ...props
}: Props) {
  const { t, global, colors } = useLook();
  // These defaults apply only where a route param is undefined. The route's `key` corresponds to
  // the `screenKey` prop.
  const {
    groupId = 0,
    screenTitle = 'group:filterMessages',
    key = props.screenKey,
    groupMessagePrivacy = props.groupMessagePrivacy,
  } = route.params ?? {};
  // The cached group is preferred, as it follows store updates. The one in the route params is a
  // snapshot from the moment of navigation and serves until the cache has an entry.
  const cached = useAppSelector((state) => getGroupsMap(state).get(String(groupId)));
  const group = cached ?? (route.params?.group as typeof cached);
  const userId = useAppSelector(({ user }) => user.userObject?.id);
  // Members who can receive messages are sorted to the top below: `sortBy` gets `false` for them,
  // which orders before `true`. It is stable, so the list's order is kept within both halves.
  const list = useListSource(source, filter, groupId);
  // The group's other screens share this list, and theirs includes the member.
  const members = useMemo(
    () => list.data.filter(({ id }) => id !== userId).sortBy((member) => !member.send_group_message),
    [list.data, userId],
  );
  const [isSearching, setSearching] = useState(false);
  // `toggleAll` only sets a flag when switching on; an effect in the hook then stores the
  // receivers. It runs again as pages arrive: with 20 chosen and 40 receivers loaded, 40 > 20, so
  // the larger set is dispatched. Leaving the screen clears the group's selection.
  const { chosen, isAllSelected, toggle, toggleAll } = useMemberSelection(groupId, members, isSearching);
  // True while everybody is wanted but the last page isn't there yet. Outside private messages it
  // stays false, and no further pages are fetched by this hook.
  const isIncomplete = useAllPages(key === PRIVATELY && isAllSelected, list);

  // Whoever comes back to add somebody goes on with the same message.
  const [begunFor, setBegunFor] = useState<ChosenRecipient[]>();
  // `begunFor` holds the recipients of the previous Next, as the new state only shows in the next
  // render. Say the first Next went out with 5 and 7. Back here, adding 9 still passes [5, 7],
  // because both remain chosen. Unticking 7 passes undefined instead. On the first Next it is
  // undefined too.
  const next = () => {
    const initialUsers = [...(chosen?.values() ?? [])].map(({ id, name }) => ({ id, text: name }));
    setBegunFor(initialUsers);
    openScreen(navigation, 'GroupMessageCreatePostScreen', {
      groupId,
      group,
      groupMessagePrivacy,
      hideCancelButton,
      isAllSelected: false,
      initialUsers,
      begunFor: begunFor?.every(({ id }) => chosen?.has(String(id))) ? begunFor : undefined,
      messageTypeKey: key,
      isNewMessage: true,
    });
  };

  // Hidden during a search, when the rows are only the matches and "all" would be misleading.
  const selectAll = key === PRIVATELY && !isSearching && (
    <View style={[global.bottomBorder, styles.bar]}>
      <Text style={[global.itemTitle, styles.fill]}>{t('common:recipient_plural')}</Text>
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={isAllSelected}
        hitSlop={12}
        onPress={toggleAll}
        style={styles.all}
      >
        <Tick isChecked={isAllSelected} />
        <Text style={global.text}>{t('common:select', { item: 'all' })}</Text>
      </Pressable>
    </View>
  );

  // Next needs at least one chosen member and a complete list. If loading a page fails, the button
  // stops looking busy but stays disabled, since some recipients would be left out.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyFrontBg }]}>
      {!props.hideNavigationHeader && (
        <BackHeader
          navigation={navigation}
          headerLeft={props.hideBackButton ? null : undefined}
          title={props.hideTitle ? '' : t(builtKey(screenTitle))}
          headerRight={
            <HeaderTextButton
              label={t('group:next')}
              isBusy={isIncomplete && !list.getErrorMessage(list.filter)}
              disabled={!chosen?.size || isIncomplete}
              hitSlop={12}
              onPress={next}
              textStyle={(!chosen?.size || isIncomplete) && styles.faint}
            />
          }
        />
      )}
      <IndexScreen<GroupMember>
        {...list}
        data={members}
        showSearch={showSearch}
        isProfileList
        hideNavigationHeader
        headerHeight={showSearch ? 66 : 0}
        searchFocusedListTopSpace={0}
        searchOpenedCallback={() => setSearching(true)}
        searchClosedCallback={() => setSearching(false)}
        getListProps={({ ListHeaderComponent, ...settings }) => ({
          ...settings,
          ListHeaderComponent: (
            <>
              {isValidElement(ListHeaderComponent) && ListHeaderComponent}
              {selectAll}
            </>
          ),
          emptyText: { title: t('empty:groupMembers'), icon: { fontIconName: 'user-plus' } },
          // With all selected for a private message, single rows are locked, and the select-all
          // box is the way back. For other kinds, ticking the last member can also set
          // `isAllSelected`, so the key is checked as well; otherwise those rows would lock with
          // no bar to unlock them.
          renderItem: ({ item, index }: { item: GroupMember; index: number }) => (
            <GroupMessageMemberRow
              member={item}
              isChecked={chosen?.has(String(item.id)) ?? false}
              isLocked={key === PRIVATELY && isAllSelected}
              isLast={index === members.size - 1}
              onPress={() => toggle(item)}
            />
          ),
        })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingStart: GUTTER },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 62, paddingEnd: GUTTER },
  ringless: { borderWidth: 0 },
  dimmed: { opacity: 0.54 },
  faint: { opacity: 0.5 },
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingHorizontal: GUTTER },
  all: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
