import { Keyboard } from 'react-native';
import { isIos } from '../os';

/** Where the keyboard is going, and in how many milliseconds it will be there. */
export type KeyboardMove = { isShown: boolean; height: number; duration: number };

export const isKeyboardShown = (): boolean => Keyboard.isVisible();

/** iOS tells before the keyboard moves, Android only when it has. Returns what ends it. */
export function onKeyboardMove(listener: (move: KeyboardMove) => void): () => void {
  const subscriptions = [
    Keyboard.addListener(isIos ? 'keyboardWillShow' : 'keyboardDidShow', ({ endCoordinates, duration }) =>
      listener({ isShown: true, height: endCoordinates.height, duration: duration || 0 }),
    ),
    Keyboard.addListener(isIos ? 'keyboardWillHide' : 'keyboardDidHide', (event) =>
      listener({ isShown: false, height: 0, duration: event?.duration || 0 }),
    ),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

export const getKeyboardHeight = (): number => Keyboard.metrics()?.height ?? 0;

/** An editor in a web view has gained or lost the focus. Phones notice that by themselves. */
export function reportEditorFocus(_isFocused: boolean): void {}
