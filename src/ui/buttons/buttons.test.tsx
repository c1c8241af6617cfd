/*
 * Renders buttons and the timed notice, and checks them mostly through what a screen reader is
 * told: roles, names, states and announcements. The notice's test swaps the clock for a fake one,
 * so that it can step through the duration without waiting.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { AccessibilityInfo } from 'react-native';
import { TimedNotice, type TimedNoticeHandle } from '../overlays/TimedNotice';
import { AppButton, CheckBox } from '.';

test('a busy button can still be pressed, a disabled one can’t', async () => {
  const onPress = jest.fn();
  await render(<AppButton label="Save" loading onPress={onPress} />);
  await fireEvent.press(screen.getByRole('button', { name: 'Save', busy: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
  // A fresh render starts with its own debounce, so the count stays at 1 because of `disabled`,
  // not because the first press was less than 2000 ms ago.
  await render(<AppButton label="Save" disabled onPress={onPress} />);
  await fireEvent.press(screen.getByRole('button', { name: 'Save', disabled: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a box ticks itself, unless its owner decides', async () => {
  const onPress = jest.fn();
  // The query throws when no box has the given state, so each press also checks the tick that the
  // press before it left.
  const press = (checked: boolean) => fireEvent.press(screen.getByRole('checkbox', { name: 'Replies', checked }));
  await render(<CheckBox label="Replies" onPress={onPress} />);
  // The grey of all empty boxes, whatever the site's colours are.
  expect(JSON.stringify(screen.toJSON())).toContain('"borderColor":"#C3C5CA"');
  await press(false);
  await press(true);
  await render(<CheckBox label="Replies" isChecked onPress={onPress} />);
  await press(true);
  await press(true);
  expect(onPress.mock.calls.flat()).toEqual([true, false, false, false]);
});

test('a notice is read aloud, and goes away by itself, as long after the first call as it says', async () => {
  jest.useFakeTimers();
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  const notice = createRef<TimedNoticeHandle>();
  await render(<TimedNotice ref={notice} title="Copied" duration={2000} />);
  const present = () => act(async () => notice.current!.present());
  const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

  await present();
  await wait(1500);
  await present();
  expect(screen.getByText('Copied')).toBeOnTheScreen();
  expect(announce.mock.calls).toEqual([['Copied']]);
  // 1500 + 500 reaches the 2000 ms counted from the first `present`; had the second call started
  // the time anew, the notice would stay until 3500.
  await wait(500);
  expect(screen.queryByText('Copied')).toBeNull();
  jest.useRealTimers();
});
