/*
 * Runs the whole app with a component registered through the external code setup, takes the
 * viewer's context value from it, and drives the viewer with that value alone. The check is that
 * props changed during a viewing reach the viewer without mounting another one.
 */
import { act, screen } from '@testing-library/react-native';
import { getApi } from '@/api';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { useImageCollectionModal } from './context';

const app = setUpApp();
const open = setUpOpening(app);

test('custom code may open the viewer with photos alone, and change its props while it is open', async () => {
  let viewer!: ReturnType<typeof useImageCollectionModal>;
  // Draws nothing; it runs inside the app's tree just to hand the context value out to the test.
  getExternalCodeSetup().indexScreenApiHooks.setAfterHeaderComponent(function Opener() {
    viewer = useImageCollectionModal();
    return null;
  });
  await open();
  await go('MembersScreen');
  const { data } = await getApi(app.store.getState().config).getPhotos({ user_id: 1, per_page: 50 }).promise;
  const images = data.filter(({ activity_id }) => activity_id);

  const props = { images, isActivityComponentEnabled: true };
  await act(async () => {
    viewer.setImageCollectionModalProps(props);
    viewer.open();
  });
  const close = await screen.findAllByRole('button', { name: 'Close' });
  await screen.findAllByRole('button', { name: /comment/i });
  // The first image, the first page and the route are as before, so the consumer keeps its opening
  // key.
  await act(async () => viewer.setImageCollectionModalProps({ ...props, maxNeighborsToLoad: 2 }));
  // The same viewer, not one that has been opened anew.
  expect(screen.getAllByRole('button', { name: 'Close' }).at(-1)).toBe(close.at(-1));
});
