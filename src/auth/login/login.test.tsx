/*
 * Runs the login screen in the whole app against a test site, from the typed name and password to
 * the state of the store. Each test may change the site's data or prepare a failure, and does so
 * before the request that should meet it; then it opens the app, types and submits. The helpers
 * share `site` and `app`, which are made anew for each test. Besides plain refusals the tests
 * cover agreements, activation, members without access, guests, and screens that are made anew
 * while somebody types.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService } from '@/navigation';
import { menuSettingsRequested } from '@/navigation/menuSettings';
import { playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import type { Trouble } from '../../../site/server/troubles';

/**
 * Names the request for `site.fail`, `site.hold` and `site.sent`, which all have to mean the same
 * one.
 */
const LOGIN = 'POST tessarine-app/auth/v2/jwt/login';

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

beforeEach(async () => {
  playPhone.reset();
  // Without this a login kept by one test would let the next one start past the form.
  await AppStorage.clear();
  site = await startSite();
});
afterEach(async () => {
  jest.restoreAllMocks();
  // It is a mock already, which keeps what it was told.
  jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(false);
  // The app closes before the site stops, so that it has a server for as long as it runs.
  await app.close();
  await site.stop();
});

const open = async () => {
  app = await openApp(site);
  // Waits for the form, since the app first has to load the site's settings.
  await screen.findByLabelText('login_username_input');
};
const type = async (username: string, password: string) => {
  await fireEvent.changeText(screen.getByLabelText('login_username_input'), username);
  await fireEvent.changeText(screen.getByLabelText('login_password_input'), password);
};
/**
 * Submits from the keyboard of the password field, not with the button.
 */
const submit = () => fireEvent(screen.getByLabelText('login_password_input'), 'submitEditing');
const isIn = () => waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(true));

test('a screen reader hears the visible texts, where tools find names of their own', async () => {
  await open();
  expect(screen.getByTestId('login_button')).toBe(screen.getByLabelText('login_button'));
  // `afterEach` closes only the app that `app` holds at the end, so the first one has to be closed
  // before it is replaced.
  await app.close();

  jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true);
  app = await openApp(site);
  for (const [name, text] of [
    ['login_username_input', 'Username or email'],
    ['login_password_input', 'Password'],
    ['login_button', 'Login'],
  ] as const)
    await waitFor(() => expect(screen.getByTestId(name)).toBe(screen.getByLabelText(text)));
});

const wrongPassword = 'The password you entered for the username mara is incorrect.';
/**
 * Without a trouble the site judges the credentials itself. With one, even the right password
 * `garden` fails. The marked-up message shows that tags are dropped and `&amp;` becomes `&` before
 * the person reads it.
 */
const refusals: [what: string, typed: [string, string], trouble: Trouble | undefined, said: string][] = [
  ['a wrong password', ['mara', 'gate'], undefined, wrongPassword],
  ['an unknown member', ['nobody', 'gate'], undefined, 'Unknown username. Check again or try your email address.'],
  [
    'a refusal that the site marks up',
    ['mara', 'garden'],
    { status: 403, code: 'user_blocked', message: '<strong>Error:</strong> You may not &amp; cannot.' },
    'Error: You may not & cannot.',
  ],
  ['a page of the web server', ['mara', 'garden'], 'HTML page', 'Server request failed'],
  ['an answer without tokens', ['mara', 'garden'], { body: {} }, 'Server request failed'],
  ['no answer', ['mara', 'garden'], 'dropped connection', 'Network Error'],
];

test.each(refusals)('after %s the form still holds what was typed', async (_what, typed, trouble, message) => {
  await open();
  // The trouble strikes once only, so the second login of the same test reaches the site's real
  // answer.
  if (trouble) site.fail(LOGIN, trouble, 1);
  await type(...typed);
  await submit();
  expect(await waitForAlert()).toEqual({ title: 'Login failed. Please try again.', message, buttons: ['Ok'] });
  await act(async () => pressAlert('Ok'));
  expect(screen.getByLabelText('login_username_input').props.value).toBe(typed[0]);
  expect(screen.getByLabelText('login_password_input').props.value).toBe(typed[1]);

  await type('mara', 'garden');
  // An error at a field lasts only while the field holds what was sent. Once `gate` has become
  // `garden`, the two differ and the error goes, before anything is sent again.
  expect(screen.queryByRole('alert')).toBeNull();
  await submit();
  await isIn();
});

test('without a network nothing is sent, and the person is told why', async () => {
  await open();
  // The network goes only after the form is there, because opening the app needs the site.
  await act(async () => playPhone.setOffline());
  await type('mara', 'garden');
  await submit();
  expect(await waitForAlert()).toMatchObject({ title: 'No Connection', message: 'Kindly go online to log in.' });
  // The alert alone would not prove that the request was held back; the empty list does.
  expect(site.sent(LOGIN)).toEqual([]);
});

describe('a site without sign-up', () => {
  beforeEach(() => {
    // Set before the app opens and reads the settings. Without sign-up the agreement stands on the
    // login screen itself.
    site.db.settings.app_auth.enable_signup = false;
  });

  // `left` lists the pages that the site keeps. The others get the page number 0 below, which
  // leaves them out of the question.
  const pages: [left: string[], asked: string][] = [
    [['terms', 'privacy'], 'terms of service and privacy policy'],
    [['terms'], 'terms of service'],
    [['privacy'], 'privacy policy'],
  ];
  test.each(pages)('has its %s agreed to before the login', async (left, asked) => {
    const { platform } = site.db.settings._embedded.tq_settings[0]!;
    if (!left.includes('terms')) platform.bp_page_terms = 0;
    if (!left.includes('privacy')) platform.bp_page_privacy = 0;
    await open();
    await type('mara', 'garden');
    await submit();
    const message = `Please agree to the ${asked} before logging in.`;
    expect(await waitForAlert()).toMatchObject({ title: 'User Agreement', message });
    // The button of this alert reads "OK", that of a failed login "Ok".
    await act(async () => pressAlert('OK'));
    await fireEvent.press(screen.getByRole('checkbox'));
    // Nothing is typed again: the refused attempt has kept the credentials, and the tick was all
    // that it lacked.
    await submit();
    await isIn();
  });
});

test('who must activate their account first goes on to the code, with what they have typed', async () => {
  site.db.members.find(({ username }) => username === 'mara')!.activationCode = '123456';
  await open();
  // With the blank that keyboards put behind a suggested address.
  await type('mara ', 'garden');
  await submit();
  // `mara ` arrives as `mara`, because the form trims the name before it sends it or hands it on.
  // The password goes along untouched.
  await waitFor(() =>
    expect(getNavigationService().getCurrentRoute()).toMatchObject({
      name: 'CodeVerificationScreen',
      params: { email: 'mara', code: '', password: 'garden' },
    }),
  );
});

test('a member whom the site lets nowhere is told so, and logged out', async () => {
  site.db.settings.access_controls = { app: { can_access: false, restrict_action: 'login_screen' } };
  await open();
  await type('mara', 'garden');
  await submit();
  expect(await screen.findByText("You don't have permission to login to the app.")).toBeTruthy();
  // Waiting for the logout comes first; otherwise the second search could find the notice of the
  // old screen.
  await waitFor(() => expect(app.store.getState().auth).toMatchObject({ isLoggedIn: false, cameFromLogout: true }));
  // The logout makes the screen anew.
  expect(await screen.findByText("You don't have permission to login to the app.")).toBeTruthy();
});

/**
 * Makes the site send a changed menu. Taking a tab away makes the answer differ from the one held,
 * and the wait ends when the store holds another menu object, which is why the old one is read
 * before the dispatch.
 */
const getNewMenu = async () => {
  site.db.menu.tabbar.pop();
  const { menu } = app.store.getState().menuSettings;
  await act(async () => void app.store.dispatch(menuSettingsRequested()));
  await waitFor(() => expect(app.store.getState().menuSettings.menu).not.toBe(menu));
};

test('what is being typed survives a menu that the site sends meanwhile', async () => {
  await open();
  await type('mara', 'gar');
  await getNewMenu();
  // The field is searched anew, since the one typed into may have gone with the old screen.
  expect((await screen.findByLabelText('login_username_input')).props.value).toBe('mara');
  expect(screen.getByLabelText('login_password_input').props.value).toBe('gar');
});

test('so does a login that is under way, and one that is never answered keeps nobody out', async () => {
  const held = site.hold(LOGIN, 1);
  await open();
  await type('mara', 'garden');
  await submit();
  // Only once the request has reached the site is the login surely under way when the menu
  // changes.
  await held.arrived;
  await getNewMenu();
  await screen.findByLabelText('login_username_input');
  expect(app.store.getState().auth.isFetching).toBe(true);

  await submit();
  // The second submit sends nothing, as the first login still waits for its answer.
  expect(site.sent(LOGIN)).toHaveLength(1);
  // Moves the clock on by 20 seconds instead of waiting. By then the unanswered login no longer
  // blocks a new one, and as only one request is held, the new one gets its answer.
  jest.spyOn(performance, 'now').mockReturnValue(performance.now() + 20_000);
  await submit();
  await isIn();
  // The late answer is let go at the end, so that no open request is left when the site stops.
  await act(held.release);
});

test('a guest for whom no tab can be shown gets back to the login', async () => {
  // `weather` is not on the list of ignored tabs, so the guest link appears, yet the app has
  // nothing to show for it. That is how a guest ends at "App Unavailable".
  site.db.menu.tabbar = [{ ...site.db.menu.tabbar[0]!, object: 'weather' }];
  await open();
  await fireEvent.press(screen.getByText('Continue without logging in'));
  await screen.findByText('App Unavailable');
  await fireEvent.press(screen.getByRole('button', { name: 'Login' }));
  expect(await screen.findByLabelText('login_username_input')).toBeTruthy();
});

test.each([
  ['activity', 1],
  ['messages', 0],
])('guests are let in to a tab of %s: %d', async (object, links) => {
  // The bar holds this single tab, so it alone decides whether the link is there.
  site.db.menu.tabbar = [{ ...site.db.menu.tabbar[0]!, object }];
  await open();
  expect(screen.queryAllByText('Continue without logging in')).toHaveLength(links);
});
