import type { ComponentType } from 'react';
import { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { isIos } from '@/platform/os';
import type { AnimatedNumber } from '../header';

export interface AnimatedScroll {
  /** How far the list was scrolled, for a header to follow. */
  adjustedScroll: AnimatedNumber;
  /** Goes to the list. */
  onScroll: ReturnType<typeof useAnimatedScrollHandler>;
}

/** Lets a screen's header follow its list. On iOS the list may start above 0, by the initial value. */
export const withAnimatedhandler =
  ({ adjustedScrollInitalValue: start = 0 } = {}) =>
  <Props extends AnimatedScroll>(Screen: ComponentType<Props>) => {
    const WithAnimatedHandler = (props: Omit<Props, keyof AnimatedScroll>) => {
      const adjustedScroll = useSharedValue(-start);
      const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
        adjustedScroll.value = contentOffset.y + (isIos ? start : 0);
      });
      return <Screen {...(props as Props)} adjustedScroll={adjustedScroll} onScroll={onScroll} />;
    };
    return WithAnimatedHandler;
  };
