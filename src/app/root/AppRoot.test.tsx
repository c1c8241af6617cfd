import { screen, waitFor } from '@testing-library/react-native';
import { cacheDirectory, getFileInfo, writeFile } from '@/platform/files';
import { makeAction } from '@/store/action';
import { setUpApp } from '../testing';
import { setUpOpening } from '../testing/openApp';

const app = setUpApp();
const open = setUpOpening(app);

test('copies of what was picked last as long as the app runs', async () => {
  const isThere = async (uri: string) => (await getFileInfo(uri)).exists;
  const [before, now] = ['ImagePicker/film.mp4', 'DocumentPicker/plan.pdf'].map((name) => cacheDirectory + name);
  await writeFile(before!, 'film');
  await open();
  await waitFor(async () => expect(await isThere(before!)).toBe(false));
  await writeFile(now!, 'plan');
  // Each new site starts the app again, while what was begun waits in its drafts.
  await open();
  expect(await isThere(now!)).toBe(true);
});

test('an open app stays open when the site can’t be asked for its settings again', async () => {
  await open();
  app.site.fail('POST tessarine-app/v1/batch', { status: 500, message: 'The site is tired.' });
  app.store.dispatch(makeAction('HANDLE_REST_NO_ROUTE'));
  await waitFor(() => expect(app.store.getState().appInitialisation.error).toBe('The site is tired.'));
  expect(screen.getAllByLabelText('Forums')).not.toHaveLength(0);
  expect(screen.queryByText('Error Loading')).toBeNull();
});
