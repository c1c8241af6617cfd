import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isIos } from '@/platform/os';
import { getTabBarAvoidingStyle } from '../device/scrolling';
import { isMainNavigator } from '../tabBar';
import { correctBottomSafeArea, LIST_PROGRESS_VIEW_OFFSET_ANDROID, useTheme } from '../theme';
import { useKeyboard } from '../device/useKeyboard';
import { useReactonsVisible } from '../react/useReactonsVisible';
import type { IndexScreenProps, ListSettings } from './indexScreenProps';
import { AnimatedSectionList, AnimatedVirtualizedList } from './listKinds';
import { hasRowsOfOtherSearch, type ListInputs } from './listRequests';
import type { ListRequests } from './useListRequests';
import type { ListSearch } from './useListSearch';
import { RowPlaceholders } from './RowPlaceholders';

const noRow = () => null;

/** Before longer numbers stands a dash: else 12 in the row 3 would be taken for 1 in the row 23. */
const placeOf = (index: number) => (index > 9 ? `-${index}` : index);

/** A page that arrives while the list changes may bring a record again, so its place is part of the key. */
const keyExtractorOf = (filter?: string) => (item: any, index: number) =>
  `${item?.id ?? item}${placeOf(index)}${filter ?? ''}`;

/** Keeps the last row above tab bar, home indicator and keyboard. */
const useClearBottom = ({ contentContainerStyle }: IndexScreenProps) => {
  const route = useRoute();
  const { bottom } = useSafeAreaInsets();
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const style = [{ paddingBottom: correctBottomSafeArea(bottom) }, contentContainerStyle];
  return getTabBarAvoidingStyle(route, style, keyboardShown, keyboardHeight);
};

const spinnerOffset = ({ progressViewOffsetAndroid, stickyFilters }: IndexScreenProps, topSpace: number) =>
  isIos ? topSpace : (progressViewOffsetAndroid ?? LIST_PROGRESS_VIEW_OFFSET_ANDROID + (stickyFilters ? 20 : 0));

/** A list keeps its rows while its own search is on its way. If that fails, or they are another screen's, they go. */
const useRowsToHide = (inputs: ListInputs) => {
  const { searchTerm, filter } = inputs;
  const isOther = hasRowsOfOtherSearch(inputs);
  const [lastOwn, setLastOwn] = useState<string>();
  if (!isOther && lastOwn !== searchTerm) setLastOwn(searchTerm);
  return isOther && (inputs.getSearchTerm?.(filter) !== lastOwn || Boolean(inputs.getErrorMessage(filter)));
};

/** All that the frame knows of its list, for the screen to complete. */
export const useListSettings = (
  props: IndexScreenProps,
  search: Pick<ListSearch, 'searchTerm' | 'searchToggled'>,
  requests: ListRequests,
  topSpace: number,
): ListSettings => {
  const { filter, smallInitialSpinner, enableManualLoad, sections } = props;
  const { global, colors } = useTheme();
  const { reactonsState } = useReactonsVisible();
  const bottom = useClearBottom(props);
  const isRendered = isMainNavigator(useRoute());

  const state = props.getLoadingState(filter);
  const hidesRows = useRowsToHide({ ...props, searchTerm: search.searchTerm });
  const loaded = props.getLastLoadedPage(filter) > 0 && !hidesRows;
  const isSmallStart = Boolean(smallInitialSpinner) && !loaded;
  const failed = Boolean(props.getErrorMessage(filter));
  // Whoever presses the button after a failure wants to try again.
  const loadByHand = failed ? requests.listRetry : requests.listLoadMore;

  return {
    isLastPage: props.getIsLastPage(filter),
    loaded,
    loading: state === 'loading' || (isSmallStart && state === 'refreshing'),
    refreshing: state === 'refreshing' && !isSmallStart,
    failed,
    onRetry: requests.listRetry,
    placeholder: props.placeholder === undefined && !smallInitialSpinner ? <RowPlaceholders /> : props.placeholder,
    renderItem: noRow,
    emptyText: { title: '', webIcon: '', icon: null, color: '' },

    data: hidesRows ? [] : props.data,
    sections: hidesRows && sections ? [] : sections,
    extraData: props.extraData,
    keyExtractor: keyExtractorOf(filter),
    ListComponent: sections ? AnimatedSectionList : AnimatedVirtualizedList,
    stickySectionHeadersEnabled: true,

    searchTerm: search.searchTerm,
    searchToggled: search.searchToggled,
    isSearch: search.searchTerm !== '',

    onRefresh: requests.listRefresh,
    onEndReached: enableManualLoad ? () => {} : requests.listLoadMore,
    ...(enableManualLoad && { enableManualLoad, onManualLoadMore: loadByHand }),

    global,
    colors,
    style: props.listStyle,
    refreshColor: colors.textIconColor,
    progressViewOffset: spinnerOffset(props, topSpace),
    isRenderedInMainNavigator: isRendered,
    scrollEnabled: !reactonsState,
    scrollEventThrottle: 1,
    keyboardShouldPersistTaps: 'handled',
    ...bottom,
  };
};
