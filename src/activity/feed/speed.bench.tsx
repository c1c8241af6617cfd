/*
 * Measures what a like costs as the number of cached posts grows: the text written to storage, the
 * time of the dispatches and the rows drawn. Both tests load a page of generated posts first and
 * then dispatch the actions of a like directly to the store.
 */
import { act, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { ratio, tell } from '@/app/testing/bench';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { playPhone } from '@/platform/testing';
import { activityActions as actions } from '../actions';

const app = setUpApp();

/**
 * Ids run upwards from 10,000, so the post that gets the like is the first of the page, whatever
 * the count.
 */
const pageOf = (count: number) =>
  actions.activitiesSuccess(
    Array.from({ length: count }, (_, at) => ({ id: 10_000 + at, content: { rendered: `<p>${'x'.repeat(150)}</p>` } })),
    'all',
    1,
    true,
    true,
  );

const like = () => {
  app.store.dispatch(actions.activityFavoriteLoading(10_000, 'favorite'));
  app.store.dispatch(actions.activityFavoriteSuccess(10_000, { id: 10_000, favorite_count: '1' }, 'reaction'));
};

test('a like costs the same with a full cache', async () => {
  const measure = async (count: number) => {
    await app.launch();
    const { store } = app;
    store.dispatch(pageOf(count));
    // The flush comes before the spy, so that writes caused by loading the page aren't counted as
    // the like's.
    await app.flush();
    const [storage] = playPhone.storages.values();
    const write = jest.spyOn(storage!, 'set').mockClear();
    like();
    await app.flush();
    // Adds up string lengths: two writes of 300 and 500 characters give 800.
    const bytes = write.mock.calls.reduce((sum, [, text]) => sum + String(text).length, 0);
    const likeOften = () => {
      for (let round = 0; round < 200; round++) store.dispatch(actions.activityFavoriteLoading(10_000, 'favorite'));
    };
    return { bytes, likeOften };
  };
  // The items are awaited in order, so the run with 20 posts has been prepared before the one with
  // 2,000 launches the app.
  const [small, large] = [await measure(20), await measure(2000)];
  tell('Bytes stored for a like with 2,000 cached posts, against 20', large.bytes / small.bytes, 1.2);
  tell('A like with 2,000 cached posts, against 20', ratio(large.likeOften, small.likeOften), 1.5);
});

test('a like redraws one row', async () => {
  const drawn = jest.fn();
  // `drawn()` gives undefined, so the callback counts its call and returns null.
  getExternalCodeSetup().activitiesScreenApi.setAfterActivitySingleComponent(() => drawn() ?? null);
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => expect(app.types).toContain('BULK_RESOURCES_SUCCESS'));
  await act(async () => store.dispatch(pageOf(200)));
  // Shows that the counter does see rows being drawn; without this, a low count after the like
  // would prove nothing.
  expect(drawn.mock.calls.length).toBeGreaterThan(2);

  // Forgets the rows drawn for the page, so the figure below belongs to the like alone.
  drawn.mockClear();
  await act(async () => store.dispatch(actions.activityFavoriteLoading(10_000, 'favorite')));
  expect(drawn).toHaveBeenCalled();
  tell('Rows drawn after a like, of 200', drawn.mock.calls.length, 1, '');
  await close();
});
