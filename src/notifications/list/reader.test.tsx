/*
 * These tests open the notifications screen in a running app and check which buttons and actions a
 * screen reader finds on its rows, and when the list is requested again. They share the app, open
 * and start that setUpScreens gives. Each test starts the app itself before it opens the screen;
 * the picture test puts its rows and its filter hook in place ahead of that.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { setUpScreens } from '@/activity/testing';
import { getApi } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { playPhone } from '@/platform/testing';
import { pushActions } from '../push/actions';
import type { NotificationViewModel } from './actionButtons';

const { app, open, start } = setUpScreens();

test('a screen reader reads a row’s text as one button with the actions behind the row, beside its other buttons', async () => {
  await start();
  await open('HomeNotificationsScreen', {});
  const row = await screen.findByRole('button', { name: /Frost tonight/ });
  expect(within(row).getByLabelText('Unread')).toBeTruthy();
  // Marking as read must be offered only as an action of the row, so no separate button may carry
  // that name.
  expect(screen.queryByRole('button', { name: 'Read' })).toBeNull();
  expect(screen.getByRole('button', { name: 'ACCEPT' })).toBeTruthy();
  // All the row's actions arrive as one event type and differ only in actionName.
  const choose = (actionName: string) => fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName } });
  await choose('More');
  await screen.findByText('Delete Notification');
  await choose('Read');
  await waitFor(() => expect(app.types).toContain('NOTIFICATION_MARK_SUCCESS'));
  expect(within(row).getByText(/Frost tonight/)).toBeTruthy();
});

test('a picture is a button of its own only where it leads to a member or a group', async () => {
  const row = { is_new: 1, readonly: false, description: { rendered: 'News' } };
  const body = [
    { ...row, id: 1, object: 'user', object_id: 2, user: { name: 'Jonas' } },
    { ...row, id: 2, object: 'site', object_id: 1, user: { name: 'The site' } },
  ];
  // Despite its name, the call makes the list request answer with these two rows; the member's
  // button below depends on them.
  app.site.fail('GET tessarine-app/v1/notifications', { body });
  const given: NotificationViewModel[] = [];
  // Notes each item and returns it unchanged, so the rows are drawn as they would be without the
  // filter.
  const keep = (item: NotificationViewModel) => (given.push(item), item);
  getExternalCodeSetup().notificationsScreenApi.setNotificationViewModelFilter(keep);
  await start();
  await open('HomeNotificationsScreen', {});
  expect(await screen.findByRole('button', { name: 'Jonas' })).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'The site' })).toBeNull();
  // A customer's own picture calls it on every row.
  expect(given.filter(({ navigateToProfile }) => !navigateToProfile)).toEqual([]);
});

test('a message that comes in the pocket lets the list load once it is seen', async () => {
  const LIST = 'GET tessarine-app/v1/notifications';
  await start();
  await open('HomeNotificationsScreen', {});
  await screen.findByRole('button', { name: /Frost tonight/ });
  // Requests made while opening don't matter, as the checks below compare with this count.
  const { length } = app.site.sent(LIST);
  await act(async () => playPhone.setAppState('background'));
  // The reducer answers this action by emptying the lists, so the list counts as not loaded and
  // only the background state holds its request back.
  await act(async () =>
    app.store.dispatch(pushActions.onReceiveNotification({ data: {}, fromBackgroundHandler: true })),
  );
  // By its answer, an earlier request has come too.
  await getApi(app.store.getState().config).fetchForums().promise;
  expect(app.site.sent(LIST)).toHaveLength(length);
  await act(async () => playPhone.setAppState('active'));
  await screen.findByRole('button', { name: /Frost tonight/ });
  // Exactly one more: coming back must load the emptied list once, not once for each change of
  // state.
  expect(app.site.sent(LIST)).toHaveLength(length + 1);
});
