/*
 * Puts search and a bar of filter tabs above a list of members. It holds no state: the current
 * filter arrives in listProps and a press on a tab leaves through onChoose, so the parent has to
 * pass the new filter back down.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { builtKey } from '@/i18n';
import { isColorDark } from '@/lib/colors';
import { SegmentedFilter } from '@/ui/filters';
import type { ListScreenProps } from '@/ui/lists';
import { GUTTER, LIST_FILTER_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/**
 * Height reserved in the header for the search field.
 */
const SEARCH_AREA = 66;

interface TabsProps {
  filters: readonly string[];
  filter: string;
  onChoose: (filter: string) => void;
}

const InviteFilterTabs = ({ filters, filter, onChoose }: TabsProps) => {
  const { t, colors } = useLook();
  // Each filter's name is part of its text key: "invite" is looked up as "members:invite", so a
  // new filter needs a text there.
  const options = filters.map((value) => ({ value, label: t(builtKey(`members:${value}`)) }));
  return (
    <View style={[styles.tabs, { backgroundColor: colors.headerBg }]}>
      <SegmentedFilter
        filters={options}
        selectedFilter={filter}
        filterClickCallBack={onChoose}
        headerIsDark={isColorDark(colors.headerBg)}
      />
    </View>
  );
};

interface Props<Item, Own> {
  List: ComponentType<ListScreenProps<Item> & Own>;
  listProps: Own & { filter: string };
  showSearch: boolean;
  /** Shown where there are two filters or more. */
  tabs?: Omit<TabsProps, 'filter'>;
}

/** A list of members below the bar of a screen that invites them, with search and filters. */
export const InviteListFrame = <Item, Own>({ List, listProps, showSearch, tabs }: Props<Item, Own>) => {
  // Decides both the reserved height and filterType. With search and two filters the header takes
  // 66 plus LIST_FILTER_HEIGHT, with search and one filter just 66.
  const hasTabs = tabs !== undefined && tabs.filters.length > 1;
  return (
    <List
      {...listProps}
      isProfileList
      disableNav
      shouldRefreshOnBack
      showSearch={showSearch}
      searchFocusedListTopSpace={0}
      headerHeight={(showSearch ? SEARCH_AREA : 0) + (hasTabs ? LIST_FILTER_HEIGHT : 0)}
      filterType={hasTabs ? 'members' : undefined}
      renderFilter={() => tabs && <InviteFilterTabs {...tabs} filter={listProps.filter} />}
    />
  );
};

const styles = StyleSheet.create({
  tabs: { height: LIST_FILTER_HEIGHT, justifyContent: 'center', paddingHorizontal: GUTTER },
});
