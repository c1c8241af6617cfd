/*
 * Drives the whole app against a started site to check how a member asks for a reset link and sets
 * a new password with it. The hooks give each test its own site and app, with storage cleared
 * first. The helpers press by visible text and type by label; the tests then compare the alert,
 * the requests that the site has recorded and what is left on the screen. Requests are counted
 * over a whole test, so a step added in the middle shifts the later counts.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openApp } from '@/app/testing/openApp';
import { aMomentLater, answer } from '@/app/testing/person';
import { playPhone, shownAlert, waitForAlert } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import { logoutSuccess } from '../session/logout';

const FORGOT = 'POST tessarine-app/auth/v1/forgot';
const RESET = 'POST tessarine-app/auth/v1/reset-password';

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

beforeEach(async () => {
  playPhone.reset();
  // Storage is emptied before the app opens, so no earlier session is read back and the login form
  // with its link appears.
  await AppStorage.clear();
  site = await startSite();
  app = await openApp(site);
  await screen.findByText('Forgot Password?');
});
afterEach(async () => {
  jest.restoreAllMocks();
  await app.close();
  await site.stop();
});

const press = async (text: string) => {
  aMomentLater();
  await fireEvent.press(screen.getByText(text));
};
/** Somebody impatient, while the site takes its time. */
const pressTwice = async (text: string, route: string) => {
  // The hold has to be set before the first press, or the answer might come before the second one.
  // Waiting for `arrived` makes the second press fall while the first request is still open. The
  // release runs inside `act`, so that the updates it causes are applied before the test goes on.
  const held = site.hold(route, 1);
  await press(text);
  await held.arrived;
  await press(text);
  await act(held.release);
};
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

test('a member has a link sent, once there is an address that the site knows', async () => {
  await press('Forgot Password?');
  await screen.findByText('Submit');
  const title = 'Reset password stopped working.';
  const tries: [typed: string, said: string][] = [
    ['  ', 'Please provide a valid email address.'],
    ['nobody@example.com', 'There is no account with that username or email address.'],
  ];
  for (const [typed, message] of tries) {
    await type('Email Address', typed);
    await press('Submit');
    expect(await waitForAlert()).toEqual({ title, message, buttons: ['Ok'] });
    await answer('Ok');
    expect(screen.getByRole('alert').props.children).toBe(message);
  }
  // Nothing but an answer of the site may say that an e-mail is on its way.
  await act(async () => void app.store.dispatch(logoutSuccess()));
  expect(shownAlert()).toBeUndefined();

  // With the blank that keyboards put behind a suggested address.
  await type('Email Address', 'mara@orvane.example ');
  await pressTwice('Submit', FORGOT);
  expect(await waitForAlert()).toMatchObject({ title: 'Check your email for the confirmation link.' });
  // One request for the unknown address and one for the two presses together. The blank entry was
  // stopped on the phone and sent nothing.
  expect(site.sent(FORGOT)).toHaveLength(2);
  expect(site.sent(FORGOT).at(-1)?.body).toMatchObject({ user_login: 'mara@orvane.example' });
  await answer('Ok');
  await screen.findByText('Sign in');
});

describe('the link in the e-mail', () => {
  const follow = async (key: string) => {
    const member = site.db.members.find(({ username }) => username === 'mara')!;
    // Sets the key straight on the site's record, so no e-mail has to be asked for: `right` in the
    // link matches it, `old` does not.
    member.resetKey = 'right';
    await act(async () => playPhone.openLink(`${site.url}/wp-login.php?action=rp&key=${key}&login=mara`));
    await screen.findByText('Create a Password');
    return member;
  };

  test('sets a new password', async () => {
    const member = await follow('right');
    await press('Confirm Password');
    expect(site.sent(RESET)).toEqual([]);

    await type('reset_password_input', 'short');
    await press('Confirm Password');
    expect(await waitForAlert()).toMatchObject({ message: 'The password must have at least 8 characters.' });
    await answer('Ok');
    expect(screen.getByLabelText('reset_password_input').props.value).toBe('short');

    await type('reset_password_input', 'long enough');
    await pressTwice('Confirm Password', RESET);
    expect(await waitForAlert()).toMatchObject({ title: 'Your password has been successfully reset.' });
    // `short` and `long enough` made one request each; the empty field and the second press made
    // none.
    expect(site.sent(RESET)).toHaveLength(2);
    expect(member.password).toBe('long enough');
    await answer('Ok');
    await waitFor(() => expect(screen.queryByText('Create a Password')).toBeNull());
  });

  test('is left when it no longer serves', async () => {
    await follow('old');
    await type('reset_password_input', 'long enough');
    await press('Confirm Password');
    expect(await waitForAlert()).toMatchObject({ message: 'Your password reset link appears to be invalid.' });
    await answer('Ok');
    await waitFor(() => expect(screen.queryByText('Create a Password')).toBeNull());
  });
});
