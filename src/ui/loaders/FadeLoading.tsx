import { useState, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

interface Props {
  style?: StyleProp<ViewStyle>;
  primaryColor?: string;
  secondaryColor?: string;
  /** Of one pulse, in milliseconds. */
  duration?: number;
  visible?: boolean;
  animated?: boolean;
  children?: ReactNode;
}

/** The phone runs it by itself, so that a busy app doesn't hold it up. */
const pulse = (primary: string, secondary: string, duration: number) => ({
  animationName: {
    '0%': { backgroundColor: primary },
    '62.5%': { backgroundColor: secondary },
    '100%': { backgroundColor: primary },
  },
  animationDuration: duration,
  animationIterationCount: 'infinite' as const,
  animationTimingFunction: 'linear' as const,
});

/** A block whose colour pulses. It keeps the look that it is created with; only the pulse can be stopped later. */
export const FadeLoading = ({ animated = true, ...look }: Props) => {
  const [first] = useState(look);
  const { primaryColor = 'lightgray', secondaryColor = 'whitesmoke', duration = 2000, visible = true } = first;
  if (!visible) return null;
  return (
    <Animated.View
      style={[
        styles.block,
        { backgroundColor: primaryColor },
        animated && pulse(primaryColor, secondaryColor, duration),
        first.style,
      ]}
    >
      {look.children}
    </Animated.View>
  );
};

const styles = StyleSheet.create({ block: { padding: 5, borderRadius: 4 } });
