/*
 * Runs the real `signInWith` and `signOutOf` with each provider's real kit, while the native
 * libraries and the browser below them are faked. Each test sets what a library answers and then
 * checks the status that the app gets. Some expectations depend on `isAndroid`, because the
 * Facebook kit takes another path on iOS.
 */
import * as Apple from 'expo-apple-authentication';
import { openAuthSessionAsync } from 'expo-web-browser';
import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { AccessToken, LoginManager, Settings } from 'react-native-fbsdk-next';
import { isAndroid } from '../os';
import { phoneModule } from '../phoneModule';
import type * as Phone from './index';

// Jest lifts these calls above the imports, so the kits get the fakes when they are loaded.
jest.mock('expo-apple-authentication', () => ({ signInAsync: jest.fn(), AppleAuthenticationScope: {} }));
jest.mock('expo-auth-session', () => ({ makeRedirectUri: () => 'app://twitter' }));
jest.mock('expo-web-browser', () => ({ openAuthSessionAsync: jest.fn() }));
jest.mock('react-native-fbsdk-next', () => ({
  AccessToken: { getCurrentAccessToken: jest.fn() },
  LoginManager: { logInWithPermissions: jest.fn(), logOut: jest.fn() },
  Settings: { setAppID: jest.fn(), initializeSDK: jest.fn(), setAdvertiserTrackingEnabled: jest.fn() },
}));
// Tracking is allowed unless a test says otherwise, which keeps iOS on the library's login.
jest.mock('../phoneModule', () => ({ phoneModule: { requestTracking: jest.fn(async () => true) } }));
// Until a test sets an answer, these functions return undefined. `hasPreviousSignIn` is then
// falsy, and signing out of Google ends before it reaches the library.
jest.mock('@react-native-google-signin/google-signin', () => {
  const names = ['hasPlayServices', 'configure', 'signIn', 'getTokens', 'signOut', 'hasPreviousSignIn'];
  return { GoogleSignin: Object.fromEntries(names.map((name) => [name, jest.fn()])) };
});

// The phones' own file: elsewhere in tests a stand-in takes its place.
const { signInWith, signOutOf } = jest.requireActual<typeof Phone>('./index');

/**
 * The kits tell a closed sign-in from a failed one by `code`, which a plain Error lacks.
 */
const failure = (code: string) => Object.assign(new Error('Failed'), { code });

it('tells a closed Facebook sign-in from a failed one', async () => {
  const facebook = jest.mocked(LoginManager);
  facebook.logInWithPermissions.mockResolvedValue({ isCancelled: false });
  // On iOS there is one only for an app that may track.
  jest.mocked(AccessToken).getCurrentAccessToken.mockImplementation(async () => {
    // The first argument of the first call is the consent passed to the library. On iOS the token
    // therefore appears only if the kit passed on true before it asked for the token.
    const mayTrack = isAndroid || jest.mocked(Settings).setAdvertiserTrackingEnabled.mock.calls[0]?.[0];
    return mayTrack ? ({ accessToken: 'f' } as AccessToken) : null;
  });
  expect(await signInWith('facebook', {})).toEqual({ status: 'signedIn', token: 'f' });

  facebook.logInWithPermissions.mockResolvedValue({ isCancelled: true });
  expect(await signInWith('facebook', {})).toEqual({ status: 'cancelled' });

  facebook.logInWithPermissions.mockRejectedValue(failure('E_FACEBOOK'));
  expect(await signInWith('facebook', {})).toEqual({ status: 'failed', code: 'E_FACEBOOK', message: 'Failed' });
  // Three sign-ins ran, but only the rejected one signs out again; a success and a cancellation
  // leave the library alone.
  expect(facebook.logOut.mock.calls).toHaveLength(1);
});

// STATE is replaced below by the state that the kit really sent, while "foreign" stays and so
// can't match. The third answer has parts behind both "?" and "#", which the kit must read as one
// list.
it.each([
  ['#access_token=w&state=STATE', { status: 'signedIn', token: 'w' }],
  ['#access_token=w&state=foreign', { status: 'failed' }],
  ['?error=access_denied&error_reason=user_denied&state=STATE#_=_', { status: 'cancelled' }],
])('Facebook’s website serves who refuses tracking, and answers %s', async (answer, result) => {
  // On iOS this refusal sends the kit to the website instead of the library.
  jest.mocked(phoneModule!).requestTracking.mockResolvedValueOnce(false);
  // On iOS the library has no token to give here, so a sign-in that went through it by mistake
  // would fail.
  const ofLibrary = isAndroid ? ({ accessToken: 'f' } as AccessToken) : null;
  jest.mocked(AccessToken).getCurrentAccessToken.mockResolvedValue(ofLibrary);
  jest.mocked(LoginManager).logInWithPermissions.mockResolvedValue({ isCancelled: false });
  jest.mocked(openAuthSessionAsync).mockImplementation(async (page, backToApp) => {
    // The state is made anew for each visit, so the fake browser has to read it from the page's
    // address, as the website would.
    const state = new URL(page).searchParams.get('state')!;
    return { type: 'success', url: `${backToApp}/${answer.replace('STATE', state)}` };
  });
  const signedIn = await signInWith('facebook', { facebook_id: '123' });
  // On Android, the library asks for no such consent.
  expect(signedIn).toMatchObject(isAndroid ? { status: 'signedIn', token: 'f' } : result);
});

// The first two codes are caught in the Google kit itself. The third is thrown on, and
// `signInWith` makes a failure of it.
it.each([
  ['-5', 'cancelled'],
  ['-1', 'cancelled'],
  ['10', 'failed'],
])('reads code %s of Google as %s', async (code, status) => {
  jest.mocked(GoogleSignin.signIn).mockRejectedValue(failure(code));
  expect(await signInWith('google', {})).toMatchObject({ status });
});

it('signs out of Google also when the app was started anew since the sign-in', async () => {
  const google = jest.mocked(GoogleSignin);
  google.hasPreviousSignIn.mockReturnValue(true);
  // As Android does.
  google.configure.mockClear();
  google.signOut.mockReset().mockImplementation(async () => {
    if (!google.configure.mock.calls.length) throw failure('configure() was not called');
    return null;
  });
  await signOutOf('google', { google_web_id: 'web' });
  // `signOutOf` swallows errors, so its own promise would prove nothing. The promise that the
  // library's `signOut` returned is awaited instead, and it rejects if `configure` wasn't called
  // first.
  expect(await google.signOut.mock.results[0]!.value).toBeNull();
});

it('hands over the names from Apple only together', async () => {
  // The cast spares the test the other fields of Apple's answer, which the kit doesn't read.
  const answer = (familyName: string | null) =>
    jest
      .mocked(Apple.signInAsync)
      .mockResolvedValue({ identityToken: 'a', fullName: { givenName: 'Ada', familyName } } as never);
  answer('Example');
  expect(await signInWith('apple', {})).toMatchObject({ token: 'a', first_name: 'Ada', last_name: 'Example' });
  answer(null);
  // Given name "Ada" is dropped too, since the family name is null.
  expect(await signInWith('apple', {})).toEqual({ status: 'signedIn', token: 'a' });
  jest.mocked(Apple.signInAsync).mockRejectedValue(failure('ERR_REQUEST_CANCELED'));
  expect(await signInWith('apple', {})).toEqual({ status: 'cancelled' });
});

describe('Twitter', () => {
  const keys = { twitter_key: 'key', twitter_secret: 'secret' };
  const visit = (url: string) => jest.mocked(openAuthSessionAsync).mockResolvedValue({ type: 'success', url });
  const fetchWas = globalThis.fetch;
  // The two steps get different tokens, so a test can tell whether the kit returned the final one
  // or the one it merely asked with.
  const answers = jest.fn((url: string) => `oauth_token=${url.endsWith('request_token') ? 'asked' : 'granted'}`);

  beforeEach(() => {
    // A Response made from text alone has status 200, which passes the kit's check of `ok`.
    globalThis.fetch = (async (url: string) =>
      new Response(`${answers(url)}&oauth_token_secret=s`)) as unknown as typeof fetch;
  });
  // `fetch` is global, so the fake would otherwise outlast these tests.
  afterEach(() => {
    globalThis.fetch = fetchWas;
  });

  it('exchanges the person’s consent for their token', async () => {
    visit('app://twitter?oauth_token=asked&oauth_verifier=v');
    expect(await signInWith('twitter', keys)).toEqual({ status: 'signedIn', token: 'granted', token_secret: 's' });
  });

  it('takes no answer that belongs to another sign-in', async () => {
    // The first step gave "asked", so this token can't come from the page that was opened.
    visit('app://twitter?oauth_token=foreign&oauth_verifier=v');
    expect(await signInWith('twitter', keys)).toMatchObject({ status: 'failed' });
  });

  it('takes a refusal for a closed sign-in', async () => {
    // A refusal brings no `oauth_token`. It ends as cancelled only because the kit looks for
    // `denied` before it compares tokens.
    visit('app://twitter?denied=asked');
    expect(await signInWith('twitter', keys)).toEqual({ status: 'cancelled' });
  });
});
