/*
 * Runs the whole app on the fake phone and checks when the lock closes and what opens it, as told
 * by the prompt and the alerts. The setup logs a member in and waits until the store has them as
 * enrolled. Switching the lock on asks at once, so a test first answers that prompt and then goes
 * on. Time away is played by setting the app's state and moving the clock. Each test clears the
 * storage at its start, while closing and reopening the app within one keeps it.
 */
import { act, waitFor } from '@testing-library/react-native';
import { openApp } from '@/app/testing/openApp';
import { tellUseBehind } from '@/platform/appState';
import * as biometrics from '@/platform/biometrics';
import { isAndroid, isIos } from '@/platform/os';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import type { Action } from '@/store/action';
import type { Site as SubSite } from '@/api/records';
import { globalStore } from '@/store/lifecycle/globalStore';
import { changeMultiSiteSite } from '@/store/lifecycle/restart';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import { login } from '../session/login';
import { changeLocalAuthAutoLockDuration, toggleLocalAuth, toggleLocalAuthAutoLock } from './localAuthentication';

/**
 * The title tells the phone's prompt from the app's own alert, which is called 'Unlock to
 * Continue'.
 */
const PROMPT = isIos ? 'Face ID' : 'Fingerprint';

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

const press = (button: string) => act(async () => pressAlert(button));
const checked = () => waitFor(() => expect(app.store.getState().localAuthentication.isEnrolled).toBe(true));
const prompted = () => waitFor(() => expect(shownAlert()?.title).toBe(PROMPT));

/** Opens the app for a member who then switches the lock on and unlocks it. */
beforeEach(async () => {
  playPhone.reset();
  await AppStorage.clear();
  site = await startSite();
  app = await openApp(site);
  await act(() => app.store.dispatch(login(site.logins.member))?.request);
  await checked();
});
afterEach(async () => {
  // Fake timers go first, since the end of the app could otherwise wait on a clock that stands
  // still.
  jest.useRealTimers();
  jest.restoreAllMocks();
  await app.close();
  await site.stop();
});

const switchOn = () => act(async () => void app.store.dispatch(toggleLocalAuth()));

test('the lock closes when it is switched on and at each start, and opens for its owner only', async () => {
  await switchOn();
  await prompted();
  await press('Accept');
  expect(shownAlert()).toBeUndefined();

  await app.close();
  app = await openApp(site);
  await prompted();
  // Taken before the press, because the pause begins while the press is still being handled.
  const cancelledAt = Date.now();
  await press('Cancel');
  expect(await waitForAlert()).toMatchObject({ title: 'Unlock to Continue', buttons: ['Retry'] });
  // The phone's prompt gets a moment to go. A lower bound, since on a busy machine the press itself outlasts it.
  expect(Date.now() - cancelledAt).toBeGreaterThan(400);
  // Cancelling is the member's choice and isn't reported, unlike a prompt that throws.
  expect(playPhone.crashReports).toEqual([]);
  await press('Retry');
  await prompted();
  await press('Accept');
  expect(shownAlert()).toBeUndefined();
});

test('an app that is left while it starts asks once it is in front again, since no phone opens a prompt behind others', async () => {
  await switchOn();
  await prompted();
  await press('Accept');
  await app.close();
  // Set before the app opens, so that the whole start happens in the background.
  playPhone.setAppState('background');
  app = await openApp(site);
  expect(shownAlert()).toBeUndefined();
  await act(async () => playPhone.setAppState('active'));
  await prompted();
  await press('Accept');
  expect(shownAlert()).toBeUndefined();
});

test('the lock stays on when its owner moves to another site of a network, and goes with the session', async () => {
  await switchOn();
  await prompted();
  await press('Accept');
  const { auth: authState, sites: sitesState } = app.store.getState();
  const selectedSite = { blog_id: 2, siteurl: site.url } as SubSite;
  await act(async () => changeMultiSiteSite({ authState, sitesState, selectedSite }));
  await prompted();
  await press('Accept');
  // Without the states handed over as above, the session isn't carried on, and the lock's setting
  // goes with it.
  await act(async () => changeMultiSiteSite());
  // Read from globalStore, as app.store is still the one from when the app was opened.
  await waitFor(() => expect(globalStore?.getState().appInitialisation.isLoaded).toBe(true));
  expect(globalStore?.getState().localAuthentication.isEnabled).toBe(false);
});

test('trouble with the prompt is reported and opens nothing', async () => {
  const fail = jest.spyOn(biometrics, 'authenticate').mockRejectedValue(new Error('No sensor'));
  await switchOn();
  expect(await waitForAlert()).toMatchObject({ title: 'Unlock to Continue' });
  expect(playPhone.crashReports).toHaveLength(1);
  // Up to here each attempt is rejected; the retry then reaches the fake phone's own prompt.
  fail.mockRestore();
  await press('Retry');
  await prompted();
});

test('a phone that can ask nobody lets its owner in', async () => {
  playPhone.setTraits({ biometrics: 'passcode_not_set' });
  await switchOn();
  // The report shows that the attempt is over. Without this wait, a missing alert could also mean
  // that nothing had been asked yet.
  await waitFor(() => expect(playPhone.crashReports).toHaveLength(1));
  expect(shownAlert()).toBeUndefined();
});

/**
 * Each step enters a state and then spends its seconds there.
 */
type Stay = [state: 'background' | 'inactive' | 'active', seconds: number][];
const away = (seconds: number): Stay => [
  ['background', seconds],
  ['active', 0],
];
/**
 * Without a change the limit is 60 seconds, and only a longer stay locks: 60 doesn't, 61 does. Two
 * stays of 40 make 80, but neither alone passes 60. With a limit of 0, one second is already too
 * long.
 */
const cases: [what: string, stay: Stay, locks: boolean, change?: () => Action][] = [
  ['exactly the chosen time', away(60), false],
  ['a second longer', away(61), true],
  ['two stays that only together are longer', [...away(40), ...away(40)], false],
  [
    'a return by way of a system dialog',
    [
      ['background', 90],
      ['inactive', 1],
      ['active', 0],
    ],
    false,
  ],
  ['half an hour, as chosen', away(1800), false, () => changeLocalAuthAutoLockDuration(1800)],
  ['a second, where none is granted', away(1), true, () => changeLocalAuthAutoLockDuration(0)],
  ['a day, with the lock at starts only', away(86_400), false, toggleLocalAuthAutoLock],
];

test.each(cases.map(([what, ...rest]) => [what, rest] as const))('after %s', async (_what, [stay, locks, change]) => {
  await switchOn();
  await prompted();
  // The clock is faked once the prompt is up but before it is answered, so that timers started by
  // the answer run on the fake clock.
  jest.useFakeTimers();
  await press('Accept');
  // On Android a return from the prompt itself doesn't count.
  if (isAndroid) await act(async () => jest.advanceTimersByTime(500));
  if (change) await act(async () => void app.store.dispatch(change()));
  for (const [state, seconds] of stay) {
    // The state comes before the seconds: for away(61) the clock moves on by 61 in the background,
    // and the return to active finds them gone by.
    await act(async () => playPhone.setAppState(state));
    jest.setSystemTime(Date.now() + seconds * 1000);
  }
  // Without an alert the title is undefined, which stands for an open lock.
  expect(shownAlert()?.title).toBe(locks ? PROMPT : undefined);
});

test('a long film in full screen, for which Android puts the app in the background, is no time away', async () => {
  await switchOn();
  await prompted();
  jest.useFakeTimers();
  await press('Accept');
  if (isAndroid) await act(async () => jest.advanceTimersByTime(500));
  await act(async () => playPhone.setAppState('background'));
  // Together these are 150 seconds, well over the limit of 60, but no more than 50 pass between
  // one sign of use and the next.
  for (const untilNextUse of [50, 50, 50]) {
    jest.setSystemTime(Date.now() + untilNextUse * 1000);
    tellUseBehind();
  }
  await act(async () => playPhone.setAppState('active'));
  expect(shownAlert()).toBeUndefined();
});
