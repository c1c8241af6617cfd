import { useEffect, useEffectEvent, useRef, useState, type ComponentRef, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { holdWindow } from '@/platform/modalWindow';
import { isIos } from '@/platform/os';
import { DEVICE_HEIGHT } from '../theme';
import { useKeyboard } from '../useKeyboard';
import { PortalHost } from './portal';
import { PullContext } from './SheetScrollView';
import { CLOSING, OPENING } from './usePhase';
import { usePull, type PullOptions } from './usePull';

export interface SheetWindowProps extends Partial<Omit<PullOptions, 'close'>> {
  isOpen: boolean;
  /** Somebody pulled the sheet down, touched beside it, or pressed the back button or Escape. */
  onRequestClose: () => unknown;
  closeOnOverlayTap?: boolean;
  /** iOS lays its keyboard over the app, so the sheet moves up. Android's app ends above it. */
  avoidKeyboard?: boolean;
  /** Left free above the sheet. */
  topOffset?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const moves = {
  in: { duration: OPENING, easing: Easing.bezier(0.32, 0.72, 0, 1) },
  out: { duration: CLOSING },
};

const useSlide = (isOpen: boolean) => {
  const shown = useSharedValue(0);
  const height = useSharedValue(DEVICE_HEIGHT);
  const [isMeasured, setIsMeasured] = useState(false);
  useEffect(() => {
    if (isMeasured) shown.set(withTiming(isOpen ? 1 : 0, isOpen ? moves.in : moves.out));
  }, [isOpen, isMeasured, shown]);
  return {
    shown,
    height,
    measure: (measured: number) => {
      height.set(measured);
      setIsMeasured(true);
    },
  };
};

const useHold = (isOpen: boolean, onRequestClose: () => unknown) => {
  const layer = useRef<ComponentRef<typeof View>>(null);
  const close = useEffectEvent(() => void onRequestClose());
  useEffect(() => (isOpen ? holdWindow(layer.current, () => close()) : undefined), [isOpen]);
  return layer;
};

const useRoomForKeyboard = (isAvoiding: boolean) => {
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const room = isIos && isAvoiding && keyboardShown ? keyboardHeight : 0;
  return useAnimatedStyle(() => ({ paddingBottom: withTiming(room, { duration: 250 }) }), [room]);
};

/** What every sheet is: a dimmed screen, and something that slides in over it and can be pulled down again. */
export const SheetWindow = ({
  isOpen,
  onRequestClose,
  closeOnOverlayTap = true,
  avoidKeyboard = true,
  topOffset = 0,
  style,
  children,
  threshold,
  isEnabled = true,
  isTopOnly = false,
}: SheetWindowProps) => {
  const { t } = useTranslation();
  const layer = useHold(isOpen, onRequestClose);
  const { shown, height, measure } = useSlide(isOpen);
  const pull = usePull({ threshold, isEnabled, isTopOnly, close: () => void onRequestClose() });
  const { pulled } = pull;

  const sliding = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - shown.value) * height.value + shown.value * pulled.value }],
  }));
  const dimming = useAnimatedStyle(() => ({ opacity: shown.value * (1 - pulled.value / height.value) }));

  return (
    <GestureHandlerRootView pointerEvents="box-none" style={styles.layer}>
      <View
        ref={layer}
        aria-modal
        role="dialog"
        tabIndex={-1}
        pointerEvents={isOpen ? 'auto' : 'none'}
        onAccessibilityEscape={() => void onRequestClose()}
        style={styles.fill}
      >
        <PortalHost>
          <Animated.View style={[StyleSheet.absoluteFill, styles.dim, dimming]}>
            <Pressable
              accessibilityLabel={t('common:close')}
              accessibilityRole="button"
              disabled={!closeOnOverlayTap}
              tabIndex={-1}
              onPress={() => void onRequestClose()}
              style={styles.fill}
            />
          </Animated.View>
          <Animated.View
            pointerEvents="box-none"
            style={[styles.room, { paddingTop: topOffset }, useRoomForKeyboard(avoidKeyboard)]}
          >
            <PullContext value={pull}>
              <GestureDetector gesture={pull.pan}>
                <Animated.View
                  onLayout={({ nativeEvent }) => measure(nativeEvent.layout.height)}
                  style={[styles.sheet, style, sliding]}
                >
                  {children}
                </Animated.View>
              </GestureDetector>
            </PullContext>
          </Animated.View>
        </PortalHost>
      </View>
    </GestureHandlerRootView>
  );
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 100, elevation: 100 },
  fill: { flex: 1 },
  dim: { backgroundColor: 'rgba(0,0,0,0.3)' },
  room: { flex: 1, justifyContent: 'flex-end' },
  sheet: { flexShrink: 1 },
});
