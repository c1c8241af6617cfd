import type { ComponentProps } from 'react';
import { TouchableWithoutFeedback } from 'react-native';
import { useDebouncedPress } from './DebouncedTouchable';

interface Props extends Omit<ComponentProps<typeof TouchableWithoutFeedback>, 'onPress'> {
  onPress?: () => unknown;
  /** How long further presses are dropped, in milliseconds. */
  debounce?: number;
}

/** Like DebouncedTouchable, for what shows no press and rarely needs to drop one. */
export const DebouncedTouchableWithoutFeedback = ({ onPress, debounce = 0, ...others }: Props) => (
  <TouchableWithoutFeedback {...others} onPress={useDebouncedPress(onPress, debounce)} />
);
