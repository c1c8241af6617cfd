/*
 * Renders ScreenFrame and checks on Android how the bar setters, keyboard events and SoftInputMode
 * change what is drawn or handed to the native libraries. The second test sets its values before
 * anything is rendered, so they must be held outside the component. On other platforms the first
 * test checks only that the children appear, and the other two return at once.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { NavigationBar } from 'expo-navigation-bar';
import { Keyboard, StatusBar, Text, TextInput, type EmitterSubscription } from 'react-native';
import { isAndroid } from '../os';
import { ScreenFrame, setNavigationBar, setStatusBar } from './index';
import { SoftInputMode } from '../softInput';

type Listener = (event: { endCoordinates: { height: number } }) => void;

test('the app ends where Android’s bars and keyboard begin', async () => {
  const listeners: Record<string, Listener> = {};
  // Keeps each handler under its event's name, so that the test can fire keyboard events itself.
  jest.spyOn(Keyboard, 'addListener').mockImplementation((name, listener) => {
    listeners[name] = listener as Listener;
    return { remove: () => {} } as EmitterSubscription;
  });
  await render(
    <ScreenFrame>
      <Text>The app</Text>
    </ScreenFrame>,
  );
  expect(screen.getByText('The app')).toBeTruthy();
  if (!isAndroid) return;

  const setStyle = jest.spyOn(NavigationBar, 'setStyle');
  await act(async () => {
    setStatusBar({ color: '#112233' });
    setNavigationBar('#445566', 'light');
  });
  // The library's native code draws dark symbols for "dark".
  expect(setStyle).toHaveBeenLastCalledWith('light');
  const tree = () => JSON.stringify(screen.toJSON());
  expect(tree()).toContain('#112233');
  // The height must stand directly before the colour in the serialised style, so the order of
  // those two keys matters.
  const below = () => /"height":(\d+),"backgroundColor":"#445566"/.exec(tree())?.[1];
  const bar = Number(below());

  await act(async () => listeners.keyboardDidShow?.({ endCoordinates: { height: 300 } }));
  expect(Number(below())).toBe(bar);
  // The 300 from the earlier event counts as soon as the mode changes, without a new event.
  await act(async () => SoftInputMode.set(SoftInputMode.ADJUST_RESIZE));
  expect(Number(below())).toBe(bar + 300);
  // A keyboard that floats
  await act(async () => listeners.keyboardDidShow?.({ endCoordinates: { height: -48 } }));
  // A negative height adds nothing: the result is the bar alone, not the bar less 48.
  expect(Number(below())).toBe(bar);
});

test('a new window of the running app on Android gets the look of both bars and the keyboard’s mode', async () => {
  if (!isAndroid) return;
  setStatusBar({ content: 'dark' });
  setNavigationBar('#445566', 'light');
  SoftInputMode.set(SoftInputMode.ADJUST_PAN);
  // All three spies share one list, so the order between them is checked too: the navigation bar
  // gets "dark" before the "light" it was set to.
  const told: unknown[] = [];
  jest.spyOn(StatusBar, 'setBarStyle').mockImplementation((style) => void told.push(style));
  jest.spyOn(NavigationBar, 'setStyle').mockImplementation((style) => void told.push(style));
  jest.spyOn(SoftInputMode, 'set').mockImplementation((mode) => void told.push(mode));
  jest.useFakeTimers();
  await render(<ScreenFrame>{null}</ScreenFrame>);
  await act(async () => jest.advanceTimersByTime(1));
  // The library drops a call that repeats the last one.
  expect(told).toEqual(['dark-content', 'dark', 'light', SoftInputMode.ADJUST_PAN]);
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('the field that catches Android’s stray focus lets it go, but not for ever where it comes straight back', async () => {
  if (!isAndroid) return;
  jest.useFakeTimers();
  const blur = jest.spyOn(TextInput.prototype, 'blur').mockClear();
  await render(<ScreenFrame>{null}</ScreenFrame>);
  const catcher = screen.getByDisplayValue('', { includeHiddenElements: true });
  const focusAfter = async (pause: number) => {
    await act(async () => jest.advanceTimersByTime(pause));
    await fireEvent(catcher, 'focus');
    await act(async () => jest.advanceTimersByTime(50));
    return blur.mock.calls.length;
  };
  // The counts add up over the calls: the second focus comes 50 ms after the first and causes no
  // blur, the third comes after 5 seconds and does.
  expect([await focusAfter(0), await focusAfter(0), await focusAfter(5000)]).toEqual([1, 1, 2]);
  jest.useRealTimers();
});
