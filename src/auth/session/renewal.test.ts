/*
 * Checks how an expired or refused access token is renewed while requests are under way, from the
 * API client and the store down to what the test site receives. The tests share one app: they
 * launch it, log in, then move the clock or make the site hold, refuse or fail routes. What counts
 * is which requests reached the site and with which token, which actions were dispatched, and what
 * the store holds afterwards. The last group changes the user while an answer is held, so that it
 * arrives in a session it was not meant for.
 */
import { waitFor } from '@testing-library/react-native';
import { getApi, wasAnsweredAsGuest } from '@/api';
import { setUpApp } from '@/app/testing';
import { forumsActions } from '@/forums/forum/actions';
import { topicsActions } from '@/forums/topic/actions';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { validateTokenSuccess } from '@/store/config';
import { setGlobalStore } from '@/store/lifecycle/globalStore';
import { downloadSiteFile } from '@/ui/sharing/siteFiles';
import type { SiteRequest } from '../../../site/server/route';
import { viewAsRestoreSuccess, viewAsSwitchSuccess } from '../viewAs/actions';
import { logout } from './logout';

const RENEWAL = 'POST tessarine-app/auth/v2/jwt/access-token';
const BATCH = 'POST tessarine-app/v1/batch';

const app = setUpApp();
const state = () => app.store.getState();
const api = () => getApi(state().config);
/**
 * Taken before anything is mocked, so that the mock below doesn't call itself. Hours are therefore
 * counted from the real time and don't add up: rest(4) and then rest(6) is six hours ahead, not
 * ten.
 */
const { now } = Date;
const rest = (hours: number) => jest.spyOn(Date, 'now').mockImplementation(() => now() + hours * 3_600_000);
/** Waits by rxjs end at once. */
const losePatience = () => {
  // The real function has to be kept first, or the mock would call itself without end.
  const { setInterval } = globalThis;
  jest.spyOn(globalThis, 'setInterval').mockImplementation((tick) => setInterval(tick, 0));
};
/** Until all has come that the app asks for after a login. */
const logIn = async (as: 'member' | 'administrator' = 'member') => {
  // Actions of an earlier login stay in app.types. Only those after this point count, or a second
  // login in the same test would seem complete at once.
  const before = app.types.length;
  await app.logIn(app.site.logins[as]);
  for (const answer of ['PERMISSIONS_REQUEST_SUCCESS', 'PUSHER_SETTINGS_SUCCESS', 'USER_PRESENCE_UPDATE'])
    await waitFor(() => expect(app.types.slice(before)).toContain(answer));
};
/**
 * Requests under /auth/ are left out because the renewal itself is made while the access token no
 * longer serves.
 */
const isFromGuest = ({ url, headers }: SiteRequest) =>
  !url.includes('/auth/') && !app.site.sessions.read(headers['accesstoken'], 'access');

afterEach(() => jest.restoreAllMocks());

describe('after hours away', () => {
  beforeEach(async () => {
    await app.launch();
    await app.start();
    await logIn();
    // Only after the login, so that the tokens carry the real time. Two hours outlast the access
    // token but not the refresh token, which is the state that awaitsRenewal describes.
    rest(2);
    // Emptied in place, so that isFromGuest later judges only what was sent after the rest.
    app.site.requests.length = 0;
    setGlobalStore(app.store);
  });
  afterEach(() => setGlobalStore(null));

  test('whatever a member asks or sends waits for a new token, and goes out once', async () => {
    const parts = { requests: [{ method: 'GET', path: '/tessarine/v1/members/me/permissions' }] };
    const file = { url: `${app.site.url}/certificates/3011`, name: 'certificate.pdf', token: state().auth.token };
    // All four start before any of them has a new token, so they have to share the one promise
    // that spend keeps for the refresh token.
    const [batch] = await Promise.all([
      api().batchRequest(parts).promise,
      api().newActivity({ content: 'Back again' }).promise,
      api().fetchMessages({}).promise,
      downloadSiteFile(file),
    ]);
    // A batch can succeed as a whole while a part of it is refused, so the status of the part is
    // what counts.
    expect(batch.responses?.[0]?.status).toBe(200);
    expect(app.site.requests.filter(isFromGuest)).toEqual([]);
    expect([RENEWAL, BATCH, 'POST tessarine/v1/activity'].map((route) => app.site.sent(route).length)).toEqual([
      1, 1, 1,
    ]);
  });

  test('an upload that outlasts its token is sent again, and nothing else is renewed for it', async () => {
    const UPLOAD = 'POST tessarine/v1/media/upload/';
    await api().fetchForums({}).promise;
    const held = app.site.hold(UPLOAD, 1);
    const upload = api().uploadMedia('file:///bed.jpg', 'image/jpeg', 'bed.jpg').promise;
    await held.arrived;
    // Each step lets the token of the last renewal expire too, so every fetch needs another one.
    for (const hours of [4, 6]) {
      rest(hours);
      await api().fetchForums({}).promise;
    }
    await held.release();
    expect(await upload).toMatchObject({ upload_id: expect.anything() });
    // Renewals come at 2, 4 and 6 hours, which makes three. The upload went out with the token of
    // the first; replaced.tokens still lists that one, so renewSession says yes without a fourth
    // renewal, and the upload is sent a second time.
    expect([UPLOAD, RENEWAL].map((route) => app.site.sent(route).length)).toEqual([2, 3]);
  });

  test('nothing is written for nobody while the site gives no new token', async () => {
    // A status of 500 or more is no refusal for isRefusal, so the member stays logged in, but what
    // they write must not go out under an expired token.
    app.site.fail(RENEWAL, { status: 502 });
    await expect(api().newActivity({ content: 'Back again' }).promise).rejects.toMatchObject({
      message: 'Network Error',
    });
    expect(app.site.sent('POST tessarine/v1/activity')).toEqual([]);
  });

  test('a moment without a network leaves all lists as they are', async () => {
    await app.site.goAway();
    await expect(api().fetchForums({}).promise).rejects.toMatchObject({ message: 'Network Error' });
    await app.site.comeBack();
    await api().fetchForums({}).promise;
    expect(app.site.requests.filter(isFromGuest)).toEqual([]);
    // Nothing was fetched as a guest, so goOnWithoutRenewal has noted no missed token and the
    // lists have no reason to load again.
    expect(app.types).not.toContain(ActionTypes.SESSION_RESUMED);
  });

  test('menu, settings and lists that came without a new token come again with it', async () => {
    const held = app.site.hold(RENEWAL, 1);
    // Ends the ten seconds of REQUEST_PATIENCE at once, so the list is loaded with what a guest
    // gets while the renewal is still held.
    losePatience();
    app.store.dispatch(forumsActions.forumsLoadRequest('all', {}, true, ''));
    await waitFor(() => expect(state().forums.all.lastLoadedPage).toBe(1));
    jest.restoreAllMocks();
    // Restoring the mocks has put the real clock back as well, so the hours away have to be set
    // again.
    rest(2);
    // Makes the site's menu differ from the one already in the store, so that equal lengths prove
    // a new load.
    app.site.db.menu.tabbar.pop();
    await held.release();
    await waitFor(() => expect(state().menuSettings.menu.tabbar).toHaveLength(app.site.db.menu.tabbar.length));
    // An open list loads again when it has no page.
    expect(state().forums.all.lastLoadedPage).toBe(0);
  });
});

test('a quiz that the site has taken for a guest’s is not shown as done, and counts when it is handed in again', async () => {
  await app.launch();
  await app.start();
  await app.logIn();
  const quiz = app.site.db.quizzes[0]!.id;
  const handIn = () => api().completeQuiz(quiz, {}, {}).promise;
  // The clock is left alone: by its date the token is still good, so the renewal has to start from
  // the site's refusal, the isRefused case in renewSession.
  app.site.sessions.refuse('access');
  app.site.fail(RENEWAL, { status: 502 }, 1);
  await expect(handIn()).rejects.toMatchObject({ message: 'Network Error' });
  await expect(handIn()).rejects.toMatchObject({ message: 'Network Error' });
  // Read after both failures, so that whatever the site has recorded for them is not counted and
  // the last attempt must add exactly one.
  const { length } = app.site.db.results;
  await handIn();
  expect(app.site.db.results).toHaveLength(length + 1);
});

test('what a cache has kept for guests is known as such also after a renewal', async () => {
  await app.launch();
  await app.start();
  await app.logIn();
  // Stays set for later answers too, so a new token doesn't change what the site says.
  app.site.signals['tqapp-logged-in'] = 'no';
  await api().fetchForums({}).promise;
  expect(wasAnsweredAsGuest()).toBe(true);
});

test.each([-5, 5])('a phone whose clock is %d hours off starts as any other', async (hours) => {
  // In seconds. With the site five hours behind, a token that lives one hour has an exp four hours
  // in the phone's past. siteTime avoids this by adding the time since tokensSince to the token's
  // own iat.
  app.site.sessions.ahead = hours * 3600;
  await app.launch();
  await app.start();
  await app.logIn();
  await app.launch();
  app.site.db.menu.tabbar.pop();
  app.site.requests.length = 0;
  await app.start();
  expect(state().menuSettings.menu.tabbar).toHaveLength(app.site.db.menu.tabbar.length);
  await waitFor(() => expect(app.types).toContain(ActionTypes.PERMISSIONS_REQUEST_SUCCESS));
  expect(app.site.sent(RENEWAL)).toHaveLength(1);
});

describe('an answer that comes when somebody else uses the app', () => {
  const changeMember = async (to: 'member' | 'administrator') => {
    // The plain action and not the logout() thunk, which the first test has under way at this
    // moment.
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await logIn(to);
  };
  beforeEach(async () => {
    await app.launch();
    await app.start();
    await app.logIn();
  });

  test('to a logout, leaves them logged in', async () => {
    const held = app.site.hold('POST tessarine-app/auth/v2/jwt/logout', 1);
    const { request } = app.store.dispatch(logout());
    await held.arrived;
    await changeMember('administrator');
    await held.release();
    // Waits until the late answer has been dealt with; before that the check would prove nothing.
    await request;
    expect(state().auth.isLoggedIn).toBe(true);
  });

  test('brings them neither records nor counts', async () => {
    const held = app.site.hold('GET tessarine/v1/topics/:id', 1);
    const { id } = app.site.db.topics[0]!;
    app.store.dispatch(topicsActions.navigateToTopic(id));
    await held.arrived;
    await changeMember('administrator');
    // Set only after the change of member, or the administrator's own answers during login could
    // bring the 7 as well.
    app.site.signals['tqp-unread-messages'] = '7';
    await held.release();
    expect(state().topicCache.byId.size).toBe(0);
    expect(state().messages.badgeNumbers).not.toMatchObject({ 1: { value: 7 } });
  });

  test('to a list, leaves it empty for whoever is viewed as meanwhile', async () => {
    const held = app.site.hold('GET tessarine/v1/forums', 1);
    app.store.dispatch(forumsActions.forumsLoadRequest('all', {}, true, ''));
    await held.arrived;
    app.store.dispatch(viewAsSwitchSuccess({ id: 3, name: 'Amina' }));
    await held.release();
    // By its answer, the earlier one has come too.
    await api().fetchForums({}).promise;
    expect(state().forums.all.lastLoadedPage).toBe(0);
  });

  test.each([
    ['leaves "View as" off for them', () => changeMember('member')],
    [
      'leaves "View as" off for an administrator who has switched back',
      async () => app.store.dispatch(viewAsRestoreSuccess()),
    ],
  ])('%s', async (_, goOn) => {
    await changeMember('administrator');
    app.store.dispatch(viewAsSwitchSuccess({ id: 3, name: 'Amina' }));
    // Kept so that the administrator's own session can be put back below, while the request made
    // with the other token is still held.
    const { token, refreshToken } = state().auth;
    // The site will say it in this answer alone.
    app.store.dispatch(validateTokenSuccess(app.site.sessions.open(2, 'viewing')));
    app.site.sessions.viewingAs.set('viewing', 3);
    const held = app.site.hold('GET tessarine/v1/forums', 1);
    const forums = api().fetchForums({}).promise;
    await held.arrived;
    // From here on the held answer belongs to a token that the store no longer has.
    app.store.dispatch(validateTokenSuccess({ access_token: token, refresh_token: refreshToken }));
    await goOn();
    await held.release();
    await forums;
    expect(app.types).not.toContain(ActionTypes.UPDATE_VIEW_AS_SESSION);
  });
});
