import * as ScreenOrientation from 'expo-screen-orientation';
import { Dimensions } from 'react-native';

export { keepAwake, letSleep } from '../keepAwake';
export * from '../systemBars';

export type Orientation = 'portrait' | 'landscape';

const { Orientation: Held, OrientationLock } = ScreenOrientation;

const locks = {
  portrait: OrientationLock.PORTRAIT_UP,
  landscape: OrientationLock.LANDSCAPE,
  landscapeLeft: OrientationLock.LANDSCAPE_LEFT,
  // Android then follows the person's own auto-rotate setting.
  any: OrientationLock.DEFAULT,
};

export type Lock = keyof typeof locks;

const nameOf = (orientation: ScreenOrientation.Orientation): Orientation =>
  orientation === Held.LANDSCAPE_LEFT || orientation === Held.LANDSCAPE_RIGHT ? 'landscape' : 'portrait';

/** Holds the screen in one orientation; "any" lets the phone decide again. */
export const lockOrientation = (orientation: Lock): Promise<void> => ScreenOrientation.lockAsync(locks[orientation]);

/** Calls at each change. Returns what ends it. */
export function onOrientationChange(listener: (orientation: Orientation) => void): () => void {
  const subscription = ScreenOrientation.addOrientationChangeListener(({ orientationInfo }) =>
    listener(nameOf(orientationInfo.orientation)),
  );
  return () => subscription.remove();
}

/** Tells the app's layouts that its window is as large as the screen. */
export function setWindowSizeToScreen(): void {
  const screen = Dimensions.get('screen');
  Dimensions.set({ window: screen, screen });
}
