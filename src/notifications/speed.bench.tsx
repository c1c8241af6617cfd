/*
 * Measures two costs in a running app: how often the icon badge is written during a burst of push
 * messages, and how many rows are redrawn when one notification is marked. Each test counts calls
 * through a spy or mock and reports the number with `tell`.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { tell } from '@/app/testing/bench';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import * as phone from '@/platform/localNotifications';
import { playPhone } from '@/platform/testing';
import { notificationActions } from './list/actions';
import { setUpPush, until } from './testing';

const app = setUpPush();

test('a burst of push messages writes the icon badge once', async () => {
  await app.launch();
  await app.start();
  await app.logIn();
  await until(() => app.store.getState().firebase.uuid);
  app.site.hold('GET tessarine-app/v1/notifications');
  const written = jest.spyOn(phone, 'setBadgeNumber');
  // The messages aren't awaited one by one, so all 50 go out in one burst, with counts from 1 to
  // 50.
  for (let count = 1; count <= 50; count++) void playPhone.push({ data: { site_id: '1', badge_count: String(count) } });
  await until(() => playPhone.badgeNumber() === 50);
  tell('writes of the icon badge for 50 push messages', written.mock.calls.length, 1, '');
  // This holds however many writes there were. Their number goes to `tell`.
  expect(written).toHaveBeenCalledWith(50);
});

test('marking one of 500 rows redraws no other row but its neighbour', async () => {
  const drawn = jest.fn((_props: { item: { id: number } }) => null);
  // Has to be set before the app opens. The mock draws nothing and records the item of each row.
  getExternalCodeSetup().notificationsScreenApi.setNotificationsItemWrapperComponent(drawn);
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  const rows = Array.from({ length: 500 }, (_, at) => ({ id: 1000 + at, is_new: 1 as const }));
  await act(async () => store.dispatch(notificationActions.notificationsLoadingSuccess(rows, 'unread', 1, true, true)));
  await act(async () => getNavigationService().navigate('HomeNotificationsScreen'));
  await until(() => drawn.mock.calls.length > 2);
  // Lets outstanding updates finish, so that late first draws aren't taken for redraws.
  await act(async () => {});

  const shown = new Set(drawn.mock.calls.map(([{ item }]) => item.id));
  drawn.mockClear();
  await act(async () => store.dispatch(notificationActions.notificationMark('unread', 1000, 'read')));
  await until(() => store.getState().notifications.cache.get('read')?.size);
  // Only rows drawn before the marking count, so one that newly comes into view is left out. The
  // set counts a row once even if it is drawn twice.
  const redrawn = new Set(drawn.mock.calls.map(([{ item }]) => item.id).filter((id) => shown.has(id)));
  tell('rows redrawn when one of 500 is marked', redrawn.size, 1, '');
  await close();
});
