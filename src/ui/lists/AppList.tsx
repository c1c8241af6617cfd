import { isList, type List } from 'immutable';
import { useMemo, type ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { SpinnerRow } from '../loaders';
import { useLook, type Look } from '../theme/look';
import { makeScrollViewRefreshFromProps, type RefreshInputs } from './AppRefreshControl';
import { EmptyListView, type EmptyText } from './EmptyListView';
import { FailedPage, FailedView } from './failures';
import { VirtualizedList, type ListKind, type ListKindProps } from './listKinds';
import { LoadMoreButton } from './LoadMoreButton';
import { useOnline } from '@/store/react/useOnline';

/** The first entry of the message threads' data, where the row of the archived ones is drawn. */
export const ARCHIVED_ITEM = 'archived';

interface OwnProps<Item> extends RefreshInputs, Look {
  data?: List<Item> | readonly Item[];
  ListComponent?: ListKind;
  innerRef?: ListKindProps['ref'];
  /** Without one, an empty list stays blank. */
  emptyText?: EmptyText;
  /** What shows in the rows' place until the first page is there. */
  placeholder?: ReactElement | null;

  /** At least one page is there. */
  loaded?: boolean;
  /** A further page is on its way. */
  loading?: boolean;
  isLastPage?: boolean;
  /** A screen's own flag; it wins over `refreshing`. */
  pullRefreshing?: boolean;
  /** The last request failed; `onRetry` asks again. */
  failed?: boolean;
  onRetry?: () => unknown;

  /** Further pages come when a button is pressed. */
  enableManualLoad?: boolean;
  onManualLoadMore?: () => unknown;
  isRenderedInMainNavigator?: boolean;

  contentContainerStyleForAndroidContentOffsetFix?: StyleProp<ViewStyle>;
  /** Both are for lists of an older kind. */
  windowSize?: number;
  headerInList?: boolean;
}
export type AppListProps<Item = any> = OwnProps<Item> & Omit<ListKindProps<Item>, keyof OwnProps<Item>>;

const keyOf = (item: any, index: number): string => (item?.id ? String(item.id) : `${item}${index}`);

const useItems = <Item,>(data: AppListProps<Item>['data']) => {
  const items = useMemo(() => (isList(data) ? (data as List<Item>).toArray() : (data as Item[] | undefined)), [data]);
  const hasArchivedRow = items?.[0] === ARCHIVED_ITEM;
  return { items, hasArchivedRow, isEmpty: (items?.length ?? 0) === (hasArchivedRow ? 1 : 0) };
};

/** What stands in the place of rows, if anything does. */
const substituteFor = (props: AppListProps, online: boolean) => {
  const { loaded, refreshing, pullRefreshing, loading, failed, emptyText, global } = props;
  if (online && failed) return <FailedView isList onRetry={props.onRetry} />;
  if (online && !loaded) return refreshing || loading ? props.placeholder : null;
  const isKnown = emptyText && !refreshing && !pullRefreshing;
  return isKnown ? <EmptyListView global={global} emptyText={emptyText} online={online} /> : null;
};

/** Every list of the app: pull to refresh, further pages, and what shows when there is nothing to show. */
export const AppList = <Item,>(props: AppListProps<Item>) => {
  const online = useOnline();
  const look = useLook(props);
  const { items, hasArchivedRow, isEmpty } = useItems(props.data);
  const {
    ListComponent = VirtualizedList,
    ListFooterComponent,
    innerRef,
    emptyText: _emptyText,
    placeholder,
    loaded,
    loading,
    isLastPage,
    pullRefreshing,
    failed,
    onRetry,
    enableManualLoad,
    onManualLoadMore,
    isRenderedInMainNavigator,
    contentContainerStyle,
    contentContainerStyleForAndroidContentOffsetFix,
    windowSize: _windowSize,
    headerInList: _headerInList,
    ...inputs
  } = props;
  const substitute = isEmpty ? substituteFor(props, online) : null;

  const renderFooter = () => {
    if (substitute && hasArchivedRow) return substitute;
    if (enableManualLoad && loaded && !isLastPage) {
      const button = { loading, isRenderedInMainNavigator, onPress: onManualLoadMore };
      return <LoadMoreButton {...look} {...button} />;
    }
    if (ListFooterComponent) return ListFooterComponent;
    if (loading && !substitute) return <SpinnerRow />;
    return failed && !isEmpty ? <FailedPage isList onRetry={onRetry} /> : null;
  };

  const refreshing = pullRefreshing ?? inputs.refreshing;
  const isRefreshable = typeof refreshing === 'boolean';
  // The placeholder tells by itself that something is coming.
  const isAwaitingRows = Boolean(placeholder) && substitute === placeholder;
  const { others, refreshControl } = makeScrollViewRefreshFromProps({
    ...inputs,
    refreshing: refreshing && !isAwaitingRows,
  });

  return (
    <ListComponent
      nestedScrollEnabled
      keyboardShouldPersistTaps="always"
      keyExtractor={keyOf}
      {...others}
      ref={innerRef}
      data={items}
      refreshControl={isRefreshable ? refreshControl : undefined}
      onEndReachedThreshold={inputs.onEndReachedThreshold || 0.5}
      contentContainerStyle={[contentContainerStyleForAndroidContentOffsetFix, contentContainerStyle]}
      ListEmptyComponent={hasArchivedRow ? null : substitute}
      ListFooterComponent={renderFooter()}
    />
  );
};
