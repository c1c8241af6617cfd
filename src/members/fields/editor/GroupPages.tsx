/*
 * Lets the member move between groups by pressing a name or by swiping. Both ways end in
 * `onSelect`, and a press also moves the pager through the ref. The selection itself belongs to
 * the parent, which passes it back as `selected`. While the user is viewing as someone else, a
 * simple pager without swiping takes the place of the other one.
 */
import { useState, type ReactNode, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { ProfileFieldGroup as Group } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { encodeEnt } from '@/lib/text';
import { Pager, type PagerRef } from '@/platform/pager';
import { useAppSelector } from '@/store/react/useAppSelector';
import { InlineFilterRow } from '@/ui/filters';
import { SimplePager } from '@/ui/widgets';
import type { AnimationProps } from './withAnimationProps';

interface Props {
  pager: RefObject<PagerRef | null>;
  groups: Group[];
  selected: Group;
  onSelect: (group: Group) => void;
  renderPage: (group: Group) => ReactNode;
  canPress: boolean;
  canSwipe: boolean;
  backgroundColor: string;
  rowStyle: AnimationProps['animatedheightStyle'];
}

/** The names of the groups in a row, and below it a page for each. */
export const GroupPages = ({ pager, groups, selected, onSelect, renderPage, canPress, canSwipe, ...look }: Props) => {
  // Held in state so that later selections leave the starting page alone. `indexOf` compares by
  // identity, so `selected` has to be one of the objects in `groups`.
  const [initialPage] = useState(groups.indexOf(selected));
  const isViewingAs = useAppSelector(({ user }) => Boolean(user.isViewingAsUserId));

  // The filter only hands `onFilterPress` on: the ref is not read while rendering.
  // oxlint-disable-next-line react/refs
  const rowProps = getExternalCodeSetup().profileScreenHooksApi.editProfileFieldSetsFilter({
    filters: groups,
    selectedFilter: selected.id,
    getTitle: ({ name = '' }: Group) => encodeEnt(name),
    getIsActive: (selectedId: number, { id }: Group) => id === selectedId,
    onFilterPress(group: Group) {
      // The lookup goes by id, so a group object from an earlier load still finds its page. A
      // group that is no longer listed gives -1, and the press does nothing.
      const page = groups.findIndex(({ id }) => id === group.id);
      if (!canPress || page < 0) return;
      onSelect(group);
      pager.current?.setPage(page);
    },
    scrollToSelectedFilter: true,
    gradientColor: look.backgroundColor,
  });

  // `collapsable={false}` keeps React Native from flattening the wrapper away, so a page stays one
  // native view. Pages other than the selected one are hidden from screen readers.
  const pages = groups.map((group) => (
    <View key={group.id} collapsable={false} aria-hidden={group !== selected} style={styles.page}>
      {renderPage(group)}
    </View>
  ));
  return (
    <>
      <Animated.View style={look.rowStyle}>
        <InlineFilterRow {...rowProps} />
      </Animated.View>
      {isViewingAs ? (
        <SimplePager ref={pager} selectedTab={initialPage} style={styles.page}>
          {pages}
        </SimplePager>
      ) : (
        <Pager
          ref={pager}
          initialPage={initialPage}
          scrollEnabled={canSwipe}
          onPageSelected={(page) => groups[page] && onSelect(groups[page])}
        >
          {pages}
        </Pager>
      )}
    </>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
