import { useIsFocused } from '@react-navigation/native';
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef, type RefObject } from 'react';
import { useAnimatedScrollHandler, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { isAndroid } from '@/platform/os';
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

const AFTER_RETURN = 100;

/**
 * When rows come in above, the list moves on by their height. Android's scroll view doesn't follow while another screen
 * has taken it out of the window, and would come back blank.
 */
const useCatchUp = (listRef: ListRef) => {
  const isFocused = useIsFocused();
  const left = useRef<number>(undefined);
  useEffect(() => {
    const { current: list } = listRef;
    if (!isAndroid || !list) return undefined;
    const place = () => list.getAbsoluteLastScrollOffset() - list.getFirstItemOffset();
    if (!isFocused) {
      left.current = place();
      return undefined;
    }
    const timer = setTimeout(() => {
      if (left.current === undefined || left.current === place()) return;
      list.scrollToOffset({ offset: list.getAbsoluteLastScrollOffset(), animated: false });
    }, AFTER_RETURN);
    return () => clearTimeout(timer);
  }, [isFocused, listRef]);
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
  useCatchUp(listRef);
  return { scrollY, listRef, onScroll: isAnimatedHandler(inputs.onScroll) ? inputs.onScroll! : follow };
};
