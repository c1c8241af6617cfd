import { memo, use, useCallback, useRef, useState, type ComponentProps } from 'react';
import { TouchableHighlight, TouchableOpacity } from 'react-native';
import { ListRowContext } from '../react/listRow';

/** The handler, deaf for a while after each press, so that two quick taps open a screen once. */
export const useDebouncedPress = (onPress: (() => unknown) | undefined, debounce = 2000) => {
  const row = use(ListRowContext);
  const last = useRef({ row, deafUntil: 0 });
  return useCallback(() => {
    const now = performance.now();
    if (!onPress || (last.current.row === row && now < last.current.deafUntil)) return;
    last.current = { row, deafUntil: now + debounce };
    onPress();
  }, [onPress, debounce, row]);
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
