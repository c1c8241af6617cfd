import { getExternalCodeSetup } from '@/hooks';
import { hasNotch, isAndroid } from '@/platform/os';
import {
  BARHEIGHT,
  FontManager,
  LIST_FILTER_HEIGHT,
  NAV_HEIGHT,
  topSafeAreaWithDynamicIsland as useTopSafeArea,
} from '../theme';

/** Bar and large title. */
const TITLE_HEIGHT = 116;

export interface LayoutInputs {
  filters?: readonly unknown[];
  filterType?: string;
  hideFilters?: boolean;
  disableSubFilters?: boolean;
  showSearch?: boolean;
  /** Takes the place of the height that is worked out. */
  headerHeight?: number;
  headerExtraHeight?: number;
  /** A tab inside a member's or a group's screen, which has a header of its own. */
  isProfileList?: boolean;
  hideNavigationHeader?: boolean;
  /** How far the list moves up while somebody searches. */
  searchFocusedListTopSpace?: number;
  navigation?: unknown;
}

const hasFilterRow = ({ hideFilters, filters = [], disableSubFilters, filterType }: LayoutInputs) =>
  !hideFilters && (filters.length > 0 || !disableSubFilters) && Boolean(filterType);

const heightOf = (inputs: LayoutInputs, filterHeight: number, topSafeArea: number): number => {
  const { headerHeight, filterType, navigation, showSearch, headerExtraHeight = 0 } = inputs;
  const hook = getExternalCodeSetup().indexScreenApiHooks.headerHeight;
  const custom = hook(headerHeight as number, filterType, navigation);
  if (typeof custom === 'number') return custom;
  if (typeof headerHeight === 'number') return headerHeight;
  if (inputs.isProfileList) return NAV_HEIGHT + (showSearch ? 66 : 0) + filterHeight + headerExtraHeight;
  return FontManager.applyFontHeightAdjustment(
    TITLE_HEIGHT +
      topSafeArea +
      (showSearch ? 45 : 0) +
      filterHeight +
      headerExtraHeight -
      (inputs.hideNavigationHeader ? 30 : 0),
  );
};

/** What stays free above the search box once it has moved up. */
const aboveSearch = () => {
  if (isAndroid) return 20;
  return hasNotch() ? 10 : BARHEIGHT + 10;
};

const searchRise = ({ searchFocusedListTopSpace, isProfileList }: LayoutInputs) => {
  if (typeof searchFocusedListTopSpace === 'number') return searchFocusedListTopSpace;
  return isProfileList ? 46 : TITLE_HEIGHT - aboveSearch() + FontManager.applyFontHeightAdjustment(0);
};

/** The measures of a list screen's header. */
export const useHeaderLayout = (inputs: LayoutInputs) => {
  const filterHeight = hasFilterRow(inputs) ? LIST_FILTER_HEIGHT : 0;
  const headerHeight = heightOf(inputs, filterHeight, useTopSafeArea());
  return {
    hasFilterRow: filterHeight > 0,
    headerHeight,
    /** How far a header scrolls whose filter row stays below the navigation bar. */
    collapseRange: Math.max(0, headerHeight - filterHeight - NAV_HEIGHT),
    listTopSpace: searchRise(inputs),
  };
};
