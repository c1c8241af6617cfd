/*
 * Runs the whole app against a played site and presses its buttons as a person would. A provider's
 * dialog appears as an alert here, which the tests answer with "Continue", "Cancel" or "Refuse".
 * What counts is what the screen shows, what the store holds and what the site was sent. Each test
 * gets a fresh site and app, opened on the social login screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openApp } from '@/app/testing/openApp';
import { aMomentLater, answer } from '@/app/testing/person';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { isIos } from '@/platform/os';
import * as kits from '@/platform/socialLogin';
import { playPhone, shownAlert, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { buildConfig } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import { login } from '../session/login';
import { socialLoginRequested } from './actions';

const SOCIAL_LOGIN = 'POST tessarine-app/auth/v1/jwt/social-login';
/**
 * In the order in which the buttons appear by default. Apple's is left out, as it shows on iOS
 * alone.
 */
const labels = ['Login with Twitter', 'Login with Facebook', 'Login with Google'];

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

// Custom code, build settings and site have to be ready before the app opens, because its first
// screen depends on them. Waiting for a button at the end makes sure that this screen is there.
beforeEach(async () => {
  playPhone.reset();
  resetExternalCodeSetup();
  await AppStorage.clear();
  getExternalCodeSetup().navigationApi.enableSocialLogin();
  const ids = ['facebook_id', 'google_ios_id', 'google_web_id', 'twitter_key', 'twitter_secret'];
  // Each key gets its own name as its value, such as facebook_id: 'facebook_id', so a test can
  // tell which key reached the provider.
  buildConfig.social_login = {
    ...buildConfig.social_login,
    ...Object.fromEntries(ids.map((id) => [id, id])),
    is_enabled_ios: true,
    is_enabled_android: true,
    sign_in_with_apple_enabled: true,
  };
  site = await startSite();
  app = await openApp(site);
  await screen.findByText('Login with Google');
});
// The app closes while its site still runs, so that it doesn't lose the server first.
afterEach(async () => {
  jest.restoreAllMocks();
  await app.close();
  await site.stop();
});

const press = (text: string) => fireEvent.press(screen.getByText(text));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const isIn = () => waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(true));

test('offers what build, site and custom code agree on', async () => {
  // The capital after "with" picks out the providers and passes over "Login with your email or
  // username".
  expect(screen.queryAllByText(/^(Login|Sign in) with [A-Z]/).map(({ props }) => props.children)).toEqual([
    ...(isIos ? ['Sign in with Apple'] : []),
    ...labels,
  ]);
  // Three reasons to be left out at once: Facebook isn't in the order, pigeon isn't a known
  // provider, and the site switches Twitter off. The app is opened anew to take up the site's
  // changed features.
  getExternalCodeSetup().screenHooksApi.setSocialLoginButtonsOrder(['google', 'pigeon', 'twitter']);
  site.db.settings.features.twitter_login = { is_enabled_ios: false, is_enabled_android: false };
  await app.close();
  app = await openApp(site);
  await screen.findByText('Login with Google');
  for (const label of labels.slice(0, 2)) expect(screen.queryByText(label)).toBeNull();
});

test('a provider that refuses is told of as it deserves, one that was closed isn’t', async () => {
  // The title expected after each refusal, undefined where the app keeps silent. Apple's has a
  // text of its own.
  const refusals: [label: string, title: string | undefined][] = [
    ['Login with Google', 'Login failed. Please try again.'],
    ['Login with Facebook', 'Login failed. Please try again.'],
    ['Login with Twitter', undefined],
    ...(isIos ? [['Sign in with Apple', 'Network Error'] as [string, string]] : []),
  ];
  // Going through the providers in one session also shows that a refusal frees the buttons, since
  // a press does nothing while one is busy.
  for (const [label, title] of refusals) {
    await press(label);
    await waitForAlert();
    await answer('Refuse');
    expect(shownAlert()?.title).toBe(title);
    // The two kinds of alert spell their button differently.
    if (title) await answer(title === 'Network Error' ? 'OK' : 'Ok');
  }
  aMomentLater();
  await press('Login with Google');
  await waitForAlert();
  await answer('Cancel');
  // Closing the dialog is no failure, so neither an alert nor a request follows.
  expect(shownAlert()).toBeUndefined();
  expect(site.sent(SOCIAL_LOGIN)).toEqual([]);
});

test('somebody new tells what the provider didn’t, as often as the site asks', async () => {
  // The spy lets the call through, so the played dialog still appears.
  const signIn = jest.spyOn(kits, 'signInWith');
  await press('Login with Google');
  expect(signIn).toHaveBeenCalledWith('google', expect.objectContaining({ google_web_id: 'google_web_id' }));
  await waitForAlert();
  await answer('Continue as Robin Example');
  await screen.findByText('Complete the following fields.');
  // With the blank that keyboards put behind a suggested address.
  await type('Email', 'robin@example.com ');
  await type('First Name', 'Robin');
  await press('LOGIN');
  // The last name is still blank. The app sends the request nonetheless, and it is the site that
  // turns it down.
  expect(await waitForAlert()).toMatchObject({ title: 'Login failed. Please try again.' });
  await answer('Ok');
  // getByRole throws when it finds more than one, so this also proves that the filled inputs carry
  // no error.
  expect(screen.getByRole('alert').props.children).toBe('Last Name is required');
  // The blank is cut from what is sent, while the input keeps the text as typed.
  expect(screen.getByLabelText('Email').props.value).toBe('robin@example.com ');
  expect(site.sent(SOCIAL_LOGIN).at(-1)?.body).toMatchObject({ email: 'robin@example.com' });

  // Email and first name are still held from the first attempt, so one more answer completes the
  // request.
  await type('Last Name', 'Example');
  aMomentLater();
  await press('LOGIN');
  await isIn();
  expect(app.store.getState()).toMatchObject({
    auth: { service: 'google' },
    user: { userObject: { name: 'Robin Example' } },
  });
});

test('whoever leaves while the site is thinking can log in another way', async () => {
  // Keeps the site from answering, so that the login is surely still under way when the person
  // leaves.
  site.hold(SOCIAL_LOGIN);
  await press('Login with Google');
  await waitForAlert();
  await answer('Continue as Robin Example');
  await waitFor(() => expect(app.store.getState().auth.isFetching).toBe(true));
  await press('Login with your email or username');
  // A login is ignored while another is being fetched, so the flag has to fall before the next way
  // in can work.
  await waitFor(() => expect(app.store.getState().auth.isFetching).toBe(false));
  await act(async () => app.store.dispatch(login(site.logins.member))?.request);
  await isIn();
});

test('after a purchase the way back leads to the login, and from there not to the purchase', async () => {
  const service = getNavigationService();
  await act(async () => service.navigate('SignupScreen'));
  await act(async () => service.navigate('CodeVerificationScreen', { email: 'mara', code: '', fromPurchase: true }));
  await screen.findByLabelText('Verification Code');
  // Screens further down the stack may have a Back button too, and the last one found is that of
  // the screen on top.
  await fireEvent.press(screen.getAllByRole('button', { name: 'Back' }).at(-1)!);
  await waitFor(() => expect(service.getCurrentRoute()).toMatchObject({ name: 'LoginScreen' }));
  // A second step back skips the sign-up and the verification, which were visited on the way but
  // are no longer in the history.
  await act(async () => service.getNavigator()?.goBack());
  expect(service.getCurrentRoute()).toMatchObject({ name: 'SocialLoginScreen' });
});

test('an account elsewhere is joined with the one on the site', async () => {
  // Stands for what a provider gave, so the screen can be opened without signing in there first.
  const loginParams = { service: 'google', token: 'mara@orvane.example', email: 'mara@orvane.example' } as const;
  await act(async () => getNavigationService().navigate('LinkAccountScreen', { loginParams }));
  await screen.findByText('Link your Google account to your site account.');
  await type('Password', 'gate');
  await press('LOGIN');
  expect(await waitForAlert()).toMatchObject({ message: 'Wrong password.' });
  await answer('Ok');
  // The alert is gone by now, and the message remains at the input, which still holds the refused
  // password.
  expect(screen.getByRole('alert').props.children).toBe('Wrong password.');

  await type('Password', 'garden');
  aMomentLater();
  await press('LOGIN');
  await isIn();
});

test('members can log in where the site hides its users from strangers, with the menu that is theirs', async () => {
  // With WordPress's user route gone, the login goes on with the bare id, and the name comes from
  // the community's member record.
  site.fail('GET wp/v2/users/:id', { status: 404, code: 'rest_no_route' });
  // The missing route makes the app ask for all again, still as a guest.
  const held = site.holdAnswer('POST tessarine-app/v1/batch', 1);
  app.store.dispatch(
    socialLoginRequested({ service: 'google', token: 'mara@orvane.example', link_password: 'garden' }),
  );
  // The guest's request has to reach the site before the menu is cut, so that two answers compete:
  // the held one for the guest and the one that the member's login brings.
  await held.arrived;
  site.db.menu.tabbar = site.db.menu.tabbar.slice(0, 2);
  await isIn();
  expect(app.store.getState().user.userObject).toMatchObject({ id: 1, mention_name: 'mara' });
  const tabs = () => app.store.getState().menuSettings.menu.tabbar.length;
  await waitFor(() => expect(tabs()).toBe(2));
  // The guest's answer comes in last. The count is checked once more afterwards, because a late
  // answer must not put its menu over the member's.
  await act(() => held.release());
  expect(tabs()).toBe(2);
});

test('custom code trades a Google account for a session in its own way', async () => {
  const tokenUrl = 'wp-json/garden/v1/google';
  const errorCallBack = jest.fn();
  // Used twice, first while the site lacks the route and then once it answers there.
  const ask = async () => {
    app.store.dispatch(makeAction(ActionTypes.GOOGLE_LOGIN_REQUESTED, { tokenUrl, errorCallBack }));
    await waitForAlert();
    await answer('Continue as Robin Example');
  };
  await ask();
  await waitFor(() => expect(errorCallBack).toHaveBeenCalledWith(expect.objectContaining({ code: 'rest_no_route' })));
  // A failed trade leaves the app free for another attempt.
  expect(app.store.getState().auth).toMatchObject({ isLoggedIn: false, isFetching: false });

  // Given a body instead of an error, the same helper plays a route that succeeds, here with a
  // session for member 1.
  site.fail('POST garden/v1/google', { body: { ...site.sessions.open(1), user_id: 1 } });
  await ask();
  await isIn();
  // The person's details from the provider are part of the trade, so the custom route can tell who
  // is asking.
  expect(site.sent('POST garden/v1/google').at(-1)?.body).toMatchObject({
    email: 'robin@example.com',
    first_name: 'Robin',
  });
  expect(app.store.getState()).toMatchObject({ auth: { service: 'google' }, user: { userObject: { id: 1 } } });
});
