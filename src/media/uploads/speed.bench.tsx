/*
 * Measures what a video's progress costs: it starts an upload, draws four photo tiles, dispatches
 * a hundred progress events, and counts the redraws of the tiles and the slices that changed.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import { Profiler } from 'react';
import { Provider } from 'react-redux';
import { getApi } from '@/api';
import { setUpApp } from '@/app/testing';
import { Attachments } from '../attachments/Attachments';
import { videoUploadLoading, videoUploadProgress } from './actions';

const app = setUpApp();

test("a video's progress redraws no tile, and changes nothing that a row reads", async () => {
  await app.launch();
  await app.logIn();
  const { data: media } = await getApi(app.store.getState().config).getPhotos({ per_page: 4 });
  // The upload has to be started first, since the reducer ignores progress for a path that doesn't
  // run.
  app.store.dispatch(videoUploadLoading('film', 'video/mp4', 'film.mp4'));
  const onRender = jest.fn();
  await render(
    <Provider store={app.store}>
      <NavigationContainer>
        <Profiler id="tiles" onRender={onRender}>
          <Attachments item={{ media }} gifWidth={300} />
        </Profiler>
      </NavigationContainer>
    </Provider>,
  );
  // Forgets the renders of the first drawing, which would otherwise count as redraws.
  onRender.mockClear();

  const changed = new Set<string>();
  for (let progress = 1; progress <= 100; progress++) {
    const before = new Map(Object.entries(app.store.getState()));
    app.store.dispatch(videoUploadProgress(progress, 'film'));
    // Reducers return the same object when nothing changed, so comparing references finds the
    // slices that did.
    for (const [key, slice] of Object.entries(app.store.getState())) if (slice !== before.get(key)) changed.add(key);
    // Lets React finish the updates of this event, so that a redraw is counted before the next
    // one.
    await act(async () => {});
  }
  process.stdout.write(`Redraws of tiles for 100 progress events: ${onRender.mock.calls.length} (at most 0)\n`);
  expect([onRender.mock.calls.length, [...changed]]).toEqual([0, ['videos']]);
});
