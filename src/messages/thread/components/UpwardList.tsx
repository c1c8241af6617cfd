import { useCallback, useImperativeHandle, useMemo, useRef, useState, type ReactElement, type Ref } from 'react';
import {
  FlatList,
  PixelRatio,
  StyleSheet,
  type FlatListProps,
  type ListRenderItemInfo,
  type NativeScrollEvent,
} from 'react-native';
import { isAndroid } from '@/platform/os';
import { useScreenReaderRuns } from '@/platform/screenReader';
import { makeSeenRows, RowPlaceContext, SeenRowsContext } from '@/ui/react/rowInView';

export interface UpwardListHandle {
  scrollToNewest: () => void;
}

interface Props<Item> extends FlatListProps<Item> {
  ref: Ref<UpwardListHandle>;
  /** The newest first. */
  data: readonly Item[];
  renderItem: (row: ListRenderItemInfo<Item>) => ReactElement | null;
  onEndReached?: () => void;
}

/**
 * Nearer to the newest message than this, a reader is taken along to the next one. It spans a message or two, since the
 * second of two quick ones comes while the list still glides to the first. Android counts in pixels.
 */
const NEAR_NEWEST = isAndroid ? PixelRatio.getPixelSizeForLayoutSize(150) : 150;

/** A conversation's list that runs from the top downwards. It follows its end until somebody scrolls up. */
function DownwardList<Item>({ ref, data, renderItem, ...props }: Props<Item>) {
  const { onEndReached, onEndReachedThreshold, ListFooterComponent, ...others } = props;
  const list = useRef<FlatList<Item>>(null);
  const scroll = useRef({ y: 0, isFollowing: true });
  const oldestFirst = useMemo(() => [...data].reverse(), [data]);
  useImperativeHandle(ref, () => ({ scrollToNewest: () => list.current?.scrollToEnd() }));

  const follow = ({ contentOffset: { y }, contentSize, layoutMeasurement }: NativeScrollEvent) => {
    const isAtEnd = y + layoutMeasurement.height > contentSize.height - 1;
    scroll.current = { y, isFollowing: isAtEnd || (scroll.current.isFollowing && y >= scroll.current.y) };
  };
  return (
    <FlatList
      {...others}
      ref={list}
      data={oldestFirst}
      renderItem={(row) => renderItem({ ...row, index: data.length - 1 - row.index })}
      initialNumToRender={20}
      onStartReached={onEndReached}
      onStartReachedThreshold={onEndReachedThreshold}
      ListHeaderComponent={ListFooterComponent}
      maintainVisibleContentPosition={{ minIndexForVisible: 0 }}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
      onContentSizeChange={() => scroll.current.isFollowing && list.current?.scrollToEnd({ animated: false })}
      contentContainerStyle={styles.atBottom}
    />
  );
}

function InvertedList<Item>({ ref, ...props }: Props<Item>) {
  const list = useRef<FlatList<Item>>(null);
  const [hasScrolled, setHasScrolled] = useState(false);
  // A phone that keeps the list's place for a new row would stop an animation that is under way.
  const scrollToNewest = () => list.current?.scrollToOffset({ offset: 0, animated: false });
  useImperativeHandle(ref, () => ({ scrollToNewest }));
  return (
    <FlatList
      {...props}
      ref={list}
      inverted
      onScroll={({ nativeEvent }) => nativeEvent.contentOffset.y > 0 && setHasScrolled(true)}
      // A new message moves nobody who reads further up. Too short to scroll, a list with this would draw no more rows.
      maintainVisibleContentPosition={
        hasScrolled ? { minIndexForVisible: 0, autoscrollToTopThreshold: NEAR_NEWEST } : undefined
      }
    />
  );
}

/**
 * A list from the bottom upwards. Android's screen reader would go through an inverted one from new to old, so it gets
 * another.
 */
export function UpwardList<Item>(props: Props<Item>) {
  const isHeard = useScreenReaderRuns();
  const isDownward = isHeard && isAndroid;
  const { data, renderItem } = props;
  const last = data.length - 1;
  const [seenRows] = useState(makeSeenRows);
  const renderRow = useCallback(
    (row: ListRenderItemInfo<Item>) => (
      <RowPlaceContext value={isDownward ? last - row.index : row.index}>{renderItem(row)}</RowPlaceContext>
    ),
    [isDownward, last, renderItem],
  );
  const List = isDownward ? DownwardList : InvertedList;
  return (
    <SeenRowsContext value={seenRows}>
      <List {...props} renderItem={renderRow} onViewableItemsChanged={seenRows.onViewableItemsChanged} />
    </SeenRowsContext>
  );
}

const styles = StyleSheet.create({ atBottom: { flexGrow: 1, justifyContent: 'flex-end' } });
