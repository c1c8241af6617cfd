import { useEffect, useEffectEvent, useRef } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useAnimatedReaction, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDispatch } from 'react-redux';
import type { AppPageBlock } from '@/api/records';
import type { Id } from '@/lib/id';
import { DEVICE_HEIGHT } from '@/ui/theme';
import { blockContent } from '../actions';
import { maxChunkLimit } from '../widgets/loading/chunks';

/** How far the page is scrolled when a row is fully in view, or fills half the screen. Unknown until it is laid out. */
function offsetShowing(row: number, heights: (number | undefined)[], topSpace: number) {
  let bottom = topSpace;
  for (let at = 0; at <= row; at++) {
    const height = heights[at];
    if (height === undefined) return Infinity;
    bottom += at < row ? height : Math.min(height, DEVICE_HEIGHT / 2);
  }
  return bottom - DEVICE_HEIGHT;
}

/**
 * Asks for a page's further widgets as their rows come into view, and gives the handler for the rows' layouts. It adds
 * up their heights itself: in a browser a list isn't told when a row moves because one above it has shrunk.
 */
export function useChunkRequests(
  pageId: Id | undefined,
  blocks: readonly AppPageBlock[],
  scrollY: SharedValue<number>,
  topSpace: number,
) {
  const dispatch = useDispatch();
  const ids = blocks.map(({ generatedId }) => generatedId);
  // By block, since a row that only moves is not laid out again.
  const heightOf = useRef(new Map<string | undefined, number>());
  const highest = useRef(0);
  const nextOffset = useSharedValue(Infinity);

  const requestReached = () => {
    const heights = ids.map((id) => heightOf.current.get(id));
    const offsetOfNext = () => offsetShowing((highest.current + 1) * maxChunkLimit, heights, topSpace);
    // A fast scroll may pass a whole chunk.
    while (pageId && offsetOfNext() <= scrollY.get()) dispatch(blockContent.request(pageId, ++highest.current));
    nextOffset.set(offsetOfNext());
  };
  useAnimatedReaction(
    () => scrollY.value >= nextOffset.value,
    (isReached) => {
      if (isReached) scheduleOnRN(requestReached);
    },
  );

  // The stored page shows first. The site's may have other widgets in the chunks that were already asked for.
  const startOver = useEffectEvent(() => {
    highest.current = 0;
    requestReached();
  });
  const allIds = ids.join();
  useEffect(() => startOver(), [allIds]);

  return (row: number, { nativeEvent: { layout } }: LayoutChangeEvent) => {
    // A screen that is covered has no size in the browser.
    if (!layout.width) return;
    heightOf.current.set(ids[row], layout.height);
    requestReached();
  };
}
