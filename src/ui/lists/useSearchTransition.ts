/*
 * Turns a search switch into an animated number between 0 and 1, from which the list's top margin
 * is derived. A toggle flips the switch, the effect starts the timing, and the margin follows the
 * number.
 */
import { useCallback, useEffect, useState } from 'react';
import { useDerivedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { between, eased } from '../header';

/** Moves a list up while somebody searches it. */
export const useSearchTransition = (
  holdSearchAnimationWhileRefreshing: boolean,
  isListRefreshing: boolean,
  listTopSpace: number,
  duration?: number,
) => {
  const [searchToggled, setIsToggled] = useState(false);
  const setSearchToggled = useCallback(() => setIsToggled((isOpen) => !isOpen), []);

  const transitionVal = useSharedValue(0);
  // While held, a toggle changes only the flag; the effect runs again when the refresh ends and
  // catches up.
  const isHeld = holdSearchAnimationWhileRefreshing && isListRefreshing;
  useEffect(() => {
    if (!isHeld) transitionVal.value = withTiming(searchToggled ? 1 : 0, eased(duration || 400));
  }, [searchToggled, isHeld, duration, transitionVal]);

  const listTopMargin = useDerivedValue(() => between(transitionVal.value, [0, 1], [0, -listTopSpace]));
  return { searchToggled, setSearchToggled, transitionVal, listTopMargin };
};
