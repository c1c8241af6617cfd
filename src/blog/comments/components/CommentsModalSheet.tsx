/*
 * Slides its children up from below the window and down again as modalState changes. The effect
 * springs a shared value to its goal, and the animated style turns that value into a shift without
 * a React render for each frame.
 */
import { useEffect, useRef, type ComponentRef, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, type View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { ModalBgState } from '@/ui/modals';
import { useLedReader } from '@/ui/overlays/useHeldWindow';
import { BARHEIGHT } from '@/ui/theme';

interface Props {
  modalState: ModalBgState;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Springs up over nearly all of its screen. */
export function CommentsModalSheet({ modalState, style, children }: Props) {
  const { height } = useWindowDimensions();
  // Starts a full window height down, so a sheet that is mounted already open still springs in.
  const lowered = useSharedValue(height);
  const goal = modalState === ModalBgState.open ? 0 : height;
  // A damping ratio of 1 lets the spring settle without overshoot, which would lift the sheet's
  // lower edge off the bottom.
  useEffect(() => lowered.set(withSpring(goal, { duration: 300, dampingRatio: 1 })), [lowered, goal]);
  const moved = useAnimatedStyle(() => ({ transform: [{ translateY: lowered.get() }] }));
  const sheet = useRef<ComponentRef<typeof View>>(null);
  useLedReader(modalState === ModalBgState.open, sheet);
  return (
    <Animated.View ref={sheet} style={[styles.sheet, style, moved]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    ...StyleSheet.absoluteFill,
    top: BARHEIGHT + 14,
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    overflow: 'hidden',
  },
});
