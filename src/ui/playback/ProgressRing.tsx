/*
 * Draws a ring whose arc shows a share of the whole, or an arc of three quarters that keeps
 * turning when no progress is given. One shared value drives the length of the arc and another its
 * rotation, so the animation needs no render for each frame.
 */
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedProps,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface Props {
  /** From 0 to 1. Without it an arc goes round without end. */
  progress?: number;
  size: number;
  thickness?: number;
  color: string;
  unfilledColor?: string;
  /** The ends of the arc. */
  isRounded?: boolean;
  /** With it the arc starts empty and takes this many milliseconds to reach each new length. */
  fillTime?: number;
  fillDelay?: number;
  style?: StyleProp<ViewStyle>;
  /** Stands in the middle. */
  children?: ReactNode;
}

const ENDLESS_ARC = 0.75;

export function ProgressRing(props: Props) {
  const {
    progress,
    size,
    thickness = 2,
    color,
    unfilledColor,
    isRounded,
    fillTime,
    fillDelay = 0,
    style,
    children,
  } = props;
  const isEndless = progress === undefined;
  // Held between 0 and 1, so 1.4 becomes 1. Math.min and Math.max pass NaN on, and the last step
  // makes it 0.
  const share = Math.min(1, Math.max(0, progress ?? ENDLESS_ARC)) || 0;
  // Without `fillTime` the first frame already shows the share; only later changes are animated.
  const shown = useSharedValue(fillTime ? 0 : share);
  const turns = useSharedValue(0);
  useEffect(() => {
    shown.set(fillTime ? withDelay(fillDelay, withTiming(share, { duration: fillTime })) : withTiming(share));
  }, [share, shown, fillTime, fillDelay]);
  useEffect(() => {
    // Repeats without end. A round ends at 360 degrees, where the next one starts, so the jump
    // back to 0 isn't seen. Setting 0 stops the turning once there is progress to show.
    turns.set(isEndless ? withRepeat(withTiming(1, { duration: 1000, easing: Easing.linear }), -1) : 0);
  }, [isEndless, turns]);

  // Half of the line lies outside its radius. Size 40 and thickness 4 give r 18, so the outer edge
  // is at 20 and just fits.
  const circle = { cx: size / 2, cy: size / 2, r: (size - thickness) / 2, strokeWidth: thickness, fill: 'none' };
  // The arc is one dash as long as the whole circle, moved back by the part that is not to be
  // seen. With r 18 that is about 113; a share of 0.25 moves it by 85 and leaves 28.
  const around = 2 * Math.PI * circle.r;
  const arc = useAnimatedProps(() => ({ strokeDashoffset: around * (1 - shown.get()) }));
  // A circle's line starts at three o'clock.
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${turns.get() * 360 - 90}deg` }] }));

  // Round ends would leave a dot on an arc of no length, so a share of 0 gets flat ones.
  return (
    <View
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={isEndless ? undefined : Math.round(share * 100)}
      style={[styles.ring, { width: size, height: size }, style]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, turned]}>
        <Svg width={size} height={size}>
          <Circle {...circle} stroke={unfilledColor} />
          <AnimatedCircle
            {...circle}
            stroke={color}
            strokeDasharray={around}
            strokeLinecap={isRounded && share > 0 ? 'round' : 'butt'}
            animatedProps={arc}
          />
        </Svg>
      </Animated.View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ ring: { alignItems: 'center', justifyContent: 'center' } });
