/*
 * Runs the whole app against a simulated site and checks the preference and push screens through
 * what a member sees and what the site has stored. The tests log in, navigate by route name and
 * flip switches by their labels. Requests are made to fail or held back to look at the states in
 * between. Changes to the simulated site come before `openApp` where the app must start with them.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService, type PlainRouteName } from '@/navigation';
import { isAndroid } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { refused, until } from '../testing';

const app = setUpApp();
/**
 * Waits for the switch to appear, so it can be called right after navigating.
 */
const toggle = async (label: string, isOn: boolean) =>
  fireEvent(await screen.findByLabelText(label), 'valueChange', isOn);
// The two phones' switches name their props differently.
const isOn = (label: string) => screen.getByLabelText(label).props[isAndroid ? 'on' : 'value'];
/**
 * Android's switch tells whether it is enabled and the other one whether it is disabled, hence the
 * negation.
 */
const isLocked = (label: string) => {
  const { disabled, enabled } = screen.getByLabelText(label).props;
  return isAndroid ? !enabled : disabled;
};

/**
 * Gives back `close`, which the test must call at its end.
 */
const openOnLegacySite = async (route: PlainRouteName) => {
  const text = JSON.stringify(app.site.db.settings);
  // `$&` puts the matched key back after the new one, so the setting is added and nothing is lost.
  // The text is changed before the app opens, since the app reads its settings from the site.
  app.site.db.settings = JSON.parse(
    text.replace('"tq-web-notification-enabled"', '"tq_enabled_legacy_email_preference":true,$&'),
  );
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  // The app has to be past its login before a route can be opened.
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await act(async () => getNavigationService().navigate(route));
  return close;
};

test('the legacy form is saved by its button, also without tabs, and keeps its changes when that fails', async () => {
  const SAVE = 'POST tessarine-app/v1/account-settings/notifications';
  // An empty list of tabs makes the screen draw the form by itself, without a pager.
  app.site.fail('GET tessarine-app/v1/account-settings', { body: [] });
  // The saves are refused until `mend` is called.
  const mend = app.site.fail(SAVE, refused);
  const close = await openOnLegacySite('EmailPreferencesScreen');
  await toggle('Someone mentions me', false);
  // Going back without saving unmounts the form, and its pending changes go with it. That is why
  // the switch is on again after the screen is reopened.
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await waitFor(() => expect(screen.queryByText('Save')).toBeNull());
  await act(async () => getNavigationService().navigate('EmailPreferencesScreen'));
  await waitFor(() => expect(isOn('Someone mentions me')).toBe(true));
  await toggle('Someone mentions me', false);
  await fireEvent.press(screen.getByText('Save'));
  await screen.findByText('Not today');
  // The refused change is still pending, so the second press of the button can send it without
  // another toggle.
  expect(isOn('Someone mentions me')).toBe(false);

  mend();
  await fireEvent.press(await screen.findByText('Save'));
  await screen.findByText('Successfully updated');
  // One changed switch leads to one stored field, as the form sends its pending choices and not
  // the whole list.
  expect(app.site.db.accountChoices[1]).toEqual({ notification_mentions: 'no' });
  await close();
});

test('a channel that was switched in its sheet is saved also when somebody leaves the app from there', async () => {
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await act(async () => getNavigationService().navigate('NotificationPreferencesScreen'));
  // With its tabs, the form is drawn anew.
  await waitFor(() => expect(app.types).toContain('ACCOUNT_SETTINGS_TABS_FETCH_SUCCESS'));
  await fireEvent.press(await screen.findByLabelText(/^Someone mentions me: /));
  await toggle('Email', false);
  // The sheet is still open here, so the save can come only from the app's move to the background.
  await act(async () => playPhone.setAppState('background'));
  await waitFor(() => expect(app.site.db.accountChoices[1]).toEqual({ notification_mentions: 'no' }));
  await close();
});

test('push switches save at once, and go back when that fails', async () => {
  const NEWS = 'News from the team';
  const close = await openOnLegacySite('SettingsPushScreen');
  await toggle('Push notifications', false);
  // The other switches are locked during a save, so the test waits before it touches the next one.
  await until(() => !isLocked(NEWS));
  expect(app.site.db.pushSettings[1]![0]!.settings.global!.enabled).toBe(false);

  // Holding the request gives time to see the switch in its new position before the refusal
  // arrives.
  const held = app.site.hold('POST tessarine-app/core/v1/notification/settings');
  app.site.fail('POST tessarine-app/core/v1/notification/settings', refused);
  await toggle(NEWS, true);
  await held.arrived;
  expect(isOn(NEWS)).toBe(true);
  await act(held.release);
  await waitFor(() => expect(isOn(NEWS)).toBe(false));
  await close();
});

test('a site without the community platform has its push switches under every route', async () => {
  app.site.db.settings._embedded.tq_settings = [{ code: 'rest_no_route' }];
  // The account settings have to be missing as well, so that neither route can fall back on the
  // form.
  app.site.fail(({ path }) => path.includes('account-settings'), { status: 404, code: 'rest_no_route' });
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => expect(getNavigationService().getNavigator()).toBeTruthy());
  for (const route of ['NotificationPreferencesScreen', 'EmailPreferencesScreen'] as const) {
    await act(async () => getNavigationService().navigate(route));
    await screen.findByLabelText('Push notifications');
    await act(async () => getNavigationService().getNavigator()?.goBack());
    // Without this wait, the next round could find the switch of the screen that is just closing.
    await waitFor(() => expect(screen.queryByLabelText('Push notifications')).toBeNull());
  }
  await close();
});

const reopenPushSettings = async () => {
  await act(async () => getNavigationService().getNavigator()?.goBack());
  // The old screen must be gone first, so that navigating opens a new one.
  await waitFor(() => expect(screen.queryByLabelText('Push notifications')).toBeNull());
  await act(async () => getNavigationService().navigate('SettingsPushScreen'));
};

test('push switches are asked for at each opening, and can be changed once what was changed elsewhere is there', async () => {
  const NEWS = 'News from the team';
  const close = await openOnLegacySite('SettingsPushScreen');
  await toggle('Push notifications', false);
  await until(() => !isLocked(NEWS));
  // On another phone.
  app.site.db.pushSettings[1]!.at(-1)!.settings.news!.enabled = true;
  // Held so that the reopened screen can be looked at before the site's answer is there.
  const held = app.site.hold('GET tessarine-app/core/v1/notification/settings', 1);
  await reopenPushSettings();
  await held.arrived;
  // The old value shows meanwhile, but locked, so nobody changes a switch on the basis of an
  // outdated state.
  expect([isOn(NEWS), isLocked(NEWS)]).toEqual([false, true]);
  await act(held.release);
  await waitFor(() => expect(isLocked(NEWS)).toBe(false));
  expect(isOn(NEWS)).toBe(true);
  await close();
});

test('a push switch whose screen is opened again during the save is as it was set once that has ended', async () => {
  const NEWS = 'News from the team';
  const close = await openOnLegacySite('SettingsPushScreen');
  await toggle('Push notifications', false);
  await until(() => !isLocked(NEWS));
  const save = app.site.hold('POST tessarine-app/core/v1/notification/settings', 1);
  const asked = () => app.site.sent('GET tessarine-app/core/v1/notification/settings').length;
  // Counted before the change, so that any further GET shows up in the comparison at the end.
  const before = asked();
  await toggle(NEWS, true);
  await save.arrived;
  await reopenPushSettings();
  // A change now would be saved with the old value of the first one.
  expect(isLocked(NEWS)).toBe(true);
  // Releasing the save is what unlocks the switch, and it keeps the value that was set.
  await act(save.release);
  await until(() => !isLocked(NEWS));
  expect(isOn(NEWS)).toBe(true);
  // The site's answer could be older than the save, and arrive after it.
  expect(asked()).toBe(before);
  await close();
});
