import { Children, type ComponentRef, type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import {
  ScrollView,
  useWindowDimensions,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import PagerView from 'react-native-pager-view';
import { sideScroll } from '../sideScroll';

export type PagerRef = { setPage(page: number, animated?: boolean): void };

export type PagerProps = {
  /** One child a page, in reading order: right to left they stand the other way round. */
  children: ReactNode;
  initialPage?: number;
  onPageSelected?: (page: number) => void;
  scrollEnabled?: boolean;
  /** How much of the pages before and after shows at the edges, for a pager as wide as the window. */
  peek?: number;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PagerRef>;
};

/** The native pager cuts its pages off at its own edges. */
function PeekingPager({ ref, children, initialPage = 0, onPageSelected, scrollEnabled, peek = 0, style }: PagerProps) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const pageWidth = useWindowDimensions().width - 2 * peek;
  const selected = useRef(initialPage);
  /** Laying the row out scrolls it too. */
  const isTurned = useRef(false);
  const pages = Children.toArray(children);
  const placeOf = (page: number) => ({
    x: sideScroll.toOffset(page * pageWidth, (pages.length - 1) * pageWidth),
    y: 0,
  });
  useImperativeHandle(ref, () => ({
    setPage(page, animated = true) {
      isTurned.current = true;
      row.current?.scrollTo({ ...placeOf(page), animated });
    },
  }));
  const tellPage = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const page = Math.round(sideScroll.fromStart(nativeEvent) / pageWidth);
    if (!isTurned.current || page === selected.current || !pages[page]) return;
    selected.current = page;
    onPageSelected?.(page);
  };
  return (
    <ScrollView
      ref={row}
      testID="peeking-pager"
      horizontal
      showsHorizontalScrollIndicator={false}
      scrollEnabled={scrollEnabled}
      snapToInterval={pageWidth}
      disableIntervalMomentum
      decelerationRate="fast"
      contentOffset={placeOf(initialPage)}
      // Also after the phone was turned, and on Android, which begins at the first page in some languages.
      onContentSizeChange={() => row.current?.scrollTo({ ...placeOf(selected.current), animated: false })}
      scrollEventThrottle={16}
      onScrollBeginDrag={() => void (isTurned.current = true)}
      onScroll={tellPage}
      style={[{ flex: 1 }, style]}
      contentContainerStyle={{ paddingHorizontal: peek }}
    >
      {pages.map((page, index) => (
        <View key={index} style={{ width: pageWidth }}>
          {page}
        </View>
      ))}
    </ScrollView>
  );
}

/** Pages side by side, one shown at a time, turned with a swipe. */
export const Pager = (props: PagerProps) => (props.peek ? <PeekingPager {...props} /> : <NativePager {...props} />);

function NativePager({ ref, onPageSelected, style, ...props }: PagerProps) {
  const pager = useRef<PagerView>(null);
  useImperativeHandle(ref, () => ({
    setPage(page, animated = true) {
      if (animated) pager.current?.setPage(page);
      else pager.current?.setPageWithoutAnimation(page);
    },
  }));
  return (
    <PagerView
      {...props}
      ref={pager}
      style={[{ flex: 1 }, style]}
      onPageSelected={({ nativeEvent }) => onPageSelected?.(nativeEvent.position)}
    />
  );
}
