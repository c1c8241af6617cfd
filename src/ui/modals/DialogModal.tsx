/*
 * Shows content in a window over a dimmed screen. `DialogModal` turns `visible` into calls of
 * `open` and `close`, and `usePhase` answers whether the window is there, open or aside. While it
 * is there, a portal holds a `Dialog`, which fades and scales its content inside a `ModalLayer`.
 */
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTheme } from '../theme';
import { ModalLayer, type ModalLayerProps } from './ModalLayer';
import { Portal } from './portal';
import { usePhase, type Told } from './usePhase';
import { useRoomForKeyboard } from './useRoomForKeyboard';

interface Props extends Omit<ModalLayerProps, 'isOpen' | 'isAside'>, Told {
  visible: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const Dialog = ({ isOpen, style, children, ...layer }: ModalLayerProps & Pick<Props, 'style' | 'children'>) => {
  const { global } = useTheme();
  const shown = useSharedValue(0);
  // Both styles below read this one value, so dimming and window stay in step. Halfway, at 0.5,
  // the opacity is 0.5 and the scale 0.95.
  useEffect(() => shown.set(withTiming(isOpen ? 1 : 0, { duration: 200 })), [isOpen, shown]);
  const dimming = useAnimatedStyle(() => ({ opacity: shown.value }));
  const growing = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ scale: 0.9 + 0.1 * shown.value }],
  }));
  // The room around the window is `box-none`, so a touch beside the window reaches the layer's
  // backdrop.
  return (
    <ModalLayer {...layer} isOpen={isOpen} dimming={dimming}>
      <Animated.View pointerEvents="box-none" style={[styles.room, useRoomForKeyboard(true, 48)]}>
        <Animated.View style={[global.dialogPopup, styles.dialog, style, growing]}>{children}</Animated.View>
      </Animated.View>
    </ModalLayer>
  );
};

/** A window in the middle of the dimmed screen. */
export const DialogModal = ({ visible, onRequestClose, closeOnOverlayTap, style, children, ...told }: Props) => {
  const { isThere, open, close, ...phase } = usePhase({ onLeft: onRequestClose, ...told });
  useEffect(() => (visible ? open() : close()), [visible, open, close]);
  // `isThere` decides, not `visible`, so the window can stay mounted while it fades out.
  if (!isThere) return null;
  return (
    <Portal isAside={phase.isAside}>
      <Dialog {...phase} onRequestClose={onRequestClose} closeOnOverlayTap={closeOnOverlayTap} style={style}>
        {children}
      </Dialog>
    </Portal>
  );
};

const styles = StyleSheet.create({
  room: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24, paddingTop: 48 },
  dialog: { width: '100%', maxWidth: 360, flexShrink: 1 },
});
