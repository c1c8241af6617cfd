/*
 * Shows a searchable list of groups in a sheet and reports the one that is pressed. The hook
 * usePostableGroups owns the search text, the page number and the loaded groups: the search bar
 * and the scroll handlers drive it, and its answers flow back into the list. The selection itself
 * belongs to the caller and comes in as `selected`. Opening and closing the sheet also tell
 * ActivityCreatePostModalBgContext, which the screen around it provides.
 */
import { use, useEffect, useRef, type Ref } from 'react';
import { Pressable, StyleSheet, Text, type FlatList } from 'react-native';
import type { Group } from '@/api/records';
import { isColorDark } from '@/lib/colors';
import { titleTrim } from '@/lib/text';
import { isScrollViewCloseToBottom } from '@/ui/device/scrolling';
import { AnimatedSearchBar } from '@/ui/header/AnimatedSearchBar';
import { Icon } from '@/ui/icons';
import { FailedPage } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { PortalScrollableModal, type SheetControls } from '@/ui/modals';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { ActivityCreatePostModalBgContext } from '../modalBg';
import { GroupAvatar } from './GroupAvatar';
import { usePostableGroups } from './usePostableGroups';

interface RowProps {
  group: Group;
  isSelected: boolean;
  isLast: boolean;
  onPress: () => void;
}

function SimpleGroupSelect({ group, isSelected, isLast, onPress }: RowProps) {
  const { global, colors } = useLook();
  const line = { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor };
  return (
    <Pressable role="radio" aria-checked={isSelected} onPress={onPress} style={[styles.row, !isLast && line]}>
      <GroupAvatar group={group} size={60} radius={13} />
      <Text numberOfLines={linesOf(2)} style={[global.parentGroupTitle, styles.name]}>
        {titleTrim(group.name)}
      </Text>
      {isSelected && <Icon fontIconName="check" weight={400} tintColor={colors.highlightColor} rtlStyleFix="handled" />}
    </Pressable>
  );
}

interface Props {
  ref: Ref<SheetControls>;
  innerRef?: Ref<SheetControls>;
  selected: Group | null;
  onGroupSelected: (group: Group) => void;
  close: () => void;
}

export function GroupPickerModal({ ref, innerRef, selected, onGroupSelected, close }: Props) {
  const { t, global, colors } = useLook();
  const { openCardModalBg, closeCardModalBg } = use(ActivityCreatePostModalBgContext);
  // This runs for each page that arrives, so `onGroupSelected` can be called without a press, and
  // with a group that is selected already. If the selected group isn't on the page, nothing is
  // reported and the selection stays as it was.
  const { groups, search, page, isLoading, hasFailed, setSearch, loadMore, retry } = usePostableGroups((answer) => {
    // The fresh record brings the group's rights, which that of an edited post lacks.
    const fresh = answer.find(({ id }) => id === selected?.id);
    if (fresh) onGroupSelected(fresh);
  });
  const list = useRef<FlatList>(null);
  // A new search goes back to page 1, so its results are read from the top: going from page 3 of
  // "a" to page 1 of "ab" scrolls up. Page 2 and later are added below, and there the reader's
  // place has to stay.
  useEffect(() => {
    if (page === 1) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [page, search]);

  const renderRow = ({ item, index }: { item: Group; index: number }) => (
    <SimpleGroupSelect
      group={item}
      isSelected={item.id === selected?.id}
      isLast={index === groups.length - 1}
      onPress={() => {
        // The choice goes out before the sheet closes. Closing by itself reports no group, so both
        // calls are needed.
        onGroupSelected(item);
        close();
      }}
    />
  );
  // Loading wins over failure, and an answered page leaves this undefined. On page 1 it stands
  // above the rows, where it is seen while those of the last search are still listed; for later
  // pages it stands below them. The text for an empty list waits until it is gone, so it can't
  // show during a search.
  const status = isLoading ? <SpinnerRow /> : hasFailed ? <FailedPage onRetry={retry} /> : undefined;

  return (
    <PortalScrollableModal
      ref={ref}
      innerRef={innerRef}
      listRef={list}
      adjustToContentHeight={false}
      modalTopOffset={50}
      onOpen={openCardModalBg}
      onClose={closeCardModalBg}
      HeaderComponent={
        <AnimatedSearchBar
          autoFocus
          lightStyle={isColorDark(colors.filterBottomSheetBg)}
          searchTerm={search}
          setSearchTerm={setSearch}
          onDone={close}
          inputProps={{ placeholder: t('group:pickerSearch') }}
          containerStyle={styles.search}
        />
      }
      flatListProps={{
        data: groups,
        renderItem: renderRow,
        ListHeaderComponent: page === 1 ? status : undefined,
        ListFooterComponent: page > 1 ? status : undefined,
        ListEmptyComponent: search && !status ? <Text style={[global.text, styles.empty]}>No results</Text> : undefined,
        scrollEventThrottle: 16,
        // This and `onEndReached` may both fire for the same stretch of the list. Two calls before
        // the next render count up from the same query, so both ask for the same page and none is
        // skipped.
        onScroll: ({ nativeEvent }) => isScrollViewCloseToBottom(nativeEvent) && loadMore(),
        // A first page that doesn't fill the sheet can't be scrolled.
        onEndReached: loadMore,
      }}
    />
  );
}

const styles = StyleSheet.create({
  search: { margin: GUTTER, marginBottom: 8 },
  row: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    marginHorizontal: GUTTER,
    paddingVertical: 10,
  },
  name: { flex: 1 },
  empty: { padding: 2 * GUTTER, textAlign: 'center' },
});
