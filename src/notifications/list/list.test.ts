/*
 * Runs the notification lists against a simulated site, by dispatching actions and comparing the
 * ids that result. The cases cover paging, changes that cross with a load, refusals, changes made
 * elsewhere and requests to connect; a last table checks the buttons of the sheet. Answers are
 * held back or made to fail at chosen moments, which fixes the order of events. Waiting is done on
 * the state or on the recorded action types, since answers arrive after the dispatch.
 */
import { profileTabsActions } from '@/members/tabs/actions';
import { getProfileTabs } from '@/members/tabs/selectors';
import { getAnyUserRequested } from '@/members/users/actions';
import { getCachedUser } from '@/members/users/selectors';
import { settingsLoadingSuccess, shouldSettingsResetState } from '@/store/config';
import { getUnreadCount } from '@/ui/tabBar/unread';
import { refused, setUpMember, until } from '../testing';
import { notificationActionButtons } from './actionButtons';
import { notificationActions as actions } from './actions';
import { getIsLastPages, getLoading, getNotifications } from './selectors';

const app = setUpMember();
const state = () => app.store.getState();
const rows = (filter: string) => getNotifications(state())(filter).toArray();
const ids = (filter: string) => rows(filter).map(({ id }) => id);
const idle = (filter: string) => until(() => getLoading(state())(filter) === 'idle');
/**
 * Relies on the list being marked as loading during the dispatch; otherwise the wait for idle
 * would end at once. A request that the epic filters out leaves the list idle, so load then
 * returns without having loaded.
 */
const load = async (...request: Parameters<typeof actions.notificationsRequested>) => {
  app.store.dispatch(actions.notificationsRequested(...request));
  await idle(request[0]);
};
const LIST = 'GET tessarine-app/v1/notifications';
/**
 * The site's unread notices at the start of a test. The read ones begin at 1005.
 */
const UNREAD = [1000, 1001, 1002, 1003, 1004];

test('pages by 15 until the last page, and a load of one filter leaves the other one alone', async () => {
  const held = app.site.hold(LIST, 1);
  app.store.dispatch(actions.notificationsRequested('unread', true));
  await held.arrived;
  await load('read', true);
  expect(ids('read')).toHaveLength(15);
  await load('read', false);
  // Sends nothing: page 2 brought 14 rows and ended the list. The three requests counted below are
  // one for unread and two for read.
  await load('read', false);
  expect([ids('read').length, getIsLastPages(state())('read')]).toEqual([29, true]);
  expect(app.site.sent(LIST)).toHaveLength(3);

  await held.release();
  await idle('unread');
  expect(ids('unread')).toEqual(UNREAD);
});

test('no row is left out after others were marked or deleted', async () => {
  for (const notice of app.site.db.notices) notice.isNew = true;
  await load('unread', true);
  for (const id of [1000, 1003, 1004]) app.store.dispatch(actions.notificationMark('unread', id, 'read'));
  app.store.dispatch(actions.notificationDelete('unread', 1001));
  // All four changes must be done before the next page is worked out, or the shift of the site's
  // rows would be left to chance.
  await until(() => app.types.filter((type) => /^NOTIFICATION_(MARK|DELETE)_SUCCESS$/.test(type)).length === 4);
  while (!getIsLastPages(state())('unread')) await load('unread', false);
  // The 5 unread and 29 read notices make 34, and the 4 changed ones leave 30. The set ignores
  // repeats, so this looks for rows that were left out.
  expect(new Set(ids('unread')).size).toBe(30);
});

test('what is marked or deleted while its list loads stays away', async () => {
  await load('unread', true);
  // The site makes its answer before the two changes, so 1001 and 1004 are still in it and the
  // epic has to take them out again.
  const late = app.site.holdAnswer(LIST, 1);
  app.store.dispatch(actions.notificationsRequested('unread', true));
  await late.arrived;
  app.store.dispatch(actions.notificationMark('unread', 1004, 'read'));
  app.store.dispatch(actions.notificationDelete('unread', 1001));
  await until(() => app.types.filter((type) => /^NOTIFICATION_(MARK|DELETE)_SUCCESS$/.test(type)).length === 2);
  await late.release();
  await idle('unread');
  expect(ids('unread')).toEqual([1000, 1002, 1003]);
});

test('a list that loads while the site changes its features is not empty', async () => {
  await load('unread', true);
  const held = app.site.hold(LIST, 1);
  app.store.dispatch(actions.notificationsRequested('unread', true));
  await held.arrived;
  const { settings } = state().settings;
  // Switching this feature off resets the state, which empties the lists. The rows are then gone
  // from the store for that reason and mustn't be taken for deleted ones when the held answer
  // comes.
  const learndash = { is_enabled_ios: false, is_enabled_android: false };
  const changed = { ...settings, features: { ...settings.features, learndash } };
  app.store.dispatch(settingsLoadingSuccess(changed, shouldSettingsResetState(settings, changed)));
  expect(ids('unread')).toEqual([]);
  await held.release();
  await until(() => app.types.filter((type) => type === 'NOTIFICATIONS_LOADING_SUCCESS').length === 2);
  expect(ids('unread')).toEqual(UNREAD);
});

test('marking all read empties the unread list and the badge', async () => {
  await load('unread', true);
  expect(getUnreadCount(state(), 'notifications')).toBe(5);
  // Asks through the unread filter, yet the answered rows end up in the read list.
  await load('unread', true, true);
  expect([ids('unread'), ids('read'), getUnreadCount(state(), 'notifications')]).toEqual([[], UNREAD, 0]);
  expect(rows('read').some(({ is_new }) => is_new)).toBe(false);
});

test('changes run side by side, and a refused one returns to its place', async () => {
  await load('unread', true);
  await load('read', true);
  app.site.fail('DELETE tessarine-app/v1/notifications/1001', refused);
  app.store.dispatch(actions.notificationDelete('unread', 1001));
  app.store.dispatch(actions.notificationMark('unread', 1004, 'read'));
  app.store.dispatch(actions.notificationMark('unread', 1003, 'read'));
  // Checked right after the dispatches, without waiting: the three rows leave before any answer.
  expect(ids('unread')).toEqual([1000, 1002]);

  // 1004 gets to index 1 only when 1003 has joined in front of it, so this waits for both marks as
  // well as for the refusal.
  await until(
    () => ids('read')[1] === 1004 && state().notifications.notificationChangeErrorMessageCode === 'Not today',
  );
  expect(ids('unread')).toEqual([1000, 1001, 1002]);
  expect(ids('read').slice(0, 3)).toEqual([1003, 1004, 1005]);
  // Two rows joined the 15, but the list isn't loaded to its end and is cut back to 15.
  expect(ids('read')).toHaveLength(15);
});

test('what was deleted or answered on another phone is so here, too', async () => {
  await load('unread', true);
  const { accept } = rows('unread')[2]!.rest_actions!;
  app.site.db.notices = app.site.db.notices.filter(({ id }) => ![1000, 1001].includes(id));
  app.site.fail(
    ({ path }) => path.includes(accept!.endpoint),
    { status: 404, code: 'rest_invalid_id', message: 'There is no such request.' },
    1,
  );
  app.store.dispatch(actions.notificationDelete('unread', 1000));
  app.store.dispatch(actions.notificationMark('unread', 1001, 'read'));
  app.store.dispatch(actions.notificationActionRequest(1002, accept!, 'unread'));
  // One of the two comes from the mark: a notification that is gone counts as deleted, whichever
  // change was asked for.
  await until(() => app.types.filter((type) => type === 'NOTIFICATION_DELETE_SUCCESS').length === 2);
  await until(() => app.types.includes('NOTIFICATION_ACTION_SUCCESS'));
  expect(state().notifications.notificationChangeErrorMessageCode).toBeNull();
});

test('a list that is loaded to its end keeps its oldest row when another one joins', async () => {
  await load('unread', true);
  await load('read', true);
  while (!getIsLastPages(state())('read')) await load('read', false);
  const before = ids('read');
  app.store.dispatch(actions.notificationMark('unread', 1000, 'read'));
  await until(() => ids('read').includes(1000));
  // Nothing may be cut off here, unlike in a list with further pages, since no later page would
  // bring the oldest row back.
  expect(ids('read')).toEqual([1000, ...before]);
});

test('a row that is marked by its id as text does not show twice', async () => {
  await load('read', true);
  // 1006 is in the read list as a number, and the text has to be recognized as the same id.
  app.store.dispatch(actions.notificationMark('unread', '1006', 'read'));
  await until(() => app.types.includes('NOTIFICATION_MARK_SUCCESS'));
  expect(ids('read').filter((id) => id === 1006)).toHaveLength(1);
});

test('accepting connects the members, shows the outcome and then leaves the unread list', async () => {
  const connections = () => getProfileTabs(state(), 1)?.find(({ id }) => id === 'friends')?.count;
  app.store.dispatch(profileTabsActions.requestProfileTabs('1'));
  await until(connections);
  const before = Number(connections());
  const asker = () => getCachedUser(state(), 19)?.friendship_status;
  // The epic refreshes an asker only if they are cached, so member 19 has to be loaded first.
  app.store.dispatch(getAnyUserRequested(19));
  await until(asker);
  await load('unread', true);
  const { accept } = rows('unread')[2]!.rest_actions!;
  // The second request below gets an endpoint that ends in 99 and is refused, so a success and a
  // failure run side by side.
  app.site.fail(({ path }) => path.endsWith('99'), refused, 1);
  app.store.dispatch(actions.notificationActionRequest(1002, accept!, 'unread'));
  app.store.dispatch(
    actions.notificationActionRequest(1000, { ...accept!, endpoint: `${accept!.endpoint}99` }, 'unread'),
  );
  await until(() => state().notifications.performingActionIds.length === 0);

  // Still within the two seconds in which the outcome stays among the unread ones.
  expect(rows('unread')[2]).toMatchObject({ id: 1002, rest_actions: { status: 'Accepted' } });
  expect(app.site.db.members[0]!.friends).toContain(19);
  await until(() => !ids('unread').includes(1002));
  expect([ids('read'), ids('unread')[0]]).toEqual([[1002], 1000]);
  await until(() => Number(connections()) === before + 1 && asker() === 'is_friend');
});

test('a connection that was accepted is no failure when its notification can’t be loaded again', async () => {
  await load('unread', true);
  const { accept } = rows('unread')[2]!.rest_actions!;
  // Accepting itself succeeds. What fails is loading the notification afterwards, so the stored
  // row is kept without its buttons.
  app.site.fail('GET tessarine-app/v1/notifications/:id', { status: 500 });
  app.store.dispatch(actions.notificationActionRequest(1002, accept!, 'unread'));
  await until(() => state().notifications.performingActionIds.length === 0);
  expect(rows('unread')[2]).toMatchObject({ id: 1002, rest_actions: undefined });
  expect(state().notifications.notificationChangeErrorMessageCode).toBeNull();
});

test('a request that leads to another host goes without the token', async () => {
  // The same simulated site under another host name, so it can record a request that the app has
  // to treat as foreign.
  const endpoint = `${app.site.url.replace('127.0.0.1', 'localhost')}/elsewhere`;
  app.store.dispatch(actions.notificationActionRequest(1002, { endpoint, method: 'put' }, 'unread'));
  await until(() => state().notifications.notificationChangeErrorMessageCode);
  expect(app.site.sent('PUT /elsewhere').map(({ headers }) => headers.accesstoken)).toEqual([undefined]);
});

// A readonly of '0' counts as false. Without that field a notification offers delete alone, so the
// record must say that it can be changed.
test.each([
  [{ is_new: 1, readonly: false }, 'view markread delete'],
  [{ is_new: 0, readonly: '0' }, 'view markunread delete'],
  [{ is_new: 0, readonly: false, link_url: '' }, 'markunread delete'],
  [{ is_new: 1, readonly: true }, 'markread delete'],
  [{ is_new: 0 }, 'delete'],
] as const)('the sheet of %j offers %s', (fields, labels) => {
  const buttons = notificationActionButtons({
    notification: { id: 1, link_url: '/x', ...fields },
    onLinkPress: () => {},
  });
  expect(buttons.map(({ label }) => label.split(':')[1]).join(' ')).toBe(labels);
});
