import { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { isIos } from '@/platform/os';
import { useKeyboard } from '../device/useKeyboard';

/** iOS lays its keyboard over the app, so what is open moves up. Android's app ends above it. */
export const useRoomForKeyboard = (isAvoiding: boolean, usual = 0) => {
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const room = isIos && isAvoiding && keyboardShown ? keyboardHeight : 0;
  return useAnimatedStyle(() => ({ paddingBottom: withTiming(usual + room, { duration: 250 }) }), [room]);
};
