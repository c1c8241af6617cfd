import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { AnimatedScreenHeaderProps } from '../header';
import type { IconRecord } from '../icons';
import type { AppListProps } from './AppList';
import type { LayoutInputs } from './headerLayout';
import type { ListAccessProps } from './ListAccess';
import type { HeaderBlockInputs } from './ListHeaderBlock';
import type { RequestInputs } from './useListRequests';
import type { ListScrollInputs } from './useListScroll';

/** What the frame says of its list. The screen adds its rows, and returns what the list is drawn with. */
export interface ListSettings<Item = any> extends AppListProps<Item> {
  searchTerm: string;
  searchToggled: boolean;
  /** Something is searched for. */
  isSearch: boolean;
}

interface ListLook<Item> {
  data?: AppListProps<Item>['data'];
  /** Rows under headings, in the place of `data`. */
  sections?: AppListProps<Item>['sections'];
  getListProps: (settings: ListSettings<Item>) => AppListProps<Item>;
  /** What shows until the first page is there; by default the outline of rows with a face and a line of text. */
  placeholder?: ReactElement | null;
  /** Shows a small spinner until then. */
  smallInitialSpinner?: boolean;
  /** Further pages come when a button is pressed. */
  enableManualLoad?: boolean;
  extraData?: unknown;
  listStyle?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  listWrapStyle?: StyleProp<ViewStyle>;
  progressViewOffsetAndroid?: number;
  /** Room at the top that something else takes. The list rests below it, at the scroll position 0. */
  contentInset?: { top?: number };
  contentOffset?: unknown;
}

interface HeaderLook {
  /** The filter row stays while the rest of the header scrolls away. */
  stickyFilters?: boolean;
  /** For custom code that draws the bar's right part. */
  headerAction?: unknown;
  /** For custom code that draws a part of the header. */
  headerIcon?: IconRecord;
  disableNav?: boolean;
  animateProfileNavBackground?: boolean;
  /** Lets the header follow the list while it is pulled down. */
  disableAnimatedListHeaderIOS?: boolean;
  /** Draws a strip in the header's colour behind the status bar. */
  showFakeStatusBar?: boolean;
}

export interface SearchMotion {
  /** In milliseconds. */
  searchFocusedAnimationDuration?: number;
  holdSearchAnimationWhileRefreshing?: boolean;
}

/** A list screen: what it lists, how it asks for it, and what stands above it. */
export interface IndexScreenProps<Item = any>
  extends
    Omit<RequestInputs, 'searchTerm' | 'advancedSearchParams' | 'onOtherRows' | 'isAtTop'>,
    Omit<AnimatedScreenHeaderProps, 'scrollY' | 'disabled' | 'scrollRange'>,
    LayoutInputs,
    HeaderBlockInputs,
    ListScrollInputs,
    ListAccessProps,
    ListLook<Item>,
    HeaderLook,
    SearchMotion {
  filter?: string;
  navigation?: AnimatedScreenHeaderProps['navigation'];
  /** Without a count the filter bar shows none. */
  getCount: (filter: any) => number | undefined;
}
