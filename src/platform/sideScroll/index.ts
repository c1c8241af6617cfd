import type { NativeScrollEvent } from 'react-native';
import { isRtl } from '../layoutDirection';

/** In a language written from right to left a row starts at its right, while both phones count from its left. */
const countsFromEnd = isRtl();

/** Rows that scroll sideways, told by the way from their start, whichever side that is on. */
export const sideScroll = {
  fromStart: ({
    contentOffset,
    contentSize,
    layoutMeasurement,
  }: Pick<NativeScrollEvent, 'contentOffset' | 'contentSize' | 'layoutMeasurement'>): number => {
    'worklet';
    return countsFromEnd ? contentSize.width - layoutMeasurement.width - contentOffset.x : contentOffset.x;
  },
  /** The offset that the phone is given, in a row that can be scrolled so far. */
  toOffset: (way: number, range: number): number => (countsFromEnd ? range - way : way),
};
