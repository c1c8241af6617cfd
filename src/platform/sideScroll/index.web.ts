import { isRtl } from '../layoutDirection';
import type * as Phone from './index';

/** Right to left, browsers count the way that was scrolled below zero. */
export const sideScroll: typeof Phone.sideScroll = {
  fromStart: ({ contentOffset }) => {
    'worklet';
    return Math.abs(contentOffset.x);
  },
  toOffset: (way) => (isRtl() ? -way : way),
};
