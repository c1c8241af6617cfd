/*
 * Runs the whole app against a test site to follow a session from login through restart, renewal
 * and doubt to logout. Each test starts with empty storage, a new site and a newly opened app, and
 * acts through the store's own thunks and actions. Troubles are set on the site per route, and the
 * outcome is read from the auth and user state and from the requests the site has counted. The
 * helpers look up the shared site and app when they are called, because some tests replace them
 * midway.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { getApi } from '@/api';
import { openApp } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { playPhone, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { sessionResumed } from '@/store/config';
import { globalStore } from '@/store/lifecycle/globalStore';
import { getNestedLastLoadedPage } from '@/store/lists';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import type { Trouble } from '../../../site/server/troubles';
import { login } from './login';
import { logout } from './logout';

const RENEWAL = 'POST tessarine-app/auth/v2/jwt/access-token';
const LOGOUT = 'POST tessarine-app/auth/v2/jwt/logout';

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

/**
 * Read anew at each call: a state kept in a variable would not show later changes, and reopen puts
 * another app in place.
 */
const session = () => app.store.getState().auth;
const logIn = () => act(async () => app.store.dispatch(login(site.logins.member))?.request);
const logOut = () => act(() => app.store.dispatch(logout()).request);
/**
 * Storage is not cleared here, so the new app finds what the old one has kept. The old one is
 * closed first, so that two never run on the same storage.
 */
const reopen = async () => {
  await app.close();
  app = await openApp(site);
};
/** What the client dispatches when a reply says that nobody is logged in. */
const doubtSession = () => app.store.dispatch(makeAction(ActionTypes.VALIDATE_TOKEN));

beforeEach(async () => {
  playPhone.reset();
  // Has to come before the app opens, or it would start with the session of the previous test.
  await AppStorage.clear();
  site = await startSite();
  app = await openApp(site);
});
afterEach(async () => {
  // Real timers and the real clock come back before the app and the site are shut down.
  jest.restoreAllMocks();
  await app.close();
  await site.stop();
});

test('a member stays logged in when the app starts again, until they log out', async () => {
  await logIn();
  const first = session();
  expect(first).toMatchObject({ isLoggedIn: true, service: 'email', user: { user_nicename: 'mara' } });
  // Tokens belong to the auth state alone and must not be kept a second time with the member's
  // record.
  expect(first.user).not.toHaveProperty('access_token');

  await reopen();
  // A start renews even an access token that is still good: checkForTokenValidation asks for new
  // ones whenever the refresh token is valid.
  await waitFor(() => expect(site.sent(RENEWAL)).toHaveLength(1));
  // The site counts the request before its answer is in the store. Without this wait, the refresh
  // token read below could be the one already spent.
  await waitFor(() => expect(session().refreshingToken).toBe(false));
  expect(session()).toMatchObject({ isLoggedIn: true, restoredState: true });

  // Read before the logout, which takes it out of the store, to check afterwards that the site has
  // dropped it too.
  const { refreshToken } = session();
  const cleared = playPhone.countCookiesCleared();
  expect(await logOut()).toBe(true);
  expect(session()).toMatchObject({ isLoggedIn: false, cameFromLogout: true, token: '' });
  expect(app.store.getState().user.userObject).toBeUndefined();
  expect(site.sessions.read(refreshToken, 'refresh')).toBeUndefined();
  expect(playPhone.countCookiesCleared()).toBe(cleared + 1);
});

/**
 * Answers that arrive without an error but lack what a login needs: null, an empty object, or a
 * list with nothing in it but null.
 */
const brokenBatches: [route: string, body: unknown][] = [
  ['POST tessarine-app/v1/batch', { responses: [null, null, null] }],
  ['GET wp/v2/users/:id', null],
  ['GET wp/v2/users/:id', {}],
  ['GET tessarine-app/core/v1/settings/:app', {}],
  ['GET tessarine-app/core/v1/menu/:app', {}],
  ['GET tessarine-app/core/v1/menu/:app', [null]],
];
test.each(brokenBatches)('a login fails in plain words and changes nothing when %s gives %j', async (route, body) => {
  const { settings, menuSettings } = app.store.getState();
  site.fail(route, { body });
  expect(await logIn()).toBe(false);
  expect(await waitForAlert()).toMatchObject({ message: 'Server request failed' });
  // Compares the object itself and not its contents, so even an equal copy put there by the failed
  // login would be noticed.
  expect(app.store.getState().settings.settings).toBe(settings.settings);
  expect(app.store.getState().menuSettings.menu).toBe(menuSettings.menu);
});

test('members can log in where the site hides its users from strangers, by the community’s record', async () => {
  // Without the WordPress record, the login has to fall back on the member record of tessarine/v1.
  site.fail('GET wp/v2/users/:id', { status: 404, code: 'rest_no_route' });
  expect(await logIn()).toBe(true);
  expect(app.store.getState().user.userObject).toMatchObject({ id: 1, mention_name: 'mara' });
  await logOut();

  site.fail('GET wp/v2/users/:id', { status: 403, code: 'rest_forbidden' });
  // Now neither record can be had, so there is nobody to log in as and the login has to fail.
  site.fail('GET tessarine/v1/members/:id', { status: 404, code: 'rest_no_route' });
  expect(await logIn()).toBe(false);
});

describe('a session in doubt', () => {
  const refusal = { status: 403, code: 'invalid_refresh_token' };
  // The cases follow isRefusal. A 403 with invalid_refresh_token ends the session, and so does an
  // answer without a token, for which spend throws no_access_token. A 403 with wp_die is spared by
  // its code, a 429 by its status, and a 503 with wp_die by both.
  const renewals: [what: string, trouble: Trouble, isLoggedIn: boolean][] = [
    ['is ended when the site refuses to renew it', refusal, false],
    ['is ended by an answer without tokens', { body: {} }, false],
    ['goes on when nobody answers', 'dropped connection', true],
    ['goes on when the web server answers instead', 'HTML page', true],
    ['goes on when the site breaks down or is being updated', { status: 503, code: 'wp_die' }, true],
    ['goes on while the site’s plug-in is off', { status: 404, code: 'rest_no_route' }, true],
    ['goes on when a guard locks the phone out', { status: 403, code: 'wp_die' }, true],
    ['goes on when the site is asked too often', { status: 429, code: 'too_many_requests' }, true],
  ];

  test.each(renewals)('%s', async (_what, trouble, isLoggedIn) => {
    await logIn();
    // Fails once only, so that the second doubt further down meets a site that works.
    site.fail(RENEWAL, trouble, 1);
    doubtSession();
    // True at once, without waiting: renewTokens dispatches the loading action before its first
    // await. Other doubts are filtered out from then on.
    expect(session().refreshingToken).toBe(true);
    await waitFor(() => expect(session()).toMatchObject({ isLoggedIn, refreshingToken: false }));
    expect(Boolean(app.store.getState().user.userObject)).toBe(isLoggedIn);

    // Nothing is left that would keep the next try back.
    doubtSession();
    await waitFor(() => expect(session()).toMatchObject({ isLoggedIn, refreshingToken: false }));
    // A session that went on is renewed at the second try, which makes two requests. One that has
    // ended asks for nothing more, as checkForTokenValidation stops when nobody is logged in.
    expect(site.sent(RENEWAL)).toHaveLength(isLoggedIn ? 2 : 1);
  });

  test('is renewed once, however many ask, and a start that is begun anew loses nothing', async () => {
    await logIn();
    // The delay keeps the first renewal open while the loop asks again. Doubts are dropped
    // meanwhile by refreshingToken, and starts get the promise that spend already holds for the
    // same refresh token.
    site.fail(RENEWAL, { late: 100 });
    for (let at = 0; at < 2; at++) {
      app.store.dispatch(makeAction(ActionTypes.APP_INITIALISATION_REQUESTED));
      doubtSession();
    }
    await waitFor(() => expect(session()).toMatchObject({ isLoggedIn: true, refreshingToken: false }));
    expect(site.sent(RENEWAL)).toHaveLength(1);
  });

  test('costs the member nothing that they ask or write after a while', async () => {
    // Tokens given during the login have already expired. The normal life set afterwards lets the
    // next renewal give one that works.
    site.sessions.life.access = -1;
    await logIn();
    site.sessions.life.access = 3600;
    // On a busy machine the app has asked for a new token before this, and got another expired one.
    const early = site.sent(RENEWAL).length;
    const api = getApi(app.store.getState().config);
    const [threads, activity] = await Promise.all([
      api.fetchMessages({}).promise,
      api.newActivity({ content: 'Back again' }).promise,
    ]);
    expect([threads.length > 0, Boolean(activity.id)]).toEqual([true, true]);
    // Reading and writing at the same time must cost one renewal together, not one each.
    expect(site.sent(RENEWAL)).toHaveLength(early + 1);
  });

  test('leaves no list waiting when the site never answers', async () => {
    site.sessions.life.access = -1;
    await logIn();
    site.sessions.life.access = 3600;
    const held = site.hold(RENEWAL);
    // Whatever waits for a time by rxjs waits no longer.
    const { setInterval } = globalThis;
    jest.spyOn(globalThis, 'setInterval').mockImplementation((tick) => setInterval(tick, 0));
    const forums = await getApi(app.store.getState().config).fetchForums().promise;
    expect(forums.length).toBeGreaterThan(0);
    // The patience of the list has run out, but not the renewal: renewTokens waits for the tokens
    // themselves, so a late answer still counts.
    await held.release();
    await waitFor(() => expect(session()).toMatchObject({ isLoggedIn: true, refreshingToken: false }));
  });

  test('has its lists come again once it goes on, also those that were still on their way', async () => {
    await logIn();
    await waitFor(() => screen.getAllByLabelText('Forums'));
    const held = site.hold('GET tessarine/v1/forums', 1);
    await go('ForumsScreen');
    await held.arrived;
    const resume = () => act(async () => app.store.dispatch(sessionResumed()));
    // Comes while the first answer is held, so that answer was asked for before the session
    // resumed and the list has to be loaded again.
    await resume();
    await held.release();
    await screen.findByText('Vegetable beds');

    // A post without a root in a group makes sure that the list of this group has something to
    // load.
    const { group } = site.db.activity.find((post) => post.group && !post.root)!;
    const page = () => getNestedLastLoadedPage(app.store.getState(), 'groupActivities', group)('groups');
    await go('GroupsSingleScreen', { group: { id: group } });
    await waitFor(() => expect(page()).toBe(1));
    await resume();
    await waitFor(() => expect(page()).toBe(1));
  });

  const lives: [what: string, access: number, refresh: number, isLoggedIn: boolean][] = [
    ['is left alone while only its refresh token has expired', 3600, -1, true],
    ['is over when both tokens have expired', -1, -1, false],
  ];
  test.each(lives)('%s', async (_what, access, refresh, isLoggedIn) => {
    // Access always starts with an hour, whatever the row says, because the login itself needs a
    // token that works.
    site.sessions.life = { access: 3600, refresh };
    await logIn();
    // A negative access moves the clock 3601 seconds on, one second past the life of 3600. In the
    // other case the clock only stands still at the present.
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + (access < 0 ? 3601_000 : 0));
    doubtSession();
    await waitFor(() => expect(session()).toMatchObject({ isLoggedIn, isLoggingOut: false }));
    // An expired refresh token is never sent: the session either goes on with its access token or
    // is logged out.
    expect(site.sent(RENEWAL)).toHaveLength(0);
  });
});

/**
 * The first two codes say that the site no longer knows the session, so the phone drops it as
 * well. The third is about something else, and the member stays logged in.
 */
const refusals: [code: string, isLoggedIn: boolean][] = [
  ['rest_not_logged_in', false],
  ['invalid_auth_token', false],
  ['rest_forbidden', true],
];
test.each(refusals)('a logout that the site answers with %s leaves nobody half logged in', async (code, isLoggedIn) => {
  await logIn();
  site.fail(LOGOUT, { status: 403, code });
  await logOut();
  const { auth, user } = app.store.getState();
  // Checked together, since a member record without a session, or a logout that never ends, would
  // be the half state.
  expect([auth.isLoggedIn, Boolean(user.userObject), auth.isLoggingOut]).toEqual([isLoggedIn, isLoggedIn, false]);
});

describe('on a network of sites', () => {
  beforeEach(async () => {
    await site.stop();
    // The outer setup has already opened an app on a plain site. The variable must hold the new
    // site before reopen, which opens the app on whatever it finds there.
    site = await startSite({ seed: 'multisite' });
    await reopen();
  });

  test('a member gets what their first site holds for them, and the next one begins at the root', async () => {
    // With the first site gone, the member's list begins with site-2, and the address of the batch
    // has to show it.
    site.db.network.shift();
    await logIn();
    await waitFor(() => expect(session().isLoggedIn).toBe(true));
    expect(site.requests.some(({ url }) => url === '/site-2/wp-json/tessarine-app/v1/batch')).toBe(true);
    // Kept before the logout, because globalStore is a live import that changes when the app
    // begins again with a new store.
    const { store } = app;
    await logOut();
    await waitFor(() => expect(globalStore).not.toBe(store));
  });

  test('a member without a site is told to try later', async () => {
    site.db.network = [];
    await logIn();
    await waitFor(() => expect(session()).toMatchObject({ errorCode: 'no_sites', errorMessage: 'Try login later' }));
  });
});
