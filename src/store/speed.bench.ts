import { waitFor } from '@testing-library/react-native';
import { Map } from 'immutable';
import { getApi } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { purchaseClient } from '@/platform/purchases';
import { bulkRecourcesByUrlSuccess } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { buildConfig } from '@/store/config';
import type { IoOptions, RootState } from '@/store/state';
import { createAppStore, createPersistedStore } from '@/app/store';
import { setUpApp } from '@/app/testing';
import { ratio, tell } from '@/app/testing/bench';

const io = { buildConfig, getApi, inApp: purchaseClient, t } as IoOptions;
const setup = getExternalCodeSetup();

const member = (id: number) => ({
  id,
  name: `Member ${id}`,
  link: `https://example.org/members/${id}`,
  about: 'x'.repeat(80),
});
const cacheOf = (count: number) => ({
  byId: Map(Array.from({ length: count }, (_, id): [string, any] => [String(id), member(id)])),
});

test('an action costs the same with full caches', () => {
  const storeWith = (count: number) => {
    const cache = cacheOf(count);
    return createAppStore(
      { usersCache: cache, forumsCache: cache, topicCache: cache } as Partial<RootState>,
      setup,
      io,
    );
  };
  const [small, large] = [storeWith(1000), storeWith(50_000)];
  const dispatchTo = (store: typeof small) => () => {
    for (let i = 0; i < 500; i++) {
      store.dispatch(makeAction(ActionTypes.SINGLE_FORUM_LOADING_SUCCESS, { forum: { id: i, title: {} } }));
      store.dispatch(makeAction(ActionTypes.NETWORK_STATUS_CHANGE, { online: i % 2 === 0 }));
    }
  };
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
  const [storage] = playPhone.storages.values();
  const write = jest.spyOn(storage!, 'set');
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
    const before = app.site.requests.length;
    await app.start();
    const asked = app.site.requests.slice(before).filter(({ inBatch }) => !inBatch);
    tell('Requests of a start with kept data', asked.length, 1, '');
  });

  test('with many known links writes only a new one', async () => {
    const linkOf = (id: number) => ({ url: `${app.site.url}/journal/${id}/`, _embedded: { posts: [{ id }] } });
    await app.launch();
    app.store.dispatch(bulkRecourcesByUrlSuccess(Array.from({ length: 990 }, (_, id) => linkOf(id))));
    await app.launch();
    await app.flush();
    const writes = [...playPhone.storages.values()].map((storage) => jest.spyOn(storage, 'set'));
    app.store.dispatch(bulkRecourcesByUrlSuccess([linkOf(5000)]));
    await app.flush();
    const written = writes.flatMap(({ mock }) => mock.calls).filter(([name]) => String(name).includes('urls'));
    tell('Entries written for a new link among 1,000, after a start', written.length, 1, '');
  });
});
