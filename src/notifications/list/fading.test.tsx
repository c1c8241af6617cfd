/*
 * Checks when the notifications list animates its layout, by spying on LayoutAnimation in the
 * running app. Rows are put straight into the store, and the animations are told apart by their
 * duration.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { LayoutAnimation } from 'react-native';
import type { NotificationRecord } from '@/api/records';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { isIos } from '@/platform/os';
import { until } from '../testing';
import type { NotificationViewModel } from './actionButtons';
import { notificationActions } from './actions';

const app = setUpApp();

test('new rows fade in on iOS, and a removed one fades out on both phones', async () => {
  // Takes the place of the row's wrapper and draws nothing; its recorded calls give access to the
  // item and its handlers.
  const drawn = jest.fn((_props: { item: NotificationViewModel }) => null);
  getExternalCodeSetup().notificationsScreenApi.setNotificationsItemWrapperComponent(drawn);
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  const load = (...rows: NotificationRecord[]) =>
    act(async () => store.dispatch(notificationActions.notificationsLoadingSuccess(rows, 'unread', 1, true, true)));
  await load({ id: 1000 });
  await act(async () => getNavigationService().navigate('HomeNotificationsScreen'));
  await until(() => drawn.mock.calls.length);

  const configure = jest.spyOn(LayoutAnimation, 'configureNext');
  const durations = () => configure.mock.calls.map(([{ duration }]) => duration);
  // The same id with another title is no new row, so nothing may animate.
  await load({ id: 1000, title: 'The same row' });
  expect(durations()).toEqual([]);
  await load({ id: 1000 }, { id: 1001 });
  expect(durations()).toEqual(isIos ? [200] : []);

  // Forgets the fade-in recorded on iOS, so that the 300 below can come from the removal alone.
  configure.mockClear();
  // Goes through the row's own delete, which asks for the fade before it dispatches; the bare
  // action would skip that.
  await act(async () => drawn.mock.lastCall?.[0].item.delete?.());
  expect(durations()).toEqual([300]);
  await close();
});
