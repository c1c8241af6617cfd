/*
 * Lets a finger or a screen reader move a thumb along a track and reports a value from 0 to the
 * maximum. One shared value holds the drawn share, from 0 to 1. It follows the `value` prop until
 * the thumb is held; then the pan gesture writes it, without a render. The owner hears of the
 * start and the end of a drag, not of the places between.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View, type AccessibilityActionEvent, type StyleProp, type ViewStyle } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isRtl } from '@/platform/layoutDirection';

interface Props {
  /** From 0 to `maximumValue`. While the thumb is held it follows the finger instead. */
  value: number;
  maximumValue: number;
  onSlidingStart?: () => void;
  onSlidingComplete: (value: number) => void;
  disabled?: boolean;
  /** Of the thumb and of the track before it. */
  color: string;
  unfilledColor: string;
  trackHeight?: number;
  thumbSize?: number;
  /** Its name for screen readers. */
  label: string;
  style?: StyleProp<ViewStyle>;
}

/** How many swipes take a screen reader from one end to the other. */
const STEPS = 20;

/**
 * Also turns NaN into 0, which 0 / 0 gives while the maximum is still 0. It has to be a worklet
 * because `follow` calls it on the UI thread.
 */
const withinEnds = (share: number) => {
  'worklet';
  return Math.min(1, Math.max(0, share || 0));
};

export function Slider({ value, maximumValue, color, unfilledColor, disabled = false, ...props }: Props) {
  const { onSlidingStart, onSlidingComplete, trackHeight = 2, thumbSize = 12, label, style } = props;
  const [width, setWidth] = useState(0);
  const share = withinEnds(value / maximumValue);
  const shown = useSharedValue(share);
  const isHeld = useSharedValue(false);
  const forward = isRtl() ? -1 : 1;

  useEffect(() => {
    // While the thumb is held a new value is passed over, or a playing video would pull it from
    // under the finger.
    if (!isHeld.get()) shown.set(share);
  }, [share, shown, isHeld]);

  const start = () => onSlidingStart?.();
  // A step can go past an end, so the share is held in range again: 0.98 + 0.05 counts as 1.
  const complete = (to: number) => onSlidingComplete(withinEnds(to) * maximumValue);
  const follow = (x: number) => {
    'worklet';
    // Mirrors around the middle for right-to-left layouts. With a width of 200, x 50 is -0.25 from
    // the middle, which gives 0.25 from left to right and 0.75 from right to left.
    shown.set(withinEnds(0.5 + forward * (x / width - 0.5)));
  };
  const pan = usePanGesture({
    enabled: !disabled,
    // It takes the touch at once, before a pager or a sheet around it can.
    minDistance: 0,
    onBegin: ({ x }) => {
      isHeld.set(true);
      follow(x);
      scheduleOnRN(start);
    },
    onUpdate: ({ x }) => follow(x),
    onFinalize: () => {
      // Completes only a hold that has begun, so each end of a drag has its start. A drag that is
      // broken off completes too, at the last place of the thumb.
      if (!isHeld.get()) return;
      // Cleared before the owner is told, so that the value it passes back is drawn.
      isHeld.set(false);
      scheduleOnRN(complete, shown.get());
    },
  });

  // The fill is as wide as the track, which clips it, and is moved out by the share that is
  // missing: at 0.25 of 200 it moves by -150 and 50 stay visible.
  const filled = useAnimatedStyle(() => ({ transform: [{ translateX: forward * (shown.get() - 1) * width }] }));
  // The layout centres the thumb, so its way is counted from the middle: at a share of 0.25 and a
  // width of 200 it moves by -50.
  const thumb = useAnimatedStyle(() => ({ transform: [{ translateX: forward * (shown.get() - 0.5) * width }] }));
  // Counts from the share in the props: with a maximum of 60, an increment at 30 completes at 33.
  // Any other action counts as a decrement.
  const step = ({ nativeEvent }: AccessibilityActionEvent) =>
    !disabled && complete(share + (nativeEvent.actionName === 'increment' ? 1 : -1) / STEPS);

  return (
    <GestureDetector gesture={pan}>
      <View
        accessible
        // By this name iPhones let it be adjusted, which they don't for the role "slider".
        accessibilityRole="adjustable"
        aria-label={label}
        aria-disabled={disabled}
        aria-valuemin={0}
        aria-valuemax={Math.round(maximumValue)}
        aria-valuenow={Math.round(share * maximumValue)}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={step}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={[styles.area, !width && styles.unmeasured, style]}
      >
        <View style={[styles.track, { height: trackHeight, backgroundColor: unfilledColor }]}>
          <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: color }, filled]} />
        </View>
        <Animated.View style={[styles.thumb, { width: thumbSize, height: thumbSize, backgroundColor: color }, thumb]} />
      </View>
    </GestureDetector>
  );
}

/**
 * Before the first layout the width is 0 and the thumb would stand in the middle whatever the
 * value, so the slider is kept all but invisible until then.
 */
const styles = StyleSheet.create({
  area: { height: 44, alignItems: 'center', justifyContent: 'center' },
  unmeasured: { opacity: 0.01 },
  track: { alignSelf: 'stretch', overflow: 'hidden', borderRadius: 99 },
  thumb: { position: 'absolute', borderRadius: 99 },
});
