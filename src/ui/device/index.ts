/*
 * Tells tablets from phones, picks code by platform, reads how the phone is held and locks or
 * frees its rotation. Nothing is remembered here; useOrientation keeps the current orientation as
 * state and builds on these functions.
 */
import { Dimensions } from 'react-native';
import { isTablet } from '@/platform/device';
import { select, type Os } from '@/platform/os';
import { lockOrientation } from '@/platform/screen';

export const isTabletOrIPad = (): boolean => isTablet;

/** Runs what is meant for this phone. */
export const platformFnSelect = <Result>(functions: Record<Os, () => Result>): Result => select(functions)();

export const Orientations = Object.freeze({
  PORTRAIT: 'PORTRAIT',
  LANDSCAPE: 'LANDSCAPE',
  UNKNOWN: 'UNKNOWN',
  FACEUP: 'FACE-UP',
});
export type Orientation = (typeof Orientations)[keyof typeof Orientations];

/**
 * A given orientation decides alone, so FACE-UP and UNKNOWN give false. Without one the screen is
 * measured, and a square one counts as landscape.
 */
export const isInPortraitMode = (orientation?: Orientation): boolean => {
  if (orientation) return orientation === Orientations.PORTRAIT;
  const { width, height } = Dimensions.get('screen');
  return height > width;
};

/** A phone that lies flat, or doesn't know, is still held as before. */
export const isOrientationChanged = (orientation: Orientation): boolean =>
  orientation !== Orientations.UNKNOWN && orientation !== Orientations.FACEUP;

export const lockToPortraitOrientation = () => lockOrientation('portrait');
export const unlockAllOrientations = () => lockOrientation('any');
