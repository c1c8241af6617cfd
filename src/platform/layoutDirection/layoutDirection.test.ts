/*
 * Presses a button through React Native's own Pressability while the app claims to run from right
 * to left, and counts the presses that survive a moving finger. On iOS, loading ./index changes
 * Pressability only if isRtl is true at that moment, so getConstants has to be mocked first.
 */
import { I18nManager } from 'react-native';
import { isIos } from '../os';

const SIZE = 40;
/** React Native measures the button at 300, but the finger is on it at 20. */
const measure = (tell: (...place: number[]) => void) => tell(0, 0, SIZE, SIZE, 300, 0);
const touch = (pageX: number, pageY: number) => ({
  currentTarget: { measure },
  nativeEvent: { pageX, pageY, touches: [], changedTouches: [{ pageX, pageY }] },
  persist: () => {},
  stopPropagation: () => {},
});

test('right to left, a finger may move on a button in a row that scrolls sideways', () => {
  jest.spyOn(I18nManager, 'getConstants').mockReturnValue({ isRTL: true, doLeftAndRightSwapInRTL: true });
  jest.requireActual('./index');
  const { default: Pressability } = jest.requireActual('react-native/Libraries/Pressability/Pressability');
  const onPress = jest.fn();
  const button = new Pressability({ onPress, delayPressIn: 0 }).getEventHandlers();
  const pressWhileMovingTo = (x: number, y: number) => {
    onPress.mockClear();
    button.onResponderGrant(touch(20, 20));
    button.onResponderMove(touch(x, y));
    button.onResponderRelease(touch(x, y));
    return onPress.mock.calls.length;
  };
  // Android lays the row out as it measures it.
  expect(pressWhileMovingTo(24, 20)).toBe(isIos ? 1 : 0);
  // The height still counts on both systems: 200 is far below the button, which ends at 40.
  expect(pressWhileMovingTo(24, 200)).toBe(0);
});
