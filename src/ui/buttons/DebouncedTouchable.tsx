import { memo, useCallback, useRef, useState, type ComponentProps } from 'react';
import { TouchableHighlight, TouchableOpacity } from 'react-native';

/** The handler, deaf for a while after each press, so that two quick taps open a screen once. */
export const useDebouncedPress = (onPress: (() => unknown) | undefined, debounce = 2000) => {
  const deafUntil = useRef(0);
  return useCallback(() => {
    const now = performance.now();
    if (!onPress || now < deafUntil.current) return;
    deafUntil.current = now + debounce;
    onPress();
  }, [onPress, debounce]);
};

export interface DebouncedTouchableProps extends Omit<ComponentProps<typeof TouchableOpacity>, 'onPress'> {
  onPress?: () => unknown;
  /** How long further presses are dropped, in milliseconds. */
  debounce?: number;
  /** Shows a press by the background instead of by the opacity. */
  highlight?: boolean;
}

/** What is pressed to open screens and send requests. */
export const DebouncedTouchable = memo(
  ({ onPress, debounce, highlight = false, activeOpacity = 1, ...others }: DebouncedTouchableProps) => {
    const [Touchable] = useState(() => (highlight ? TouchableHighlight : TouchableOpacity) as typeof TouchableOpacity);
    const press = useDebouncedPress(onPress, debounce);
    return <Touchable accessibilityRole="button" activeOpacity={activeOpacity} {...others} onPress={press} />;
  },
);
