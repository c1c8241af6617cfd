import { useEffect, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { hasNativeDriver } from '@/platform/animation';
import { useHeldWindow } from './useHeldWindow';

interface Props {
  isShown: boolean;
  /** Somebody pressed the back button or Escape. */
  onRequestClose: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Lies over the whole screen; while it is gone, touches and screen readers reach what is below. */
export const FadingLayer = ({ isShown, onRequestClose, style, children }: Props) => {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(
    () =>
      Animated.timing(opacity, { toValue: isShown ? 1 : 0, duration: 300, useNativeDriver: hasNativeDriver }).start(),
    [isShown, opacity],
  );
  const layer = useHeldWindow(isShown, onRequestClose);

  return (
    <Animated.View
      ref={layer}
      aria-hidden={!isShown}
      aria-modal={isShown}
      tabIndex={-1}
      pointerEvents={isShown ? 'auto' : 'none'}
      style={[StyleSheet.absoluteFill, styles.layer, { opacity }, style]}
    >
      {children}
    </Animated.View>
  );
};

// It takes the focus of a keyboard, but has no use for it itself.
const styles = StyleSheet.create({ layer: { outlineStyle: 'solid', outlineWidth: 0 } });
