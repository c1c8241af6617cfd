import { Children, type ComponentRef, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  Dimensions,
  ScrollView,
  View,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import PagerView, { type PagerViewProps } from 'react-native-pager-view';
import { sideScroll } from '../sideScroll';

export type PagerRef = { setPage(page: number, animated?: boolean): void };

export type PagerProps = {
  /** One child a page, in reading order: right to left they stand the other way round. */
  children: ReactNode;
  initialPage?: number;
  onPageSelected?: (page: number) => void;
  /** Only without `peek`: there `onPageSelected` comes at rest. */
  onPageScroll?: PagerViewProps['onPageScroll'];
  scrollEnabled?: boolean;
  /** How much of the pages before and after shows at the edges. */
  peek?: number;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PagerRef>;
};

/** The native pager cuts its pages off at its own edges. */
function PeekingPager({ ref, children, initialPage = 0, onPageSelected, scrollEnabled, peek = 0, style }: PagerProps) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const [width, setWidth] = useState(() => Dimensions.get('window').width);
  const pageWidth = width - 2 * peek;
  // Here iOS counts from the row's start in every language. Where Android doesn't, the first layout mends it.
  const [start] = useState({ x: initialPage * pageWidth, y: 0 });
  const selected = useRef(initialPage);
  /** Laying the row out scrolls it too, also after the phone was turned or unfolded. Nobody has turned a page then. */
  const isAtPage = useRef(false);
  const pages = Children.toArray(children);
  const scrollTo = (page: number, animated: boolean) => {
    const x = sideScroll.toOffset(page * pageWidth, (pages.length - 1) * pageWidth);
    row.current?.scrollTo({ x, animated });
  };
  useImperativeHandle(ref, () => ({
    setPage(page, animated = true) {
      isAtPage.current = true;
      scrollTo(page, animated);
    },
  }));
  const fitPages = ({ nativeEvent }: LayoutChangeEvent) => {
    if (Math.abs(nativeEvent.layout.width - width) < 1) return;
    isAtPage.current = false;
    setWidth(nativeEvent.layout.width);
  };
  const tellPage = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const page = Math.round(sideScroll.fromStart(nativeEvent) / pageWidth);
    if (page === selected.current) isAtPage.current = true;
    else if (isAtPage.current && pages[page]) {
      selected.current = page;
      onPageSelected?.(page);
    }
  };
  return (
    <ScrollView
      ref={row}
      testID="peeking-pager"
      horizontal
      showsHorizontalScrollIndicator={false}
      scrollEnabled={scrollEnabled}
      // Android cuts off what is left of a pixel, and would stray from the pages bit by bit.
      snapToInterval={pageWidth + 0.01}
      disableIntervalMomentum
      decelerationRate="fast"
      contentOffset={start}
      onContentSizeChange={() => scrollTo(selected.current, false)}
      onLayout={fitPages}
      scrollEventThrottle={16}
      onScrollBeginDrag={() => void (isAtPage.current = true)}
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
