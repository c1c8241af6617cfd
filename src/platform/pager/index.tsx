import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import PagerView from 'react-native-pager-view';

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
export function Pager({ ref, onPageSelected, style, ...props }: PagerProps) {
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
