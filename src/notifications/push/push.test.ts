/*
 * Plays the push feature from end to end against a simulated site and phone. Tests dispatch
 * actions or let playPhone push, tap and refresh tokens, then compare the site's records and
 * requests with the app's state and the action types it dispatched. A restart is played as
 * sitesWillChange, which ends the running epics, followed by open. Much of the work goes on after
 * a dispatch returns, so results are awaited with until or waitFor, and requests are held or made
 * to fail to fix the order of events.
 */
import { waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { getApi } from '@/api';
import { logout } from '@/auth/session/logout';
import { isAccessExpired } from '@/auth/session/tokens';
import { viewAsRestoreRequest, viewAsSwitchSuccess } from '@/auth/viewAs/actions';
import { membersActions } from '@/members/directory/actions';
import { getCachedUser } from '@/members/users/selectors';
import { getNavigationService } from '@/navigation';
import { createContainer } from '@/navigation/testing';
import * as messaging from '@/platform/push';
import { isIos } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import { installRestarts } from '@/store/lifecycle/restart';
import { AppStorage } from '@/store/persistence/storage';
import { changeNetworkStatus } from '@/store/slices/network';
import { sitesLoadingSuccess, sitesWillChange } from '@/store/slices/sites';
import { getUnreadCount } from '@/ui/tabBar/unread';
import { seeds } from '../../../site/data';
import { pushSettingsActions } from '../pushSettings/actions';
import { setUpPush, until } from '../testing';
import { updateFirebaseSettings } from './topics';

const app = setUpPush();
const state = () => app.store.getState();
/**
 * A user_id of 0 marks a phone that is registered while nobody is logged in.
 */
const owners = () => app.site.db.devices.map(({ user_id }) => user_id);
/**
 * Expects exactly one record, so one left over from an earlier login fails it too. The uuid is
 * read inside the wait, since the state may still be about to receive it.
 */
const registeredFor = (user: number) =>
  waitFor(() =>
    expect(app.site.db.devices).toEqual([expect.objectContaining({ user_id: user, uuid: state().firebase.uuid })]),
  );
const open = async () => {
  await app.launch();
  await app.start();
};
const openAsMember = async () => {
  await open();
  await app.logIn();
};
/**
 * Tests tap the message by its body, which is why pressNotification is given 'Hello'.
 */
const message = (data: Record<string, string>, body = 'Hello') => ({ notification: { title: 'News', body }, data });

// Also puts back the clock and the provider that single tests replace.
afterEach(() => jest.restoreAllMocks());

describe('registration', () => {
  test('the phone registers at the first start, anew at login and logout, and a restart only updates it', async () => {
    await open();
    await registeredFor(0);
    // As developers read it on the page of a test build.
    expect(state().logging).toEqual({ Notifications: isIos ? 1 : 'granted' });
    // The login deletes the record made for nobody, and DELETE_DEVICE then starts a new
    // registration.
    await app.logIn();
    await registeredFor(1);

    app.store.dispatch(sitesWillChange());
    await open();
    // The secretKey survived the restart, so the app updates the record under its uuid instead of
    // asking for a new one.
    await until(() => app.site.sent('POST tessarine-app/auth/v2/app-device/:uuid').length === 1);
    // One registration at the first start and one at the login; the restart added none.
    expect(app.site.sent('POST tessarine-app/auth/v2/app-device')).toHaveLength(2);

    // A token that differs from the stored one is also sent to device_token, but only for a
    // logged-in member.
    playPhone.refreshPushToken('fresh');
    await until(() => state().firebase.deviceToken === 'fresh');
    expect(app.site.sent('POST tessarine-app/core/v1/device_token')[0]!.body).toMatchObject({
      user_id: '1',
      device_token: 'fresh',
    });

    // The old epics must have ended before the token changes, or they would pick it up themselves
    // and the next start would prove nothing.
    app.store.dispatch(sitesWillChange());
    playPhone.refreshPushToken('given while the app was closed');
    await open();
    await until(() => state().firebase.deviceToken === 'given while the app was closed');
    await app.store.dispatch(logout()).request;
    await registeredFor(0);
  });

  test('a login before the first registration does not keep the logout from registering anew', async () => {
    await openAsMember();
    await registeredFor(1);
    await app.store.dispatch(logout()).request;
    await registeredFor(0);
    // At the login there was no secretKey yet, so there was nothing to delete, and the logout's
    // own request removes the member's record.
    expect(app.site.sent('POST tessarine-app/auth/v2/delete-app-device')).toEqual([]);
  });

  test.each(['is under way', 'has failed'])(
    'a login while the registration %s makes the phone the member’s, as their logout makes it nobody’s',
    async (what) => {
      const REGISTER = 'POST tessarine-app/auth/v2/app-device';
      const mend = what === 'has failed' ? app.site.fail(REGISTER, { status: 500 }) : () => {};
      const held = what === 'is under way' ? app.site.hold(REGISTER, 1) : undefined;
      await open();
      // A held request is waited for once, a failing one until five have been sent, and only then
      // is the site mended.
      await until(() => app.site.sent(REGISTER).length === (held ? 1 : 5));
      mend();
      await app.logIn();
      // The first record arrives after the login. The login's token waits behind it in concatMap,
      // then finds a secretKey and makes that record over to member 1.
      await held?.release();
      await registeredFor(1);
      await app.store.dispatch(logout()).request;
      await registeredFor(0);
      expect(owners()).toEqual([0]);
    },
    60_000,
  );

  test('an administrator’s phone stays theirs while they see the app as somebody else', async () => {
    await open();
    await app.logIn(app.site.logins.administrator);
    await registeredFor(2);
    // Marks where the requests made while viewing as somebody else begin.
    const { length } = app.site.requests;
    // Both sides must know of the switch: the session at the site here, the app by the action
    // after it.
    app.site.sessions.viewingAs.set(app.site.sessions.read(state().auth.token, 'access')!.session, 3);
    app.store.dispatch(viewAsSwitchSuccess({ id: 3, name: 'Amina' }));
    app.store.dispatch(sitesWillChange());
    await open();
    // The new token arrives during the switch and is held back by onceOneself until the
    // administrator is themselves again.
    playPhone.refreshPushToken('fresh');
    await until(() => app.types.includes('NOTIFICATION_SUBSCRIPTIONS_LOADED'));
    app.store.dispatch(pushSettingsActions.update({ news: true }));
    await until(() => app.types.includes('NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS'));
    // The pattern covers both app-device and device_token, so neither a registration nor a token
    // may go out in another member's name.
    expect(app.site.requests.slice(length).filter(({ path }) => /device/.test(path))).toEqual([]);
    expect(playPhone.pushTopics()).toEqual([]);

    app.store.dispatch(viewAsRestoreRequest());
    // The token that was held back is saved now, without a further refresh.
    await until(() => state().firebase.deviceToken === 'fresh');
    await registeredFor(2);
  });

  test('a session that was ended on the web leaves no phone behind that gets its messages', async () => {
    await openAsMember();
    await registeredFor(1);
    // Kept before the logout, because the state holds the uuid of the next record afterwards.
    const { uuid } = state().firebase;
    // Ends the session at the site only; the app still believes it is logged in.
    app.site.sessions.end(app.site.sessions.read(state().auth.token, 'access')!.session);
    // The first answer is lost on the way.
    app.site.fail('POST tessarine-app/auth/v2/delete-app-device', 'dropped connection', 1);
    expect(await app.store.dispatch(logout()).request).toBe(true);
    await waitFor(() => expect(owners()).toEqual([0]));
    expect(app.site.db.devices).not.toContainEqual(expect.objectContaining({ uuid }));
  });

  test('a phone registers anew after another one, which was set up from the same backup, has taken its record along', async () => {
    await openAsMember();
    await registeredFor(1);
    const { config, firebase } = state();
    const record = { uuid: firebase.uuid!, secretKey: firebase.secretKey! };
    // Removes the record at the site while the app keeps its uuid and secretKey, so the next start
    // tries to update something that no longer exists.
    await getApi(config).deleteDevice(null, record, config.app_id, config.app_version);
    app.store.dispatch(sitesWillChange());
    await open();
    await registeredFor(1);
    // A new uuid shows that a new record was made and the old one was not revived.
    expect(state().firebase.uuid).not.toBe(record.uuid);
  });

  test.each(['before the app goes on without an answer', 'later'])(
    'a locked app that is left while the line drops leaves no phone behind that gets its messages: %s',
    async (when) => {
      await openAsMember();
      await registeredFor(1);
      const { uuid } = state().firebase;
      const LOGOUT = 'POST tessarine-app/auth/v2/jwt/logout';
      // Held, the request drops only after the app has logged out without its answer; otherwise it
      // drops at once. Only the first request fails in either case.
      const held = when === 'later' ? app.site.hold(LOGOUT, 1) : undefined;
      app.site.fail(LOGOUT, 'dropped connection', 1);
      const { request } = app.store.dispatch(logout(100));
      await until(() => !state().auth.isLoggedIn);
      await held?.release();
      expect(await request).toBe(true);
      await waitFor(() => expect(owners()).toEqual([0]));
      expect(app.site.db.devices).not.toContainEqual(expect.objectContaining({ uuid }));
    },
  );

  test('a build with another provider neither registers nor listens', async () => {
    // With the gate shut, FIREBASE_INITIALIZED is never dispatched, so the ungated
    // manageFirePushToken has nothing to start it either.
    jest.replaceProperty(buildConfig.push_notifications, 'provider', 'other');
    await openAsMember();
    await playPhone.push(message({}));
    expect([owners(), app.types.filter((type) => /FIREBASE|ON_RECEIVE/.test(type))]).toEqual([[], []]);
  });
});

describe('topics', () => {
  test('follow the saved switches and the global one', async () => {
    await openAsMember();
    app.store.dispatch(pushSettingsActions.update({ news: true }));
    await waitFor(() => expect(playPhone.pushTopics()).toEqual(['news']));
    // The news switch itself stays on; the global one alone must end the subscription.
    app.store.dispatch(pushSettingsActions.update({ global: false }));
    await waitFor(() => expect(playPhone.pushTopics()).toEqual([]));
  });

  test('a failed call is made again, and one that succeeded is not', async () => {
    await app.launch();
    const subscribe = jest.spyOn(messaging, 'subscribeToTopic').mockRejectedValueOnce(new Error('offline'));
    // Round one is rejected, round two subscribes and stores 'TRUE', and round three finds that
    // and makes no call: two calls in three rounds.
    for (let round = 0; round < 3; round++) await updateFirebaseSettings(true, [['news', true]]);
    expect([subscribe.mock.calls.length, await AppStorage.getItem('news')]).toEqual([2, 'TRUE']);
  });
});

describe('messages', () => {
  beforeEach(async () => {
    await openAsMember();
    // The login clears the phone's notifications, which must be over first.
    await registeredFor(1);
  });

  test('one in front is shown and counted, and a tap resolves its link and marks it', async () => {
    // Holds back the list that the message makes the app request, so the 7 checked below can only
    // come from badge_count.
    const held = app.site.hold('GET tessarine-app/v1/notifications');
    const link = `${app.site.url}/members/rosa/`;
    await playPhone.push(
      message({ site_id: '1', badge_count: '7', component_name: 'messages', link, notification_id: '1001' }),
    );
    // At once: the next reply of the site brings its own count.
    expect(getUnreadCount(state(), 'notifications')).toBe(7);
    await held.arrived;
    // The icon follows about half a second later because of the debounce, and the app shows the
    // message itself as it is in front.
    await until(() => playPhone.badgeNumber() === 7 && playPhone.notifications().length === 1);
    expect(state().messages.badgeNumbers['1']?.value).toBeGreaterThan(0);
    await held.release();

    playPhone.pressNotification('Hello');
    await until(() => app.site.db.notices.find(({ id }) => id === 1001)?.isNew === false);
    expect(state().urls.byUrl.get(link)?.action).toBe('open_member_profile');
  });

  test('one in the pocket lets the phone sleep only once a renewed session has arrived', async () => {
    const { now } = Date;
    // Two hours ahead, the access token from the login has expired. The real now was taken out
    // first, or the mock would call itself.
    jest.spyOn(Date, 'now').mockImplementation(() => now() + 2 * 3_600_000);
    const held = app.site.hold('POST tessarine-app/auth/v2/jwt/access-token', 1);
    playPhone.setAppState('background');
    const sleep = jest.fn();
    // The promise of push settles when the background handling is over, which is when the phone
    // may sleep.
    const handled = playPhone.push(message({ component_name: 'messages' })).then(sleep);
    await held.arrived;
    expect(sleep).not.toHaveBeenCalled();
    await held.release();
    await handled;
    expect(isAccessExpired(state())).toBe(false);
  });

  test('a tap opens also what the member may not read, whose screen says so', async () => {
    const { opened, container } = createContainer();
    getNavigationService().setNavigator(container);
    // In the background the app does not show the message itself, and the tap leads to
    // openNotification.
    playPhone.setAppState('background');
    await playPhone.push(message({ link: `${app.site.url}/minutes/` }));
    playPhone.pressNotification('Hello');
    await waitFor(() => expect(opened.at(-1)?.name).toBe('PageScreen'));
    getNavigationService().setNavigator(null);
  });

  test('a tap opens a member in a copy that follows what is done there', async () => {
    const { opened, container } = createContainer();
    getNavigationService().setNavigator(container);
    playPhone.setAppState('background');
    await playPhone.push(message({ link: `${app.site.url}/members/rosa/` }));
    playPhone.pressNotification('Hello');
    await waitFor(() => expect(opened.at(-1)?.name).toBe('ProfileScreen'));
    getNavigationService().setNavigator(null);

    const { id } = app.site.db.members.find(({ username }) => username === 'rosa')!;
    // The follow is made through the member list's action, yet the copy opened by the tap must
    // change as well.
    app.store.dispatch(membersActions.memberFollowRequest(id, 'follow'));
    await waitFor(() => expect(getCachedUser(state(), id)?.is_following).toBe(true));
  });

  test('one about a notification that is gone reports no error', async () => {
    playPhone.setAppState('background');
    await playPhone.push(message({ link: `${app.site.url}/members/rosa/`, notification_id: '999999' }));
    playPhone.pressNotification('Hello');
    // No notification 999999 exists at the site, and the app takes that as a deletion that
    // succeeded.
    await until(() => app.types.includes('NOTIFICATION_DELETE_SUCCESS'));
    expect(state().notifications.notificationChangeErrorMessageCode).toBeNull();
  });

  test('an access-control message is only passed on, and a broken one harms nothing', async () => {
    const heard = jest.fn();
    const listener = DeviceEventEmitter.addListener('silentNotificationReceived', heard);
    // '{' throws in JSON.parse, '[1]' parses but is not passed on, and '["page"]' is. The good one
    // comes last to show that the stream outlives the broken ones.
    for (const access_object of ['{', '[1]', '["page"]'])
      await playPhone.push(message({ component: 'access_control', access_object }));
    listener.remove();
    expect(heard.mock.calls).toEqual([[['page']]]);
    expect([playPhone.notifications(), state().notifications.receivedNotification]).toEqual([[], null]);
  });

  test.each([
    ['in the open app', 1],
    ['while the app starts', 1],
    // The other site couldn't open, and what the phone holds of this one would be gone.
    ['but not without a network', 0],
  ])('a tap for another site only switches to it: %s', async (when, times) => {
    const changeMultiSiteSite = jest.fn();
    // Records the switch instead of carrying it out.
    installRestarts({ changeMultiSiteSite, restartWithSite: jest.fn() });
    const { settings, network } = seeds.multisite();
    Object.assign(app.site.db, { settings, network });
    app.store.dispatch(sitesWillChange());
    await open();
    app.store.dispatch(sitesLoadingSuccess(network));
    if (when === 'while the app starts') {
      // Launched but not started, so the tap meets an app that is still on its way up.
      app.store.dispatch(sitesWillChange());
      await app.launch();
    }
    if (times === 0) app.store.dispatch(changeNetworkStatus(false));
    playPhone.setAppState('background');
    // site_id decides: it names site 2 although the link points into the current one.
    await playPhone.push(message({ site_id: '2', link: `${app.site.url}/members/rosa/`, notification_id: '1001' }));
    playPhone.pressNotification('Hello');
    installRestarts(undefined);
    // The phone's record goes along to the other site.
    const switched = [{ selectedSite: { blog_id: 2 }, firebase: state().firebase }];
    // With times at 0 the expected list is empty, so any switch fails the test.
    expect(changeMultiSiteSite.mock.calls).toMatchObject(Array(times).fill(switched));
    expect(app.types).not.toContain('LOADING_NOTIFICATION_CONTENT');
  });
});
