import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { Dimensions, TextInput, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import type Animated from 'react-native-reanimated';
import { useAnimatedRef } from 'react-native-reanimated';
import { makeListeners } from '@/lib/listeners';
import { onKeyboardMove } from '@/platform/keyboard';

const ABOVE_KEYBOARD = 50;

export function useKeyboardHeight() {
  const [keyboardHeight, setKeyboardHeight] = useState(0);
  useEffect(() => onKeyboardMove(({ height }) => setKeyboardHeight(height)), []);
  return keyboardHeight;
}

type Field = Pick<ComponentRef<typeof TextInput>, 'measureInWindow'>;
const focusInPage = makeListeners<Field>();
/** A field of a web page has the focus, of which React Native knows nothing. */
export const reportFocusInPage = focusInPage.tell;

/** Props for a scroll area: it lifts the field that is typed in clear of the keyboard. */
export function useFieldAboveKeyboard({ returnsToTop = false } = {}) {
  const innerRef = useAnimatedRef<Animated.ScrollView>();
  const offset = useRef(0);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let keyboardHeight = 0;
    let fieldInPage: Field | undefined;
    // In a browser, which has no such query, the page scrolls to the field by itself.
    const lift = () =>
      (TextInput.State.currentlyFocusedInput?.() ?? fieldInPage)?.measureInWindow((_x, y, _width, height) => {
        const room = Dimensions.get('window').height - keyboardHeight - ABOVE_KEYBOARD;
        const covered = y + height - room;
        // The end of a field that is higher than that isn't always where one types.
        if (covered > 0 && height <= room) innerRef.current?.scrollTo({ y: offset.current + covered });
      });
    const stop = onKeyboardMove(({ isShown, height, duration }) => {
      clearTimeout(timer);
      keyboardHeight = height;
      // The area must have made room for the keyboard first.
      if (isShown) timer = setTimeout(lift, duration + 50);
      else if (returnsToTop) innerRef.current?.scrollTo({ y: 0 });
    });
    const stopHearing = focusInPage.add((field) => {
      fieldInPage = field;
      if (keyboardHeight) lift();
    });
    return () => {
      clearTimeout(timer);
      stopHearing();
      stop();
    };
  }, [returnsToTop, innerRef]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    offset.current = nativeEvent.contentOffset.y;
  };
  return { innerRef, onScroll, scrollEventThrottle: 16 };
}
