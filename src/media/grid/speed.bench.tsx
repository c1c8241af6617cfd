/*
 * Counts how many tiles a large grid redraws, once for selecting an item and once for store
 * updates that don't concern it. It opens the whole app, so the real store, navigation and list
 * take part.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService } from '@/navigation';
import { profilePhotosList } from '../owners/actions';
import * as viewModels from '../records/viewModels';
import { videoUploadProgress } from '../uploads/actions';

const app = setUpApp();

test('a grid redraws only the tile that changes', async () => {
  const { store, close } = await openApp(app.site);
  // Has to come before the login, which goes through `app` and should reach the store of the app
  // just opened.
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await act(async () => getNavigationService().navigate('ProfilePhotos'));
  await screen.findByTestId('media-301');
  // Ids 1001 to 1320, all by user 1.
  const photos = Array.from({ length: 320 }, (_, at) => ({ id: 1001 + at, user_id: 1 }));
  await act(async () => store.dispatch(profilePhotosList.success(photos, 'my-photos', 10, true, true, 320, 1)));
  await fireEvent.press(screen.getByText('Select'));

  // Each render of a tile builds its view model.
  const drawn = jest.spyOn(viewModels, 'photoToViewModel');
  await fireEvent.press(await screen.findByTestId('media-1002'));
  await screen.findByText('1 Item Selected');
  expect(drawn).toHaveBeenCalled();
  tell('Tiles drawn for selecting one of 320', drawn.mock.calls.length, 1, '');

  // Starts the second count at zero, without the redraws from the selection.
  drawn.mockClear();
  // Each step has its own `act`, so React can't merge the hundred updates into one render.
  for (let step = 1; step <= 100; step++) await act(async () => store.dispatch(videoUploadProgress(step, 'a.mp4')));
  tell("Tiles drawn for 100 steps of a video's upload", drawn.mock.calls.length, 0, '');
  await close();
});
