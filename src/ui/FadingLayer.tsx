import { useEffect, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { onBackPress } from '@/platform/backButton';

interface Props {
  isShown: boolean;
  /** The person presses Android's back button. */
  onRequestClose: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Lies over the whole screen; while it is gone, touches and screen readers reach what is below. */
export const FadingLayer = ({ isShown, onRequestClose, style, children }: Props) => {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(
    () => Animated.timing(opacity, { toValue: isShown ? 1 : 0, duration: 300, useNativeDriver: true }).start(),
    [isShown, opacity],
  );
  useEffect(() => {
    if (!isShown) return undefined;
    return onBackPress(() => {
      onRequestClose();
      return true;
    });
  }, [isShown, onRequestClose]);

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
