import { waitFor } from '@testing-library/react-native';
import { getNavigationService } from '@/navigation';
import { createContainer } from '@/navigation/testing';
import { playPhone } from '@/platform/testing';
import { sitesWillChange } from '@/store/slices/sites';
import { setUpPush } from '../testing';

const app = setUpPush();

// Alone in its file: the phone is asked once in the life of the app what has started it.
test('a tap that started the app opens its target also while the session waits for a new token', async () => {
  const RENEWAL = 'POST tessarine-app/auth/v2/jwt/access-token';
  const link = `${app.site.url}/members/mara/messages/view/2/`;
  const { opened, container } = createContainer();
  getNavigationService().setNavigator(container);
  await app.launch();
  await app.start();
  app.site.sessions.life.access = -1;
  await app.logIn();
  app.store.dispatch(sitesWillChange());
  app.site.sessions.life.access = 3600;
  playPhone.setTraits({ push: JSON.stringify({ data: { link } }) });
  const held = app.site.hold(RENEWAL, 1);
  // Whatever waits for a time by rxjs waits no longer.
  const { setInterval } = globalThis;
  await app.launch();
  const patience = jest.spyOn(globalThis, 'setInterval').mockImplementation((tick) => setInterval(tick, 0));
  await app.start();
  patience.mockRestore();
  await held.release();
  await waitFor(() => expect(opened.at(-1)).toMatchObject({ name: 'MessagesCreatePostScreen' }));
  getNavigationService().setNavigator(null);
});
