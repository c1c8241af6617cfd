/*
 * Puts numbers on what the store costs: time per action, entries written to storage, requests of a
 * start, records read back, and reloads caused by absent routes. A measuring test first brings a
 * store or a whole app into a known state, then counts or times one change and hands the figure to
 * `tell`. Plain `expect` lines beside that prove that the state really came about, so that a low
 * figure cannot come from an empty store. Tests that count writes flush first and spy on
 * `AppStorage` afterwards; in the other order the writes of the preparation would be counted too.
 */
import { waitFor } from '@testing-library/react-native';
import { Map } from 'immutable';
import { activityActions } from '@/activity/actions';
import { getApi } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { purchaseClient } from '@/platform/purchases';
import { bulkRecourcesByUrlSuccess } from '@/navigation';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createBlockActivitiesSelector } from '@/blocks/widgets/selectors';
import { buildConfig } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import type { IoOptions, RootState } from '@/store/state';
import { createAppStore, createPersistedStore } from '@/app/store';
import { setUpApp } from '@/app/testing';
import { ratio, tell } from '@/app/testing/bench';

const io = { buildConfig, getApi, inApp: purchaseClient, t } as IoOptions;
const setup = getExternalCodeSetup();

// Without this a second `spyOn` of `setItem` would return the earlier spy together with its calls,
// and the mocked clock would stay.
afterEach(() => jest.restoreAllMocks());

const member = (id: number) => ({
  id,
  name: `Member ${id}`,
  link: `https://example.org/members/${id}`,
  about: 'x'.repeat(80),
});
/**
 * Keys are texts while the records keep numeric ids: `cacheOf(3)` has the keys '0', '1' and '2'.
 */
const cacheOf = (count: number) => ({
  byId: Map(Array.from({ length: count }, (_, id): [string, any] => [String(id), member(id)])),
});
const linkTo = (id: number, site = 'https://example.org') => ({
  url: `${site}/journal/${id}/`,
  _embedded: { posts: [{ id }] },
});
const knownLinks = (count: number) => ({
  byUrl: Map(Array.from({ length: count }, (_, id): [string, any] => [linkTo(id).url, linkTo(id)])),
});

test('an action costs the same with full caches', () => {
  // One immutable map serves four slices, so they can share it. The widget's ids 1, 2 and 3 exist
  // at both sizes, as ids run from 0 to `count - 1`.
  const storeWith = (count: number) => {
    const cache = cacheOf(count);
    const caches = { usersCache: cache, forumsCache: cache, topicCache: cache, activitiesCache: cache };
    const blockLoadableDataCache = Map({ widget: { ids: [1, 2, 3] } });
    const store = createAppStore(
      { ...caches, blockLoadableDataCache, urls: knownLinks(count) } as unknown as Partial<RootState>,
      setup,
      io,
    );
    // A page with an activity widget is open.
    const selectWidget = createBlockActivitiesSelector('widget');
    // Subscribers run on each dispatch, so the selector's work is part of the measured time.
    store.subscribe(() => void selectWidget(store.getState()));
    return store;
  };
  const [small, large] = [storeWith(1000), storeWith(50_000)];
  const dispatchTo = (store: typeof small) => () => {
    // The alternating values make each round differ from the one before. Links 0 to 499 are
    // already known to both stores, so neither map of links grows during the measurement.
    for (let i = 0; i < 500; i++) {
      store.dispatch(makeAction(ActionTypes.SINGLE_FORUM_LOADING_SUCCESS, { forum: { id: i, title: {} } }));
      store.dispatch(makeAction(ActionTypes.NETWORK_STATUS_CHANGE, { online: i % 2 === 0 }));
      store.dispatch(bulkRecourcesByUrlSuccess([linkTo(i)]));
      store.dispatch(activityActions.activityFavoriteLoading(i, i % 2 ? 'favorite' : 'unfavorite'));
    }
  };
  expect(createBlockActivitiesSelector('widget')(large.getState())).toHaveLength(3);
  // The large store holds 50 times as much. Work that walked a whole cache would push the ratio
  // towards 50.
  tell('An action with 50,000 records held, against 1,000', ratio(dispatchTo(large), dispatchTo(small)), 1.5);
});

test('a change of one kept slice writes that slice alone', async () => {
  const { store, persistor } = await createPersistedStore({
    createStore: (state) => createAppStore(state, setup, io),
    initialState: { usersCache: cacheOf(5000) } as Partial<RootState>,
    restore: false,
    setup,
  });
  await persistor.flush();
  const write = jest.spyOn(AppStorage, 'setItem');
  store.dispatch(makeAction(ActionTypes.MENU_SCREEN_LOADING_SUCCESS, { menu: { tabbar: [{ id: 1 }], more: [] } }));
  await persistor.flush();
  tell('Entries written after a change of the menu', write.mock.calls.length, 1, '');
  persistor.pause();
});

describe('a start', () => {
  const app = setUpApp();

  test('with kept data asks the site for the batch alone', async () => {
    await app.launch();
    await app.start();
    // The first start learns only then which legal pages there are.
    await waitFor(() => expect(app.site.sent('GET wp/v2/pages')).toHaveLength(1));
    await app.launch();
    // `requests` keeps growing, so its length here marks where those of the second start begin.
    const before = app.site.requests.length;
    await app.start();
    const asked = app.site.requests.slice(before).filter(({ inBatch }) => !inBatch);
    tell('Requests of a start with kept data', asked.length, 1, '');
  });

  test('with many known links writes only a new one', async () => {
    const linkOf = (id: number) => linkTo(id, app.site.url);
    await app.launch();
    app.store.dispatch(bulkRecourcesByUrlSuccess(Array.from({ length: 990 }, (_, id) => linkOf(id))));
    // This launch puts a start between the 990 links and the new one.
    await app.launch();
    await app.flush();
    const write = jest.spyOn(AppStorage, 'setItem');
    app.store.dispatch(bulkRecourcesByUrlSuccess([linkOf(5000)]));
    await app.flush();
    const written = write.mock.calls.filter(([name]) => name.includes('urls'));
    // 990 links came back and one was added; id 5000 lies outside 0 to 989.
    expect(app.store.getState().urls.byUrl.size).toBe(991);
    tell('Entries written for a new link among 1,000, after a start', written.length, 1, '');
  });

  test('after a year reads no more than after some weeks', async () => {
    const [days, aDay] = [365, 60];
    await app.launch();
    for (let day = 0; day < days; day++) {
      // Day 2 covers the ids 120 to 179, so no post or link repeats and the year ends with 21,900
      // of each.
      const ids = Array.from({ length: aDay }, (_, at) => day * aDay + at);
      const posts = ids.map((id) => ({ id, user_id: id, name: `Member ${id}` }));
      app.store.dispatch(activityActions.activitiesSuccess(posts, 'all', 1, false, true, aDay));
      app.store.dispatch(bulkRecourcesByUrlSuccess(ids.map((id) => linkTo(id, app.site.url))));
    }
    const sizes = ({ activitiesCache, urls }: RootState) => [activitiesCache.byId.size, urls.byUrl.size];
    expect(sizes(app.store.getState())).toEqual([days * aDay, days * aDay]);
    await app.launch();
    const [posts = 0, links = 0] = sizes(app.store.getState());
    tell('Posts and links read at a start after a year with 60 of each a day', posts + links, 2000, '');
    // The newest post, 21899, has to survive; otherwise an emptied cache would give the best
    // figure.
    expect(app.store.getState().activitiesCache.byId.has(String(days * aDay - 1))).toBe(true);
  });

  test('follows ever less often from the routes that a site lacks', async () => {
    await app.launch();
    await app.start();
    app.site.fail(({ path }) => /forums|groups|members/.test(path), { status: 404, code: 'rest_no_route' });
    const api = getApi(app.store.getState().config);
    let now = Date.now();
    // The clock stands still within a minute's calls and moves by 60,000 ms after them, so an hour
    // passes without waiting.
    jest.spyOn(Date, 'now').mockImplementation(() => now);
    for (let minute = 0; minute < 60; minute++, now += 60_000) {
      // The three calls are made to fail, and `Promise.all` would end the test at the first
      // rejection.
      await Promise.allSettled([api.fetchForums({}), api.getGroupTypes(), api.fetchMembers({})]);
    }
    const starts = app.types.filter((type) => type === 'HANDLE_REST_NO_ROUTE').length;
    expect(starts).toBeGreaterThan(0);
    tell('Reloads in an hour for three polled routes that the site lacks', starts, 6, '');
  });
});
