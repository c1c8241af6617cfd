/*
 * Runs the wrapped app through scanning, switching, reopening and failing, with a fake scanner and
 * a clock that moves by hand. `Root` stands for the real app and prints which app it was given, so
 * each test can read the outcome from the screen. `start` mounts a new wrapper, `scan` presses a
 * button and feeds a code, and `stored` looks at what was saved.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { forgetSingletons } from '@/learn/offline/singleton';
import { closeAlerts, playPhone, shownAlert, waitForAlert } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { showCode } from '@/platform/qrScanner/index.fake';
import type { AppSwitchProps } from '../root/MultiSiteRootWrapper';
import { withAppSwitch } from './AppSwitcher';

jest.mock('@/platform/qrScanner', () => jest.requireActual('@/platform/qrScanner/index.fake'));

const Root = ({ appSwitchState, handleResetAppSwitch }: AppSwitchProps) => (
  <>
    <Text>{appSwitchState ? `${appSwitchState.appId} on ${appSwitchState.url}` : "the build's own app"}</Text>
    <Text onPress={handleResetAppSwitch}>Switch App</Text>
  </>
);

const garden = { app_id: 'a1', site_url: 'https://garden.example', site_name: 'Garden', color: 'green' };
const school = { app_id: 'b2', site_url: 'https://school.example', site_name: 'School' };
/**
 * Gives null when nothing was ever saved, which tells an untouched store from an empty list.
 */
const stored = async () => JSON.parse((await AppStorage.getItem('RECENT_APP_SWITCH_KEYS')) ?? 'null');

/**
 * Shared by all tests and never set back, so time only moves forward from one test to the next.
 */
let now = 1e12;
/** Long enough that buttons and alerts answer again. */
const wait = (milliseconds = 3000) => {
  now += milliseconds;
};

// Storage and singletons are emptied so that no test finds the apps scanned by an earlier one. The
// clocks are mocked anew each time because `afterEach` restores them.
beforeEach(async () => {
  forgetSingletons();
  playPhone.reset();
  await AppStorage.clear();
  playPhone.setTraits({ permissions: 'granted' });
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  getExternalCodeSetup().configApi.setAppSwitchEnabled(true);
});
afterEach(() => jest.restoreAllMocks());

const start = (app = Root) => {
  const App = withAppSwitch(app);
  return render(<App />);
};
const press = async (name: string) => fireEvent.press(await screen.findByText(name));
const scan = async (button: string, code: unknown) => {
  await press(button);
  await showCode(code);
};

test('the app of the build starts at once where nothing else was asked for', async () => {
  // Overrides the setting from `beforeEach`, and has to come before `start` so that the wrapper
  // finds switching turned off.
  getExternalCodeSetup().configApi.setAppSwitchEnabled(false);
  await start();
  expect(screen.getByText("the build's own app")).toBeTruthy();
});

test('scanned apps open and can be opened again', async () => {
  await start();
  await scan('Scan Code Now', garden);
  await screen.findByText('a1 on https://garden.example');
  await press('Switch App');
  wait();
  await scan('Scan QR Code', school);
  await screen.findByText('b2 on https://school.example');
  await press('Switch App');
  wait();
  // Same site as the first scan but another app id: the new record replaces the old one and moves
  // to the front, so two entries remain, not three.
  await scan('Scan QR Code', { ...garden, app_id: 'a2', site_name: 'New garden' });
  await screen.findByText('a2 on https://garden.example');
  expect(await stored()).toEqual([{ ...garden, app_id: 'a2', site_name: 'New garden' }, school]);

  // A second mount starts with no app open and reads the list from storage; its first entry is the
  // one that View App opens.
  await start();
  await press('View App');
  await screen.findByText('a2 on https://garden.example');
});

test('a code that names no app is refused, and complained about once', async () => {
  await start();
  await scan('Scan Code Now', 'https://example.com');
  expect(await waitForAlert()).toMatchObject({ message: 'Invalid barcode. Please scan a valid app barcode.' });
  closeAlerts();
  wait(1000);
  // Only the clock of `performance` jumps ahead. `Date.now` stands 1000 ms after the first
  // complaint, within the 2000 ms of silence, so the next bad code raises no alert. The later
  // `wait()` brings the gap to 4000 ms and the third code is complained about again.
  jest.spyOn(performance, 'now').mockImplementation(() => now + 5000);
  await scan('Scan Code Now', { ...garden, app_id: '' });
  expect(shownAlert()).toBeUndefined();
  wait();
  await scan('Scan Code Now', '[]');
  await waitForAlert();
  expect(await stored()).toBeNull();
});

test('an app that cannot be drawn brings back the choice', async () => {
  // React reports a component that throws through `console.error`; this keeps the expected error
  // out of the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await start(() => {
    throw new Error('Out of order');
  });
  await scan('Scan Code Now', garden);
  expect(await waitForAlert()).toMatchObject({ title: 'App Switch Failed', message: 'Out of order' });
  // Garden is offered although it failed to draw, because the scan was saved and selected before
  // the app was rendered.
  expect(await screen.findByText('Garden')).toBeTruthy();
});
