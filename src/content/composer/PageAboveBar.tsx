import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { ComposerProps } from './types';
import { useBarMotion } from './useBarMotion';

type Props = Pick<ComposerProps, 'skipAdjustHeightForTabBar' | 'skipSoftInputModeRest'> & { children: ReactNode };

/** A composer's page, whose end rises with the bar when the keyboard comes. Its content pads by `bottomOffset`. */
export function PageAboveBar({ children, ...composer }: Props) {
  const { lift } = useBarMotion(composer);
  const rising = useAnimatedStyle(() => ({ marginBottom: lift.get() }));
  return <Animated.View style={[styles.page, rising]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({ page: { flex: 1 } });
