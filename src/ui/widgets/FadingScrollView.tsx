/*
 * Wraps an animated scroll view and lays a fade over each of its two ends. Three shared values
 * drive the fades: the scrolled offset, the length of the content and the visible length, all
 * measured along the direction of scrolling. What is hidden before the start and beyond the end
 * follows from them and sets the opacity of each fade. The same values let the handle turn a
 * wanted offset or child into a scroll position.
 */
import { useImperativeHandle, type ReactNode, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LayoutRectangle, ScrollViewProps, StyleProp, ViewStyle } from 'react-native';
import Animated, {
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated';
import { isRtl } from '@/platform/layoutDirection';
import { sideScroll } from '@/platform/sideScroll';
import { rgba2hex, shadeColor } from '@/lib/colors';
import { between, type AnimatedNumber } from '../header';

/** This much beyond an edge shows that edge's fade in full. */
const FULL_FADE = 10;

export interface FadingScrollViewHandle {
  scrollToOffset: (offset: number, animated?: boolean) => void;
  /** Brings a child of a row that scrolls sideways into the middle. */
  scrollToMiddle: (child: LayoutRectangle) => void;
}

interface Props {
  ref?: Ref<FadingScrollViewHandle>;
  scrollViewProps?: Omit<ScrollViewProps, 'onScroll'>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Of what lies behind, which the content fades into. */
  color?: string;
  disableGradient?: boolean;
  children?: ReactNode;
}

type Edge = 'start' | 'end' | 'top' | 'bottom';

/** Where a fade runs out. Gradients know no start and end, while phones take the left of a style for its start. */
const opposite = (edge: Edge) => {
  if (edge === 'top') return 'bottom';
  if (edge === 'bottom') return 'top';
  // Left to right, 'start' gives true === false, so its fade runs out to the right. Right to left,
  // it gives true === true, and the fade runs out to the left.
  return (edge === 'start') === isRtl() ? 'left' : 'right';
};

const Fade = ({ edge, color, hidden }: { edge: Edge; color: string; hidden: AnimatedNumber }) => {
  // With nothing hidden the fade is invisible, so an end that has been reached looks plain.
  const opacity = useAnimatedStyle(() => ({ opacity: between(hidden.value, [0, FULL_FADE], [0, 1]) }));
  // A colour that `rgba2hex` gives nothing for is used as it was passed.
  const hex = rgba2hex(color) || color;
  const backgroundImage = `linear-gradient(to ${opposite(edge)}, ${shadeColor(hex, 1)}, ${shadeColor(hex, 0)})`;
  return <Animated.View pointerEvents="none" style={[styles.fade, styles[edge], { backgroundImage }, opacity]} />;
};

/** Scrolls, and shows by fading edges that there is more. */
export const FadingScrollView = (props: Props) => {
  const { ref, scrollViewProps = {}, containerStyle, color = '#fff', disableGradient, children } = props;
  const isSideways = Boolean(scrollViewProps.horizontal);

  const scroll = useAnimatedRef<Animated.ScrollView>();
  const offset = useSharedValue(0);
  const length = useSharedValue(0);
  const visible = useSharedValue(0);
  // Content of 1000 in a view of 400, scrolled by 250, leaves 1000 - 400 - 250 = 350 beyond the
  // end. Content shorter than the view gives a negative number.
  const beyondEnd = useDerivedValue(() => length.value - visible.value - offset.value);

  const onScroll = useAnimatedScrollHandler((event) => {
    // Sideways, the offset counts from the start of the row, which is on the right in
    // right-to-left layouts, so that it fits the 'start' and 'end' fades.
    offset.value = isSideways ? sideScroll.fromStart(event) : event.contentOffset.y;
  });
  const scrollToOffset = (to: number, animated = true) => {
    const range = length.get() - visible.get();
    // Right to left, an iPhone would push a short row away from its start.
    if (isSideways && range < 0) return;
    const x = sideScroll.toOffset(to, range);
    scroll.current?.scrollTo({ animated, ...(isSideways ? { x } : { y: to }) });
  };
  useImperativeHandle(ref, () => ({
    scrollToOffset,
    scrollToMiddle: ({ x, width }) => {
      const middle = x + width / 2;
      // `x` counts from the left, but offsets count from the start. A child at 300 that is 100
      // wide has its middle at 350; in a row of 1000 that is 650 from the start when right to
      // left. With 400 visible, the row scrolls to 150 or 450. A child close to the start would
      // give a negative offset, hence the lower limit of 0.
      const fromStart = isRtl() ? length.get() - middle : middle;
      scrollToOffset(Math.max(0, fromStart - visible.get() / 2));
    },
  }));

  return (
    <View style={containerStyle}>
      <Animated.ScrollView
        {...scrollViewProps}
        ref={scroll}
        showsHorizontalScrollIndicator={false}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        onContentSizeChange={(width, height) => {
          // This handler stands after the spread props and replaces the owner's, so it has to call
          // that one itself. The same goes for `onLayout`.
          length.set(isSideways ? width : height);
          scrollViewProps.onContentSizeChange?.(width, height);
        }}
        onLayout={(event) => {
          const { width, height } = event.nativeEvent.layout;
          visible.set(isSideways ? width : height);
          scrollViewProps.onLayout?.(event);
        }}
      >
        {children}
      </Animated.ScrollView>
      {!disableGradient && (
        <>
          <Fade edge={isSideways ? 'start' : 'top'} color={color} hidden={offset} />
          <Fade edge={isSideways ? 'end' : 'bottom'} color={color} hidden={beyondEnd} />
        </>
      )}
    </View>
  );
};

const across = { top: 0, bottom: 0, width: '15%' } as const;
const along = { left: 0, right: 0, height: '15%' } as const;
const styles = StyleSheet.create({
  fade: { position: 'absolute' },
  start: { ...across, start: 0 },
  end: { ...across, end: 0 },
  top: { ...along, top: 0 },
  bottom: { ...along, bottom: 0 },
});
