import { Easing, Extrapolation, interpolate, type SharedValue } from 'react-native-reanimated';

/** A number that the phone follows frame by frame, without asking the app's own code. */
export type AnimatedNumber = Readonly<SharedValue<number>>;

/** Between the given points, and standing still beyond them. */
export const between = (value: number, from: readonly number[], to: readonly number[]): number => {
  'worklet';
  return interpolate(value, from, to, Extrapolation.CLAMP);
};

export const eased = (duration = 300) => {
  'worklet';
  return { duration, easing: Easing.inOut(Easing.ease) };
};
