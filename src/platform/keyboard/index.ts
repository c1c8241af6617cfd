import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';
import { makeListeners } from '@/lib/listeners';
import { isAndroid } from '../os';
import { isResizing } from '../softInput';
import { getKeyboardHeight, isKeyboardShown, onKeyboardMove } from './watch';

export { isKeyboardShown, onKeyboardMove, reportEditorFocus } from './watch';

export type KeyboardState = 'closed' | 'opening' | 'open' | 'closing';

/** Close to the curve along which iOS moves its keyboard. */
const easing = Easing.bezier(0.38, 0.7, 0.125, 1);

/**
 * How much of the app a keyboard of this height covers. While Android resizes the app, it ends above the keyboard and
 * nothing of it is covered.
 */
export const covered = (height: number) => (isAndroid && isResizing() ? 0 : height);

/** The keyboard for worklets: its state, and as `height` how much of the app's bottom it covers. */
export function useAnimatedKeyboard() {
  const height = useSharedValue(covered(getKeyboardHeight()));
  const state = useSharedValue<KeyboardState>(isKeyboardShown() ? 'open' : 'closed');

  useEffect(
    () =>
      onKeyboardMove((move) => {
        const atRest = move.isShown ? 'open' : 'closed';
        state.set(move.isShown ? 'opening' : 'closing');
        height.set(
          withTiming(covered(move.height), { duration: move.duration, easing }, (isFinished) => {
            'worklet';
            if (isFinished) state.set(atRest);
          }),
        );
      }),
    [height, state],
  );
  return { height, state };
}

const dismissals = makeListeners();

/** Puts the keyboard away, also for an editor in a web view, which `Keyboard.dismiss` doesn't reach. */
export function dismissKeyboard(): void {
  Keyboard.dismiss();
  dismissals.tell();
}
export const onKeyboardDismiss = dismissals.add;
