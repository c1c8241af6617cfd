import type { FlashListRef } from '@shopify/flash-list';
import { useRef, type RefObject } from 'react';
import { useAnimatedScrollHandler, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { useTabPress } from '../tabBar/useTabPress';

export type ListRef = RefObject<FlashListRef<any> | null>;

/** For a screen that follows the scrolling itself. */
export interface ListScrollInputs {
  scrollY?: SharedValue<number>;
  /** A handler of `useAnimatedScrollHandler`, which then keeps `scrollY` up to date. */
  onScroll?: ReturnType<typeof useAnimatedScrollHandler>;
  listRef?: ListRef;
}

export const scrollToOffset = (list: ListRef, offset: number) =>
  list.current?.scrollToOffset({ offset, animated: true });

/** A row that grows meanwhile would end a usual glide, since the list corrects its place. This one holds that back. */
const glideToTop = (list: ListRef) => {
  const { current } = list;
  // It leads to a row, of which an empty list has none.
  if (!current?.getLayout(0)) return scrollToOffset(list, 0);
  return current.scrollToIndex({ index: 0, viewOffset: -current.getFirstItemOffset(), animated: true });
};

const isAnimatedHandler = (handler: unknown) =>
  typeof handler === 'object' && handler !== null && 'workletEventHandler' in handler;

/** Where the list stands, told frame by frame to what moves with it. */
export const useListScroll = (inputs: ListScrollInputs) => {
  const ownPosition = useSharedValue(0);
  const ownRef: ListRef = useRef(null);
  const { scrollY = ownPosition, listRef = ownRef } = inputs;
  const follow = useAnimatedScrollHandler((event) => {
    scrollY.value = event.contentOffset.y;
  });
  useTabPress(() => glideToTop(listRef));
  return { scrollY, listRef, onScroll: isAnimatedHandler(inputs.onScroll) ? inputs.onScroll! : follow };
};
