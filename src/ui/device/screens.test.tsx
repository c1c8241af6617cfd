/*
 * Tests the device helpers along with the buttons, the settings alert and usePrevious. Timers are
 * faked around each test, so debounces and delays pass through wait instead of real time. Many
 * expected values depend on isIos, which lets the same tests hold on both platforms.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Text } from 'react-native';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { isIos } from '@/platform/os';
import { pressAlert, shownAlert } from '@/platform/testing';
import { AppAlert } from '../overlays/AppAlert';
import { backButton, backButtonProfile } from '../buttons/backButton';
import { DebouncedTouchable } from '../buttons/DebouncedTouchable';
import { wait } from '../testing';
import { isInPortraitMode, isOrientationChanged, Orientations, platformFnSelect } from './index';
import { getTabBarAvoidingStyle, isScrollViewCloseToBottom } from './scrolling';
import { getBottomTabBarMaxHeight } from '../tabBar';
import { useKeyboard } from './useKeyboard';
import { usePrevious } from '../react/usePrevious';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

test('two quick taps count as one, on each button for itself', async () => {
  const pressed = jest.fn();
  await render(
    <>
      <DebouncedTouchable onPress={() => pressed('join')}>
        <Text>Join</Text>
      </DebouncedTouchable>
      <DebouncedTouchable highlight onPress={() => pressed('leave')} debounce={500}>
        <Text>Leave</Text>
      </DebouncedTouchable>
    </>,
  );
  const tap = (name: string) => fireEvent.press(screen.getByText(name));
  for (const name of ['Join', 'Join', 'Leave']) await tap(name);
  // Longer than the 500 given to Leave but still within Join's default pause, so of the next two
  // taps only Leave counts. After 1500 more, Join is free again.
  await wait(600);
  for (const name of ['Join', 'Leave']) await tap(name);
  await wait(1500);
  await tap('Join');
  expect(pressed.mock.calls.flat()).toEqual(['join', 'leave', 'leave', 'join']);
});

describe('the back button', () => {
  const navigation = { goBack: jest.fn() };
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  // The navigation mock and the external setup are shared by these tests, so calls and a custom
  // renderer would otherwise leak into the next one.
  beforeEach(() => {
    navigation.goBack.mockClear();
    resetExternalCodeSetup();
  });

  test('goes back once a press, a moment later where the screen wants that', async () => {
    const afterAction = jest.fn();
    await render(backButton({ navigation, delay: true, afterAction }));
    await press();
    expect(navigation.goBack).not.toHaveBeenCalled();
    await wait(200);
    // This press falls while the first one is still waiting to act, so it must not add a second
    // goBack or afterAction.
    await press();
    await wait(400);
    expect(navigation.goBack).toHaveBeenCalledTimes(1);
    expect(afterAction).toHaveBeenCalledTimes(1);
    await press();
    await wait(100);
    expect(navigation.goBack).toHaveBeenCalledTimes(2);
  });

  test('says whose screen it leaves, and can do something else', async () => {
    const handlePressParam = jest.fn();
    const global = { headerText: { color: 'red' } } as never;
    // The name carries a line break and an HTML entity, and the button must show both as plain
    // text: "Ada & Bob".
    await render(backButtonProfile({ navigation, global, name: 'Ada\n&amp; Bob', handlePressParam }));
    await fireEvent.press(screen.getByText('Ada & Bob'));
    expect(handlePressParam).toHaveBeenCalledTimes(1);
    expect(navigation.goBack).not.toHaveBeenCalled();
  });

  // The custom renderer gets the button's text and replaces the whole button, so no element with
  // the button role remains.
  test('gives way to a customer’s own', async () => {
    getExternalCodeSetup().screenHooksApi.setBackButtonRenderer(({ text }) => <Text>Mine{text}</Text>);
    await render(backButton({ navigation, text: '!' }));
    expect(screen.getByText('Mine!')).toBeOnTheScreen();
    expect(screen.queryByRole('button')).toBeNull();
  });
});

test('a list ends above the tab bar, or above the keyboard', () => {
  const tab = { params: { isMainNavigator: true } };
  // The tab bar covers the list on iOS only, so on Android nothing is added for it.
  const bar = isIos ? getBottomTabBarMaxHeight() : 0;
  const bottom = (...args: Parameters<typeof getTabBarAvoidingStyle>) =>
    getTabBarAvoidingStyle(...args).contentContainerStyle?.paddingBottom;

  expect(bottom(tab, { paddingBottom: 20 })).toBe(20 + bar);
  // A fixed bottom replaces the sum: neither the 20 of the content's style nor the bar's height is
  // added to 300.
  expect(bottom(tab, { paddingBottom: 20 }, true, 300)).toBe(300);
  expect(bottom({}, { paddingBottom: 20 })).toBe(20);
  // With neither a bar nor a style there is nothing to set, so Android gets an empty object and no
  // padding of 0.
  expect(bottom(tab)).toBe(isIos ? bar : undefined);
  expect(getTabBarAvoidingStyle(undefined)).toEqual({});
});

test('a list knows when its end is near', () => {
  const at = (y: number) =>
    isScrollViewCloseToBottom({
      layoutMeasurement: { width: 0, height: 500 },
      contentSize: { width: 0, height: 1000 },
      contentOffset: { x: 0, y },
    });
  // The end counts as near from 1000 - 20 = 980 on: 500 + 479 = 979 falls short, 500 + 480 = 980
  // just reaches it.
  expect([479, 480].map(at)).toEqual([false, true]);
});

test('the keyboard’s height is still known when it has gone', async () => {
  const { result } = await renderHook(useKeyboard);
  expect(result.current).toMatchObject({ keyboardShown: false, keyboardHeight: 0 });
  const tell = (name: string, height: number) =>
    act(async () => {
      // The top edge follows from the height on a screen 800 high: a keyboard of 300 starts at
      // 500.
      const endCoordinates = { screenX: 0, screenY: 800 - height, width: 390, height };
      DeviceEventEmitter.emit(name, { endCoordinates });
    });
  await tell(isIos ? 'keyboardWillShow' : 'keyboardDidShow', 300);
  expect(result.current).toMatchObject({ keyboardShown: true, keyboardHeight: 300 });
  // The hiding event reports a height of 0, yet the 300 from the showing event must stay.
  await tell(isIos ? 'keyboardWillHide' : 'keyboardDidHide', 0);
  expect(result.current).toMatchObject({ keyboardShown: false, keyboardHeight: 300 });
});

test('the value before is that of the last drawing', async () => {
  const { result, rerender } = await renderHook(usePrevious<string>, { initialProps: 'a' });
  expect(result.current).toBeUndefined();
  await rerender('b');
  expect(result.current).toBe('a');
  // Drawing again with the same value still moves it on: the result is the value of the previous
  // render, not the last different one.
  await rerender('b');
  expect(result.current).toBe('b');
});

test('a phone that lies flat is still held as before', () => {
  // The results follow the order of the keys: portrait, landscape, unknown, face-up.
  expect(Object.values(Orientations).map(isOrientationChanged)).toEqual([true, true, false, false]);
  expect(isInPortraitMode(Orientations.LANDSCAPE)).toBe(false);
  expect(platformFnSelect({ ios: () => 'ios', android: () => 'android' })).toBe(isIos ? 'ios' : 'android');
});

test('what only the settings allow again leads there', () => {
  AppAlert.openSettingsAlert('No camera', 'Allow it in the settings.');
  expect(shownAlert()).toMatchObject({ title: 'No camera' });
  // Cancelling must close the alert, so that none is left to be found.
  pressAlert('Cancel');
  expect(shownAlert()).toBeUndefined();
});
