import { useEffect, useEffectEvent, useRef, useState, type ComponentRef, type ReactNode } from 'react';
import { Animated, StyleSheet, type StyleProp, type View, type ViewStyle } from 'react-native';
import { holdWindow } from '@/platform/modalWindow';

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
    () => Animated.timing(opacity, { toValue: isShown ? 1 : 0, duration: 300, useNativeDriver: true }).start(),
    [isShown, opacity],
  );
  const layer = useRef<ComponentRef<typeof View>>(null);
  const close = useEffectEvent(onRequestClose);
  useEffect(() => (isShown ? holdWindow(layer.current, () => close()) : undefined), [isShown]);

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
