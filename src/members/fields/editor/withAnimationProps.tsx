import { useCallback, type ComponentProps, type ComponentType } from 'react';
import type Animated from 'react-native-reanimated';
import { Easing, useAnimatedStyle, useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { LIST_FILTER_HEIGHT } from '@/ui/theme';

export interface AnimationProps {
  filterHeight: SharedValue<number>;
  /** Custom code relies on this spelling. */
  animatedheightStyle: ComponentProps<typeof Animated.View>['style'];
  updateFilterHeight: (height: number) => void;
}

/** Gives a screen a height for its row of filters, which can fold away. */
export const withAnimationProps = <Props extends object>(Screen: ComponentType<Props & AnimationProps>) =>
  function WithAnimationProps(props: Props) {
    const filterHeight = useSharedValue(LIST_FILTER_HEIGHT);
    const animatedheightStyle = useAnimatedStyle(() => ({ height: filterHeight.value, overflow: 'hidden' }));
    const updateFilterHeight = useCallback(
      (height: number) => filterHeight.set(withTiming(height, { duration: 300, easing: Easing.inOut(Easing.ease) })),
      [filterHeight],
    );
    return <Screen {...props} {...{ filterHeight, animatedheightStyle, updateFilterHeight }} />;
  };
