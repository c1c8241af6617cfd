/*
 * Runs the whole app to see what is in view when a link arrives, or the session ends, while
 * something lies over the current screen. Each test opens the app first, brings up a sheet, viewer
 * or form, and waits for its text, so that the later absence of that text means something.
 */
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { logoutSuccess } from '@/auth/session/logout';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';

const app = setUpApp();
const open = setUpOpening(app);
/**
 * Several posts may have a button of the same name, so the first is taken. The search rejects if
 * there is none, so the index holds.
 */
const press = async (name: string | RegExp) => fireEvent.press((await screen.findAllByRole('button', { name }))[0]!);

test('a link opens its screen in view, also while a sheet or the photo viewer is open', async () => {
  await open();
  const follow = async (path: string, title: string) => {
    playPhone.openLink(`${app.site.url}${path}`);
    await screen.findByRole('heading', { name: title });
  };
  const goBack = () => getNavigationService().dispatch(CommonActions.goBack());
  await screen.findAllByRole('button', { name: 'Like' });

  await press('More');
  await screen.findByText('Report Post');
  // With the sheet up, the post's buttons can't be found by role; finding "Like" again later shows
  // that the sheet has gone.
  expect(screen.queryByRole('button', { name: 'Like' })).toBeNull();
  await follow('/members/', 'Members');
  goBack();
  await screen.findAllByRole('button', { name: 'Like' });
  await waitFor(() => expect(screen.queryByText('Report Post')).toBeNull());

  await press('Photos 1/1');
  await screen.findByText('Morning in the beds');
  await follow('/groups/', 'Groups');
  expect(screen.queryByText('Morning in the beds')).toBeNull();
  goBack();
  // Unlike the sheet, which stays closed after going back, the photo viewer is there again.
  await screen.findByText('Morning in the beds');
});

test.each<[what: string, openIt: () => Promise<unknown>, text: string]>([
  [
    'the filters of a list',
    async () => {
      await go('GroupsScreen');
      await press(/^All Groups/);
    },
    'My Groups',
  ],
  [
    'the report form',
    async () => {
      await press('More');
      await fireEvent.press(await screen.findByText('Report Post'));
    },
    'Report Activity',
  ],
])('a session that ends while somebody has %s open leaves the login in view', async (_what, openIt, text) => {
  await open();
  await screen.findAllByRole('button', { name: 'Like' });
  await openIt();
  await screen.findByText(text);
  await act(async () => void app.store.dispatch(logoutSuccess()));
  await screen.findByText('Forgot Password?');
  // The login may show before the sheet has finished closing, so its absence is waited for.
  await waitFor(() => expect(screen.queryByText(text)).toBeNull());
});
