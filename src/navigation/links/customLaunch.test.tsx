/*
 * Starts the app twice to check that custom code comes first for a push that launches it. The
 * first run logs in and looks the link up, so that the second run knows it already. The custom
 * filter and the push must both be in place before the second start.
 */
import { act, waitFor } from '@testing-library/react-native';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { setUpPush } from '@/notifications/testing';
import { playPhone } from '@/platform/testing';
import { lookUpLink } from './siteLinks';

const app = setUpPush();
/**
 * Hands the new store to `app`, since each start makes one and the later steps work on
 * `app.store`.
 */
const start = async () => {
  const { store, close } = await openApp(app.site);
  app.store = store;
  return close;
};

// Alone in its file: the phone is asked once in the life of the app what has started it.
test("a push that starts the app opens a customer's own screen, also where the link is known already", async () => {
  const link = `${app.site.url}/about/`;
  let close = await start();
  await act(() => app.logIn());
  await lookUpLink(app.store, link);
  await close();
  getExternalCodeSetup().deeplinksApi.setDeeplinksWithoutEmbeddedReturnValueFilter(
    (_isHandled, _record, { navigate }) => {
      // The title `Own` tells this screen from one that the app would open for the link.
      navigate('PageScreen', { url: 'https://own.example/', title: 'Own' });
      return true;
    },
  );
  playPhone.setTraits({ push: JSON.stringify({ notification: { title: 'News' }, data: { link } }) });
  close = await start();
  const route = { name: 'PageScreen', params: { title: 'Own' } };
  await waitFor(() => expect(getNavigationService().getCurrentRoute()).toMatchObject(route));
  await close();
});
