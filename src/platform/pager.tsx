import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type PagerRef = { setPage(page: number, animated?: boolean): void };

export type PagerProps = {
  /** One child a page, in reading order: right to left they stand the other way round. */
  children: ReactNode;
  initialPage?: number;
  onPageSelected?: (page: number) => void;
  scrollEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PagerRef>;
};

/** Pages side by side, one shown at a time, turned with a swipe. */
export function Pager(_props: PagerProps): ReactNode {
  return null;
}
