/*
 * Turns the position of a dragging finger into scroll steps. The layout handler measures the
 * frame, the drag handlers compare the finger with its edges, and both share one mutable record,
 * so a new measurement causes no render. Only the switch that turns scrolling by hand off and on
 * is React state.
 */
import { useEffect, useMemo, useRef, useState, type ComponentRef } from 'react';
import type { View } from 'react-native';
import type Animated from 'react-native-reanimated';
import { useSharedValue, type AnimatedRef } from 'react-native-reanimated';

const STEP = 300;
const PAUSE = 1000;
const MEASURE_DELAY = 250;

/**
 * Until the frame is measured its end is Infinity, so no finger position counts as below the
 * bottom edge.
 */
const unmeasured = {
  contentHeight: 20,
  autoScrollBufferDistanceAddOn: 0,
  scrollContentYStart: 0,
  scrollContentYEnd: Infinity,
  lastScrolledAt: 0,
};

/** While an answer is dragged the card holds still, and scrolls only when the finger is at its top or bottom edge. */
export function useDragScrolling(scrollRef: AnimatedRef<Animated.ScrollView>) {
  const [scrollEnabled, setScrollEnabled] = useState(true);
  const scrollYSync = useSharedValue(0);
  const frame = useRef<ComponentRef<typeof View>>(null);
  // A copy, because the handlers write into it and the template is shared by all uses of the hook.
  const known = useRef({ ...unmeasured });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  // The frame ends where the button bar begins.
  const onLayout = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(
      () =>
        frame.current?.measureInWindow((_x, y, _width, height) =>
          Object.assign(known.current, { scrollContentYStart: y, scrollContentYEnd: y + height }),
        ),
      MEASURE_DELAY,
    );
  };

  const dragProps = useMemo(
    () => ({
      scrollRef,
      scrollOffset: scrollYSync,
      onDragStart: () => setScrollEnabled(false),
      onDragEnd: () => setScrollEnabled(true),
      onDragging: (pageY: number) => {
        const { scrollContentYStart, scrollContentYEnd, autoScrollBufferDistanceAddOn: buffer } = known.current;
        // With a frame from 100 to 700 and a buffer of 40, a finger at 120 scrolls up, one at 680
        // down, and one at 400 not at all.
        const step = pageY < scrollContentYStart + buffer ? -STEP : pageY > scrollContentYEnd - buffer ? STEP : 0;
        if (!step || Date.now() - known.current.lastScrolledAt < PAUSE) return;
        known.current.lastScrolledAt = Date.now();
        scrollRef.current?.scrollTo({ y: Math.max(0, scrollYSync.get() + step), animated: true });
      },
      autoScrollBufferDistanceBasedOnFreeOptions: (height: number, count: number, total: number) => {
        // A height of 260 is kept as 200, and a later, smaller one doesn't lower it. With 2 of 4
        // counted the buffer is 200 / 4 * 2 = 100. A total of 0 gives 0 instead of a division by
        // zero.
        if (known.current.contentHeight < height) known.current.contentHeight = height / 1.3;
        known.current.autoScrollBufferDistanceAddOn = total ? (known.current.contentHeight / total) * count : 0;
      },
    }),
    [scrollYSync, scrollRef],
  );

  return { scrollEnabled, frame, onLayout, dragProps };
}
