import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pager } from '@/platform/pager';
import { PageDots } from '@/ui/loaders';

/** How many pages the pager holds on each side of the one that it starts at. */
const REACH = 25;
/** By then a swipe has come to rest. */
const SETTLING = 400;

interface Props {
  count: number;
  /** The current page; only a swipe changes it. */
  index: number;
  onIndexChange: (index: number) => void;
  scrollEnabled?: boolean;
  peek?: number;
  /** How many pages before and after the current one are drawn. Phones have no room for all pictures of a long list. */
  reach?: number;
  renderPage: (index: number) => ReactNode;
}

/** A pager whose cost doesn't grow with its list: it holds a stretch of the pages, and moves on near its end. */
export const LongPager = ({ count, index, onIndexChange, reach = 2, renderPage, ...pager }: Props) => {
  const [middle, setMiddle] = useState(index);
  // Phones tell of a page only at rest, which whoever leafs quickly doesn't wait for.
  const [nearest, setNearest] = useState(index);
  const first = Math.max(0, middle - REACH);
  const last = Math.min(count - 1, middle + REACH);

  const isNearEnd = (first > 0 && index - first < 2) || (last < count - 1 && last - index < 2);
  useEffect(() => {
    if (!isNearEnd) return undefined;
    const timer = setTimeout(() => setMiddle(index), SETTLING);
    return () => clearTimeout(timer);
  }, [isNearEnd, index]);

  const select = (position: number) => {
    const page = first + position;
    if (page !== index && page <= last) onIndexChange(page);
  };
  return (
    <Pager
      {...pager}
      key={middle}
      initialPage={middle - first}
      onPageSelected={select}
      onPageScroll={({ nativeEvent }) => setNearest(first + Math.round(nativeEvent.position + nativeEvent.offset))}
    >
      {Array.from({ length: last - first + 1 }, (_, at) => first + at).map((page) => (
        <View key={`view-pager-${page}`} collapsable={false} aria-hidden={page !== index} style={styles.page}>
          {[index, nearest].some((near) => Math.abs(page - near) <= reach) && renderPage(page)}
        </View>
      ))}
    </Pager>
  );
};

const MOST_DOTS = 15;

/** The dots of such a pager. Of a long list they show the pages around the current one. */
export const LongPagerDots = ({ count, index, bottom }: Pick<Props, 'count' | 'index'> & { bottom: number }) => {
  const totalPages = Math.min(count, MOST_DOTS);
  const first = Math.max(0, Math.min(index - Math.floor(MOST_DOTS / 2), count - totalPages));
  return (
    <View pointerEvents="none" style={[styles.dots, { bottom }]}>
      <PageDots totalPages={totalPages} currentPage={index - first} />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  dots: { position: 'absolute', alignSelf: 'center' },
});
