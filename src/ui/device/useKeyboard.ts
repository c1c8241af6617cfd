/*
 * Keeps the keyboard's state for a component by listening to the platform's show and hide events.
 * Showing replaces the whole state, while hiding changes only the flag and the coordinates, so a
 * layout can still use the last height. Before the first event the height is 0.
 */
import { useEffect, useState } from 'react';
import { Keyboard, type KeyboardEvent, type KeyboardMetrics } from 'react-native';
import { select } from '@/platform/os';

const nowhere: KeyboardMetrics = { screenX: 0, screenY: 0, width: 0, height: 0 };
const hidden = { keyboardShown: false, coordinates: { start: nowhere, end: nowhere }, keyboardHeight: 0 };

/** iOS tells before the keyboard moves, Android only when it has. */
const events = select({
  ios: { show: 'keyboardWillShow', hide: 'keyboardWillHide' },
  android: { show: 'keyboardDidShow', hide: 'keyboardDidHide' },
} as const);

/**
 * Android's events carry no start coordinates, so the zero rectangle stands in and callers needn't
 * check for undefined.
 */
const coordinatesOf = (event: KeyboardEvent) => ({
  start: ('startCoordinates' in event && event.startCoordinates) || nowhere,
  end: event.endCoordinates,
});

/** Whether the keyboard is up, and where. Its height stays known after it has gone. */
export const useKeyboard = () => {
  const [keyboard, setKeyboard] = useState(hidden);

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(events.show, (event) =>
        setKeyboard({
          keyboardShown: true,
          coordinates: coordinatesOf(event),
          keyboardHeight: event.endCoordinates.height,
        }),
      ),
      Keyboard.addListener(events.hide, (event) =>
        setKeyboard((last) => ({ ...last, keyboardShown: false, coordinates: coordinatesOf(event) })),
      ),
    ];
    // Without this, listeners would pile up with each mount and go on setting the state of
    // unmounted components.
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);

  return keyboard;
};
