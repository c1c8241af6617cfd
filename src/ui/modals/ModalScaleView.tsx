/*
 * Draws the screen behind a sheet as a card that can shrink, round its upper corners and fade
 * while the sheet is open. The state given from outside becomes one target, 0 or 1, for two shared
 * values, and the animated style is worked out from these. A screen can hold that state with the
 * hook at the end, while the wrapper for the whole app derives it from a boolean.
 */
import { useCallback, useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { hasNotch, isIos } from '@/platform/os';
import { Behind } from '../overlays/Behind';

/** The screen behind a sheet. */
export const ModalBgState = { closed: 'closeModal', open: 'openModal' } as const;
export type ModalBgState = (typeof ModalBgState)[keyof typeof ModalBgState];

interface Props {
  modalState: ModalBgState;
  enabled?: boolean;
  /** Leaves only the dimming. */
  disableScaling?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const STEP_BACK = isIos && hasNotch() ? 0.1 : 0.05;
const ROUNDED = isIos ? 10 : 0;

/** Steps back like a card while a sheet is open over it. */
export const ModalScaleView = ({ modalState, enabled = true, disableScaling = false, style, children }: Props) => {
  const away = useSharedValue(0);
  const dimmed = useSharedValue(0);
  useEffect(() => {
    // While disabled, both values stay where they are. Once enabled again, the effect runs anew
    // and takes up the current state.
    if (!enabled) return;
    const target = modalState === ModalBgState.open ? 1 : 0;
    away.set(withTiming(target, { duration: 300 }));
    // Without the clamp the spring would swing past its target, and the opacity past 0.5 or 1.
    dimmed.set(withSpring(target, { overshootClamping: true }));
  }, [enabled, modalState, away, dimmed]);

  // Fully away on an iPhone with a notch, the card has a scale of 1 - 0.1 = 0.9 and corners of 10;
  // on other phones the scale is 0.95. The opacity ends at 0.5, so in `AppBehindSheet` the black
  // shows through.
  const card = useAnimatedStyle(() => ({
    opacity: 1 - 0.5 * dimmed.value,
    borderTopLeftRadius: ROUNDED * away.value,
    borderTopRightRadius: ROUNDED * away.value,
    transform: [{ scale: disableScaling ? 1 : 1 - STEP_BACK * away.value }],
  }));
  return <Animated.View style={[styles.card, card, style]}>{children}</Animated.View>;
};

interface BehindProps extends Pick<Props, 'enabled' | 'children'> {
  isOpen: boolean;
}

/** The app behind one of its own sheets; screen readers skip it while that is open. */
export const AppBehindSheet = ({ isOpen, ...card }: BehindProps) => (
  <Behind isCovered={isOpen} style={styles.behind}>
    <ModalScaleView {...card} modalState={isOpen ? ModalBgState.open : ModalBgState.closed} />
  </Behind>
);

/** The state of a screen's own ModalScaleView. */
export const useModalBg = () => {
  const [cardModalBgState, setState] = useState<ModalBgState>(ModalBgState.closed);
  // Keeps its identity between renders, so that memos and effects that depend on it don't run
  // again.
  const openCardModalBg = useCallback(() => setState(ModalBgState.open), []);
  const closeCardModalBg = useCallback(() => setState(ModalBgState.closed), []);
  return { cardModalBgState, openCardModalBg, closeCardModalBg };
};

const styles = StyleSheet.create({
  card: { flex: 1, backgroundColor: '#fff', overflow: 'hidden' },
  behind: { backgroundColor: '#000' },
});
