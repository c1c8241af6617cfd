/*
 * Places a sheet at the lower edge of a modal layer, slides it in and out, and lets a finger pull
 * it down. Two shared values drive the motion: how far it is shown, and how far it is pulled. Both
 * the sheet's position and the dimming are worked out from them. The slide waits for the first
 * layout, which gives the height to travel. Closing is only asked of the owner, whose `isOpen`
 * then starts the slide out.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { DEVICE_HEIGHT } from '../theme';
import { ModalLayer, type ModalLayerProps } from './ModalLayer';
import { PullContext } from './SheetScrollView';
import { CLOSING, OPENING } from './usePhase';
import { usePull, type PullOptions } from './usePull';
import { useRoomForKeyboard } from './useRoomForKeyboard';

/**
 * `close` is left out because it is made from `onRequestClose`, so a pull and the layer ask the
 * owner in the same way.
 */
export interface SheetWindowProps extends ModalLayerProps, Partial<Omit<PullOptions, 'close'>> {
  avoidKeyboard?: boolean;
  /** Left free above the sheet. */
  topOffset?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const slides = {
  in: { duration: OPENING, easing: Easing.bezier(0.32, 0.72, 0, 1) },
  out: { duration: CLOSING },
};

/** From 0, below the screen, to 1, where it rests. */
const useSlide = (isOpen: boolean) => {
  const shown = useSharedValue(0);
  // Until the sheet is measured, the screen's height stands in, which keeps the sheet below the
  // edge.
  const height = useSharedValue(DEVICE_HEIGHT);
  const [isMeasured, setIsMeasured] = useState(false);
  useEffect(() => {
    // `isMeasured` turns true once and stays so. A later change of height moves the sheet's
    // starting point but doesn't restart the slide.
    if (isMeasured) shown.set(withTiming(isOpen ? 1 : 0, isOpen ? slides.in : slides.out));
  }, [isOpen, isMeasured, shown]);

  const measure = (measured: number) => {
    height.set(measured);
    setIsMeasured(true);
  };
  return { shown, height, measure };
};

/** Slides in from the bottom, and can be pulled down again. */
export const SheetWindow = (props: SheetWindowProps) => {
  const { isOpen, onRequestClose, closeOnOverlayTap, avoidKeyboard = true, topOffset = 0, style, children } = props;
  const { isAside, threshold, isEnabled = true, isTopOnly = false } = props;
  const { shown, height, measure } = useSlide(isOpen);
  const pull = usePull({ threshold, isEnabled, isTopOnly, close: () => void onRequestClose() });
  const { pulled } = pull;

  // With a height of 400 and a pull of 100, an open sheet stands 100 down. Halfway through closing
  // it is at 0.5 * 400 + 0.5 * 100 = 250, so a released sheet goes on from where the finger left
  // it, without a jump.
  const sliding = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - shown.value) * height.value + shown.value * pulled.value }],
  }));
  // Fades with the slide and the pull alike: pulled 100 of 400, the open sheet keeps 0.75 of its
  // dimming.
  const dimming = useAnimatedStyle(() => ({ opacity: shown.value * (1 - pulled.value / height.value) }));
  const aboveKeyboard = useRoomForKeyboard(avoidKeyboard);

  return (
    <ModalLayer
      isOpen={isOpen}
      isAside={isAside}
      onRequestClose={onRequestClose}
      closeOnOverlayTap={closeOnOverlayTap}
      dimming={dimming}
    >
      <Animated.View pointerEvents="box-none" style={[styles.room, { paddingTop: topOffset }, aboveKeyboard]}>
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
    </ModalLayer>
  );
};

const styles = StyleSheet.create({
  room: { flex: 1, justifyContent: 'flex-end' },
  sheet: { flexShrink: 1 },
});
