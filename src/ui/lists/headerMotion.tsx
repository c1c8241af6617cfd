import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { between, type AnimatedNumber } from '../header';
import { useTheme } from '../theme';

interface Props {
  height: number;
  scrollY: AnimatedNumber;
  children: ReactNode;
}

const useBlockStyle = (height: number): ViewStyle => ({
  height,
  justifyContent: 'flex-end',
  backgroundColor: useTheme().colors.headerBg,
});

/** A header among the rows. It scrolls away with them, but stays where it is while the list is pulled down. */
export const ScrollingHeader = ({ height, scrollY, isHeldOnPull, children }: Props & { isHeldOnPull: boolean }) => {
  const motion = useAnimatedStyle(() => ({
    transform: [{ translateY: isHeldOnPull ? Math.min(0, scrollY.value) : 0 }],
  }));
  return <Animated.View style={[useBlockStyle(height), motion]}>{children}</Animated.View>;
};

interface LayerProps extends Props {
  /** Room above it that something else takes. */
  above: number;
  /** How far it scrolls with the rows before it stays. */
  range: number;
}

/** A header over the rows, whose lower part stays on the screen. */
export const CollapsingHeader = ({ height, scrollY, above, range, children }: LayerProps) => {
  const motion = useAnimatedStyle(() => ({
    transform: [{ translateY: -between(scrollY.value, [0, Math.max(range, 1)], [0, range]) }],
  }));
  return (
    <Animated.View style={[styles.layer, { top: above }, motion]}>
      <View style={useBlockStyle(height)}>{children}</View>
    </Animated.View>
  );
};

const styles = StyleSheet.create({ layer: { position: 'absolute', start: 0, end: 0, zIndex: 1 } });
