import { useEffect, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  isShown: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Lies over the whole screen; while it is gone, touches and screen readers reach what is below. */
export const FadingLayer = ({ isShown, style, children }: Props) => {
  const opacity = useState(() => new Animated.Value(0))[0];
  useEffect(
    () => Animated.timing(opacity, { toValue: isShown ? 1 : 0, duration: 300, useNativeDriver: true }).start(),
    [isShown, opacity],
  );
  return (
    <Animated.View
      aria-hidden={!isShown}
      pointerEvents={isShown ? 'auto' : 'none'}
      style={[StyleSheet.absoluteFill, { opacity }, style]}
    >
      {children}
    </Animated.View>
  );
};
