/*
 * Turns a group's tabs into a row of labels with count badges. useTabItems maps each shown tab to
 * an item whose `onPress` opens the right screen, then lets custom code filter the items.
 * GroupTabRow gives the labels to InlineFilterRow and finds the item again by the pressed label,
 * so labels serve as keys for presses and badges alike. While tabs load, a placeholder takes the
 * row's place.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { Count, GroupTab } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isSameId } from '@/lib/id';
import { jsUcfirst, titleTrim } from '@/lib/text';
import { handleCustomTabNavigation } from '@/members/tabs/tabs';
import { messagesSetThread } from '@/messages/actions';
import { openScreen, unlistedRoute, useDeeplinkClickHandler, type Navigation } from '@/navigation';
import { FilterRowPlaceholder, InlineFilterRow } from '@/ui/filters';
import type { IconRecord } from '@/ui/icons';
import { BubbleIcon } from '@/ui/labels/BubbleIcon';
import { useFocusedSelector } from '@/ui/react/useFocusedSelector';
import { FontWeights, GUTTER, LIST_FILTER_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getLoadedPhotosCount } from '../selectors';
import { shownTabs } from '../tabs';
import type { OpenGroup } from '../useGroup';

/** The app's own row draws neither `icon` nor `loading`; they are for custom code. */
interface GroupTabItem {
  id?: string;
  icon?: IconRecord;
  label: string;
  onPress: () => unknown;
  count: Count;
  loading: boolean;
}

interface Props extends Pick<OpenGroup, 'record' | 'group' | 'hasForumLoaded'> {
  tabs: GroupTab[];
  navigation: Navigation;
}

const useTabItems = ({ tabs, record, group, hasForumLoaded, navigation }: Props): GroupTabItem[] => {
  const dispatch = useDispatch();
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  // The forum tab counts as loading while this group's forum is among the running loads and hasn't
  // arrived yet.
  const isForumLoading = useFocusedSelector(
    ({ singleForum }) => !hasForumLoaded && singleForum.loadingForum.some((id) => isSameId(id, record.forum)),
  );

  // Custom tabs are tested first, so one with the id 'forum' or 'messages' still takes the custom
  // path. The callback builds a name from both ids: tab 'events' of group 12 gives
  // 'Groupevents12'.
  const open = (tab: GroupTab & { isCustom: boolean }) => {
    if (tab.isCustom)
      return handleCustomTabNavigation(tab, navigation, attemptDeepLink, ({ id }) => `Group${id}${group.id}`);
    if (tab.id === 'forum') return group.navigateToForum();
    // The thread is set to null first, so the messages screen doesn't open on one chosen earlier.
    if (tab.id === 'messages') dispatch(messagesSetThread(null, false));
    // Tab 'photos' of group 12 opens 'GroupPhotos' with 'GroupPhotos12' as the last argument,
    // which tells the screens of two groups apart. Messages have another route but keep the
    // pattern there: 'GroupMessages12'.
    const name = `Group${jsUcfirst(tab.id)}`;
    const route = unlistedRoute(tab.id === 'messages' ? 'GroupMessageOptionsScreen' : name);
    return openScreen(
      navigation,
      route,
      { screenTitle: titleTrim(tab.title), group, groupId: group.id },
      `${name}${group.id}`,
    );
  };

  const items = shownTabs(tabs).map((tab) => ({
    id: tab.id,
    icon: tab.icon,
    label: titleTrim(tab.title),
    onPress: () => open(tab),
    count: tab.count ?? 0,
    loading: (tab.id === 'forum' && isForumLoading) || (Boolean(loadingDeepLink) && loadingDeepLink === tab.link),
  }));
  // What the hook returns is what the row shows, and its items may lack an id.
  return getExternalCodeSetup().socialGroupSingleApi.filterTabs(items, navigation, record);
};

const Badge = ({ text, styles }: { text: Count; styles: typeof badgeStyles }) => (
  <BubbleIcon text={text} containerStyle={styles.container} textStyle={styles.text} />
);

/**
 * No tab is ever marked active, since a press opens another screen instead of changing this one.
 */
const never = () => false;

/** The row between a group's header and its feed. Each tab opens a screen of its own. */
export const GroupTabRow = (props: Props) => {
  const { global, colors } = useLook();
  const items = useTabItems(props);
  // One flag serves all groups, so a running tab request of another group shows the placeholder
  // here too.
  const isLoading = useFocusedSelector(({ groupTabs }) => groupTabs.loading);
  const photosCount = useFocusedSelector((state) => getLoadedPhotosCount(state, props.group.id));

  // renderBadge is told a label, not an id, so the label of the photos tab is looked up
  // beforehand. An item without an id matches by its lower-cased label: 'Photos' gives 'photos'.
  const photosLabel = items.find(({ id, label }) => (id ?? label.toLowerCase()) === 'photos')?.label;

  // Counts may be text. 0, '0' and '' parse to 0 or NaN and get no entry; '12' parses to 12 and
  // stays.
  const counted = items.filter(({ count }) => Number.parseInt(String(count), 10));
  // Label 'Photos' with count 12 becomes { Photos: { count: 12 } }. Labels must differ: of two
  // equal ones the later count would remain, while a press would reach the first.
  const details = { filters: Object.fromEntries(counted.map(({ label, count }) => [label, { count }])) };
  const renderBadge = (count: Count, label: string) => (
    <HookComponent
      Default={Badge}
      Custom={getExternalCodeSetup().socialGroupSingleApi.TabBadge}
      item={{ count, label }}
      global={global}
      // Once the photos are loaded, their number follows uploads and deletions.
      text={label === photosLabel ? (photosCount ?? count) : count}
      styles={badgeStyles}
    />
  );

  return (
    <View style={[global.topBorder, global.bottomBorder, { backgroundColor: colors.bodyFrontBg }]}>
      {isLoading ? (
        <View style={styles.placeholder}>
          <FilterRowPlaceholder navigation={props.navigation} />
        </View>
      ) : (
        <InlineFilterRow
          filters={items.map(({ label }) => label)}
          getIsActive={never}
          onFilterPress={(pressed) => items.find(({ label }) => label === pressed)?.onPress()}
          details={details}
          renderBadge={renderBadge}
          scrollViewProps={{ contentContainerStyle: styles.tabs }}
        />
      )}
    </View>
  );
};

const badgeStyles = {
  container: { alignItems: 'center', justifyContent: 'center', marginStart: 8 },
  text: { fontWeight: FontWeights.bold },
} as const;

const styles = StyleSheet.create({
  placeholder: { height: LIST_FILTER_HEIGHT, justifyContent: 'center', paddingHorizontal: GUTTER },
  tabs: { paddingHorizontal: GUTTER },
});
