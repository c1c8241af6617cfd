/*
 * Plays switches to other members and back in the whole app against a test site. Each test begins
 * with an administrator logged in on empty storage, dispatches a switch or has the site signal
 * one, and then reads the `user` slice, the screen or the site's record of requests. Answers are
 * held or made to fail where a test depends on their order or outcome.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { MemberRecord } from '@/api/records';
import { openApp } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getUserRequested } from '@/members/users/actions';
import { threadRequested } from '@/messages/actions';
import { playPhone } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import { login } from '../session/login';
import { signupFieldsFetchRequest } from '../signup/signupFields';
import { viewAsSwitchRequest } from './actions';

const SWITCH = 'POST tessarine-app/auth/v1/jwt/switch';

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

const user = () => app.store.getState().user;
const amina = { id: 3, name: 'Amina Haddad', profile_name: 'Amina Haddad', avatar_urls: {} } satisfies MemberRecord;
/**
 * Does not promise that the site has answered, so tests wait for `viewAsLoading` to be false
 * before they go on.
 */
const viewAs = (member: MemberRecord) => act(async () => app.store.dispatch(viewAsSwitchRequest(member)));

// The storage has to be empty before the app opens, or it could start with the session of an
// earlier test. The site comes first because the app is opened on it.
beforeEach(async () => {
  playPhone.reset();
  await AppStorage.clear();
  site = await startSite();
  app = await openApp(site);
  await act(async () => app.store.dispatch(login(site.logins.administrator))?.request);
});
// The app closes while its site still runs.
afterEach(async () => {
  jest.restoreAllMocks();
  await app.close();
  await site.stop();
});

/**
 * Ends with the press, not with the answer, so that it serves for a restore that fails as well.
 * The name in the question has to be the administrator's, not that of the member being viewed.
 */
const switchBack = async () => {
  await fireEvent.press(await screen.findByText(/Viewing as/));
  expect(await screen.findByText(/Switch back to/)).toHaveTextContent('Switch back to Jonas Weber');
  await fireEvent.press(screen.getByText('Switch Back'));
};
/**
 * Checks both fields together, so a restore that is still loading does not count.
 */
const isOneself = () =>
  waitFor(() => expect(user()).toMatchObject({ isViewingAsUserId: undefined, viewAsLoading: false }));

test('an administrator sees the app as another member, also after a restart, and finds back', async () => {
  // Taken before the switch, since `userObject` is the viewed member's afterwards.
  const own = user().userObject;
  await viewAs(amina);
  await waitFor(() => expect(user()).toMatchObject({ isViewingAsUserId: 3, viewAsLoading: false }));
  expect(screen.getByText(/Viewing as/)).toHaveTextContent('Viewing as Amina Haddad');
  // The storage is not cleared here, so the second app has to find the viewed member and the way
  // back in what the first one saved.
  await app.close();
  app = await openApp(site);
  await switchBack();
  await isOneself();
  expect(user().userObject).toMatchObject({ id: own!.id, name: own!.name });
  expect(screen.queryByText(/Viewing as/)).toBeNull();
});

test('inbox and notifications are of whoever the app is seen as', async () => {
  const THREADS = 'GET tessarine/v1/messages';
  const NOTICES = 'GET tessarine-app/v1/notifications';
  const hers = /flowers\?$/;
  await go('HomeNotificationsScreen');
  // The tags are taken out because the screen shows the notice as text.
  const his = site.db.notices.find(({ to }) => to === 2)!.text.replaceAll(/<[^>]+>/g, '');
  await screen.findByText(his);

  await viewAs({ id: 1, name: 'Mara', avatar_urls: {} });
  await waitFor(() => expect(user()).toMatchObject({ isViewingAsUserId: 1, viewAsLoading: false }));
  // With the answer held, the screen shows what it has before the new list arrives. A quick answer
  // could hide that his notices were still there.
  const notices = site.hold(NOTICES, 1);
  await go('HomeNotificationsScreen');
  await screen.findAllByText('Unread');
  expect(screen.queryByText(his)).toBeNull();
  await act(notices.release);
  await go('MessagesScreen');
  await screen.findByText(hers);
  // This thread is asked for as the member and answered only after the way back.
  const late = site.hold('GET tessarine/v1/messages/:id', 1);
  await act(async () => app.store.dispatch(threadRequested(1)));
  await late.arrived;

  await switchBack();
  await isOneself();
  // Held for the same reason as the notices: her threads must be gone before his arrive.
  const threads = site.hold(THREADS, 1);
  await go('MessagesScreen');
  await threads.arrived;
  expect(screen.queryByText(hers)).toBeNull();
  await act(late.release);
  // The late thread belongs to the session that was left and must not get into the cache.
  expect(app.store.getState().messagesCache.byId.has('1')).toBe(false);
  await act(threads.release);
  await screen.findByText(/That one is a feature/);
  expect(screen.queryByText(hers)).toBeNull();
});

test('a load of the own record that ends while somebody else is viewed makes room for later ones', async () => {
  await viewAs(amina);
  await waitFor(() => expect(user()).toMatchObject({ isViewingAsUserId: 3, viewAsLoading: false }));
  const loads = () => site.sent('GET wp/v2/users/:id').length;
  const before = loads();
  // The second round is the point: if `isFetching` stayed on after the first, a later load could
  // be held back, and the count would stay at 1 instead of reaching 2.
  for (const times of [1, 2]) {
    await act(async () => app.store.dispatch(getUserRequested(1)));
    await waitFor(() => expect([loads() - before, user().isFetching]).toEqual([times, false]));
  }
  // The record that was loaded meanwhile has not taken the place of Amina's.
  expect(user().userObject?.id).toBe(3);
});

test('a refused switch leaves the administrator as they are', async () => {
  const own = user().userObject;
  // The first refusal is told in the site's words. The second says by its code that nobody is
  // viewed any more, which leaves no error to read.
  for (const [code, told] of [
    ['rest_forbidden', 'Not today.'],
    ['rest_tqapp_not_switched', undefined],
  ] as const) {
    site.fail(SWITCH, { status: 403, code, message: 'Not today.' }, 1);
    await viewAs(amina);
    await waitFor(() => expect(user().viewAsLoading).toBe(false));
    expect(user().userObject).toMatchObject({ id: own!.id, name: own!.name });
    expect(user().isViewingAsUserId).toBeUndefined();
    expect(user().viewAsError).toBe(told);
  }
});

test('a failed way back is explained and can be tried again', async () => {
  await viewAs(amina);
  await waitFor(() => expect(user()).toMatchObject({ isViewingAsUserId: 3, viewAsLoading: false }));
  // Another code than the one for an ended switch, so the restore counts as failed and its message
  // is kept.
  site.fail(SWITCH, { status: 500, code: 'rest_busy', message: 'Too much to do.' }, 1);
  await switchBack();
  await waitFor(() => expect(user().viewAsError).toBe('Too much to do.'));
  // The member is still viewed, so the way back stays open.
  expect(user()).toMatchObject({ viewAsLoading: false, isViewingAsUserId: 3 });
  // To view as oneself is the way back as well.
  await viewAs(user().restoreUser!);
  await isOneself();
});

test('the app follows when the site says that it answers as somebody else', async () => {
  // The site brings the signal along with an answer. The signup fields have nothing to do with it
  // and only cause a request.
  site.signals['tqapp-switched-user'] = '3';
  await act(async () => app.store.dispatch(signupFieldsFetchRequest()));
  await waitFor(() => expect(user().isViewingAsUserId).toBe(3));
  // The signal holds just an id, so the record had to be found by the app.
  expect(user().userObject).toMatchObject({ id: 3, can_report: false });
});

test.each(['login_screen', 'app_page'])(
  'an administrator who views as somebody without access to the app stays logged in and finds back: %s',
  async (restrict_action) => {
    // Kept to be put back once the switch is through, so that only the member meets the closed
    // access.
    const { settings } = site.db;
    site.db.settings = { ...settings, access_controls: { app: { can_access: false, restrict_action } } };
    await viewAs(amina);
    await waitFor(() => expect(user()).toMatchObject({ isViewingAsUserId: 3, viewAsLoading: false }));
    site.db.settings = settings;
    // Here the page's own back button leads back, while the login screen leaves it to the bar.
    if (restrict_action === 'app_page') await fireEvent.press(await screen.findByLabelText('Back'));
    else {
      await screen.findByText("You don't have permission to login to the app.");
      await switchBack();
    }
    await isOneself();
    expect(app.store.getState().auth.isLoggedIn).toBe(true);
    // Lost access must not be answered by a logout, which would end the administrator's session
    // too.
    expect(site.sent('POST tessarine-app/auth/v2/jwt/logout')).toEqual([]);
  },
);
