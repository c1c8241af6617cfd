/*
 * Drives the app's store through custom code, faults and restarts, with a simulated phone in place
 * of a real one. Custom code registers its hooks on one shared setup, and a store created
 * afterwards takes them up, so each test registers first and then builds. A restart is played by
 * ending one run and starting another over the same phone storage. What the second store holds, or
 * what the storage holds in between, is then compared with the first run.
 */
import { List, Map, Set } from 'immutable';
import { NEVER } from 'rxjs';
import { filter, ignoreElements, map, tap } from 'rxjs/operators';
import { getApi } from '@/api';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { bulkRecourcesByUrlSuccess } from '@/navigation/links/urls';
import { notificationActions } from '@/notifications/list/actions';
import { purchaseClient } from '@/platform/purchases';
import { playPhone } from '@/platform/testing';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes, familyOf } from '@/store/actionTypes';
import { buildConfig } from '@/store/config';
import type { RootState, IoOptions } from '@/store/state';
import { AppStorage } from '@/store/persistence/storage';
import { createAppStore, createPersistedStore, createSimpleStore } from '@/app/store';

const io = { buildConfig, getApi, inApp: purchaseClient, t } as IoOptions;
/**
 * Read once for the whole file, so the reset before each test has to empty this same object. Were
 * it replaced by a new one, `storeApi` would go on registering with the old.
 */
const setup = getExternalCodeSetup();
const { storeApi } = setup;

const newStore = (initialState: Partial<RootState> = {}) => createAppStore(initialState, setup, io);

beforeEach(async () => {
  resetExternalCodeSetup();
  await AppStorage.clear();
});
// One test leaves the phone in the background and several replace timers or `setItem`; without
// this the next test would start in that condition.
afterEach(() => {
  playPhone.setAppState('active');
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('custom code', () => {
  test('wraps, replaces and adds slices, of which a plain store knows nothing', () => {
    storeApi.wrapReducer('network', (builtIn) => (state, action) => ({ ...builtIn(state, action), wrapped: true }));
    // There is no slice called "weather" to wrap. The wrapper must then be ignored, not create a
    // slice that holds "never".
    storeApi.wrapReducer('weather', () => () => 'never');
    storeApi.addReducer('logging', () => ({ mine: 1 }));
    storeApi.addReducer('bible', () => 'Genesis');
    const state = newStore().getState();
    expect(state).toMatchObject({ network: { online: true, wrapped: true }, bible: 'Genesis', logging: { mine: 1 } });
    expect(state).not.toHaveProperty('weather');
    expect(createSimpleStore({}).getState()).toMatchObject({ network: { online: true }, logging: {} });
    expect(createSimpleStore({}).getState()).not.toHaveProperty('bible');
  });

  test('hears of new stores, sees actions in its order and answers them', () => {
    const heard: unknown[] = [];
    for (const name of ['first', 'second'])
      storeApi.addMiddleware(() => (next) => (action) => {
        heard.push([name, (action as Action).type]);
        return next(action);
      });
    storeApi.addOnStoreCreateListener((store) => heard.push(store));
    storeApi.wrapEpic('navigateToSubforum', (builtIn) => (action$, store, services) => {
      heard.push(services === io);
      return builtIn(action$, store, services);
    });
    storeApi.addEpic('echo', (action$) =>
      action$.pipe(
        filter(({ type }) => type === 'CALL'),
        map(() => makeAction('ECHO')),
      ),
    );
    const store = newStore();
    // The order matters: the wrapped effect handler is set up, with the very `io` object, before
    // the listener hears of the store. `splice(0)` also empties the list, so that the last check
    // sees actions alone.
    expect(heard.splice(0)).toEqual([true, store]);
    // A dispatched function gets `getState` and the services, and its result is handed back. It
    // leaves no entry in `heard`, so it is run before it would reach the custom middleware.
    expect(store.dispatch((_dispatch, getState, services) => [getState().network.online, services])).toEqual([
      true,
      io,
    ]);
    // CALL passes both middlewares before the handler's answer comes, and ECHO then enters the
    // chain at its start, not behind the middleware that was last.
    store.dispatch(makeAction('CALL'));
    expect(heard).toEqual([
      ['first', 'CALL'],
      ['second', 'CALL'],
      ['first', 'ECHO'],
      ['second', 'ECHO'],
    ]);
  });
});

describe('a fault in the store', () => {
  const fail = ({ type }: Action) => {
    if (type === 'FAIL') throw new TypeError('torn page');
  };

  test('changes nothing and is raised once, after the action', () => {
    jest.useFakeTimers();
    storeApi.addReducer('bible', (state = 'Genesis', action) => {
      fail(action as Action);
      return state;
    });
    const store = newStore();
    const before = store.getState();
    store.dispatch(makeAction('FAIL'));
    // `toBe` asks for the same object: a reducer that throws must not even leave a copy of the
    // state with equal contents.
    expect(store.getState()).toBe(before);
    // The dispatch itself returned normally. The fault comes out of a timer, as an error whose
    // message is the original's name and text together.
    expect(() => jest.runAllTimers()).toThrow(new Error('TypeError: torn page'));
    store.subscribe(() => {
      throw new Error('another one');
    });
    // A fault was already raised above, so neither the reducer's second one nor that of the
    // subscriber may be raised again.
    store.dispatch(makeAction('FAIL'));
    store.dispatch(makeAction(ActionTypes.NOTHING));
    expect(() => jest.runAllTimers()).not.toThrow();
  });

  test('stops no effect handler, and the failed one neither', () => {
    // The fault of the handler waits in a timer, as the test above shows. With fake timers that
    // are not run it cannot fail this test.
    jest.useFakeTimers();
    const heard: string[] = [];
    const listen = (name: string, hear: (action: Action) => void) =>
      storeApi.addEpic(name, (action$) =>
        action$.pipe(
          tap((action: Action) => {
            // Called before the push, so an action that makes `hear` throw leaves no entry for
            // that handler.
            hear(action);
            heard.push(`${name} ${action.type}`);
          }),
          ignoreElements(),
        ),
      );
    listen('faulty', fail);
    listen('sound', () => {});
    // Throws while the handlers are being set up, before any action. The store must still be
    // created and the others must still listen.
    storeApi.addEpic('broken', () => {
      throw new Error('never starts');
    });
    storeApi.addEpic('silent', () => NEVER);
    const { dispatch } = newStore();
    dispatch(makeAction('FAIL'));
    dispatch(makeAction('CALL'));
    // "faulty FAIL" is missing because the handler threw on it, while "faulty CALL" proves that it
    // was listening again for the next action. Sorted, since the order among handlers is not
    // promised here.
    expect(heard.toSorted()).toEqual(['faulty CALL', 'sound CALL', 'sound FAIL']);
  });
});

describe('what outlives the app', () => {
  /** One run of the app, until `end`. */
  const start = async (options: { restore?: boolean; initialState?: Record<string, unknown> } = {}) => {
    const { store, persistor } = await createPersistedStore({
      createStore: newStore,
      setup,
      restore: true,
      ...options,
    });
    // The flush must come first, as a paused persistor writes nothing more. The pause keeps this
    // run from writing into the storage that the next run reads.
    const end = async () => {
      await persistor.flush();
      persistor.pause();
    };
    return { store, persistor, end };
  };

  // Looks through all the storages of the phone, so a token left in another one than `AppStorage`
  // is found too. The maps are spread because `JSON.stringify` would turn them into empty objects.
  const storedText = () => JSON.stringify([...playPhone.storages.values()].map((entries) => [...entries]));
  // The spy still writes. The function returned gives all that was written since the spy was set,
  // by key and with the latest value, so later calls include what earlier ones showed.
  const writes = () => {
    const setItem = jest.spyOn(AppStorage, 'setItem');
    return () => Object.fromEntries(setItem.mock.calls);
  };

  const member = (id: number, name = `Member ${id}`) => ({ id, name });
  const login = (user: object) =>
    makeAction(ActionTypes.LOGIN_SUCCESS, { user, response: { data: { access_token: 'secret token', user_id: 1 } } });
  const activitiesLoaded = makeAction(familyOf('ACTIVITIES_FETCH').success, {
    filter: 'friends',
    response: { result: [5, 3] },
    count: 2,
  });

  test('comes back as the kinds that it was', async () => {
    // The kinds of the keys count as well: `courseTree` is keyed by the number 7, the map in
    // `blockData` by the text "12", since `Map` made from an object has text keys.
    const kept = {
      urls: { loading: false, errorMessage: '', byUrl: Map({ '/about': { ids: [1] } }) },
      singleCourse: { courseTree: Map([[7, { lessons: [1, 2] }]]), loaded: Set([7]) },
      blockLoadableDataCache: Map({ widget: { type: 'forums', ids: List([4]) } }),
      blockData: { cache: Map({ 12: { id: 12 } }), loading: Set() },
    };
    const first = await start({ initialState: kept });
    first.store.dispatch(activitiesLoaded);
    first.store.dispatch(login(member(1, 'Ada')));
    first.store.dispatch(notificationActions.notificationsCountChange(4, '', '1'));
    first.store.dispatch(makeAction(ActionTypes.SAVE_DEVICE, { device_token: 'phone', secret_key: 's', uuid: 'u' }));
    await first.end();

    const state = (await start()).store.getState();
    expect(state).toMatchObject(kept);
    expect(state.activities.friends).toMatchObject({ ids: List([5, 3]), count: 2, loadingState: 'idle' });
    expect(state.usersCache.byId).toEqual(Map({ 1: member(1, 'Ada') }));
    expect(state.auth).toMatchObject({ isLoggedIn: true, token: 'secret token', restoredState: true });
    expect(state.firebase).toMatchObject({ deviceToken: 'phone', secretKey: 's', uuid: 'u', badgeNumbers: {} });
  });

  test('is nothing of a session that must not come back, at the second restart either', async () => {
    const first = await start({ initialState: { usersCache: { byId: Map({ 2: member(2, 'Ada') }) } } });
    first.store.dispatch(login(member(1, 'Ada')));
    await first.end();
    // Proves that there was something to remove; otherwise the next check would pass on an empty
    // storage.
    expect(storedText()).toContain('Ada');

    const second = await start({ restore: false });
    // Checked before any flush: the old session has to be gone from the storage by the time the
    // start is done.
    expect(storedText()).not.toMatch(/Ada|secret token/);
    await second.end();
    const third = await start();
    expect(third.store.getState().auth.isLoggedIn).toBe(false);
    expect(third.store.getState().usersCache.byId.size).toBe(0);
  });

  test('is whole but for the entry that was damaged, whichever it is', async () => {
    const first = await start({
      initialState: {
        usersCache: { byId: Map(Array.from({ length: 50 }, (_, id) => [String(id), member(id)])) },
        urls: { loading: false, errorMessage: '', byUrl: Map({ '/about': { ids: [1] } }) },
        blockLoadableDataCache: Map({ widget: { type: 'forums', ids: List([4]) } }),
      },
    });
    first.store.dispatch(activitiesLoaded);
    first.store.dispatch(login(member(1, 'Ada')));
    await first.end();

    // The phone's own map, not a copy. What the loop below sets in it is what the next start
    // reads.
    const entries = [...playPhone.storages.values()].find((stored) => stored.has('v5:auth'))!;
    // The immutable `Map` imported above hides the built-in one, which is needed here for a plain
    // copy of the entries.
    const sound = new globalThis.Map(entries);
    const restoredBy = async () => {
      const { store, persistor } = await start();
      // Paused at once and without a flush, so that a run with a damaged entry does not write its
      // state back over the entries under test.
      persistor.pause();
      return Object.entries(store.getState()).map(([slice, state]) => [slice, JSON.stringify(state)] as const);
    };
    const whole = await restoredBy();
    for (const damaged of [...sound.keys()].filter((key) => key.startsWith('v5:'))) {
      // Puts back the entry damaged in the round before, so that only one is broken at a time.
      for (const [key, value] of sound) entries.set(key, value);
      entries.set(damaged, '{"half of i');
      const restored = new globalThis.Map(await restoredBy());
      // Slices whose text differs from that of the undamaged start. For "v5:auth" the list may
      // hold "auth" and nothing else; a longer key such as "v5:usersCache:…" likewise excuses only
      // its second part.
      const lost = whole.filter(([slice, state]) => restored.get(slice) !== state).map(([slice]) => slice);
      const [, slice] = damaged.split(':');
      // The key stands on both sides merely to show in a failure message which entry was damaged.
      expect([damaged, lost.filter((name) => name !== slice)]).toEqual([damaged, []]);
    }
  });

  test('is whole but for the slice that a customer’s code fails to read', async () => {
    const first = await start();
    first.store.dispatch(login(member(1, 'Ada')));
    await first.end();
    const afterRead = (kept: unknown, slice: string) => (slice === 'user' ? fail() : kept);
    storeApi.addPersistorConfigChanger((config) => ({
      ...config,
      transforms: [...config.transforms, { beforeWrite: (live: unknown) => live, afterRead }],
    }));
    const { auth, user } = (await start()).store.getState();
    expect([auth.isLoggedIn, user.userObject]).toEqual([true, undefined]);
  });

  test('goes with the logout', async () => {
    const first = await start({ initialState: { usersCache: { byId: Map({ 2: member(2, 'Ada') }) } } });
    first.store.dispatch(login(member(1, 'Ada')));
    await first.end();
    const second = await start();
    second.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await second.end();
    expect(storedText()).not.toMatch(/Ada|secret token/);
  });

  test('is void in another version', async () => {
    const first = await start();
    first.store.dispatch(login(member(1)));
    await first.end();
    // The key is the prefix of the entries, so those under "v5" no longer count, and the new key
    // is noted in the storage.
    storeApi.addPersistorConfigChanger((config) => ({ ...config, key: 'v6' }));
    expect((await start()).store.getState().auth.isLoggedIn).toBe(false);
    expect(await AppStorage.getItem('PERSIST_KEY')).toBe('v6');
  });

  test('is written for what changed alone: a slice, and of a cache the few records around the changed one', async () => {
    const members = Map(Array.from({ length: 900 }, (_, id) => [String(id), member(id)]));
    await (await start({ initialState: { usersCache: { byId: members } } })).end();

    const written = writes();
    const { store, persistor, end } = await start();
    // Restoring must not count as a change, or each start would write 900 members again.
    expect(written()).toEqual({});
    store.dispatch(makeAction(ActionTypes.SAVE_DEVICE, { device_token: 'phone', secret_key: 's', uuid: 'u' }));
    await persistor.flush();
    expect(Object.keys(written())).toEqual(['v5:firebase']);

    // The member who logs in also enters the cache, here in place of record 500. One entry with
    // fewer than 100 of the 900 records may be written for it.
    store.dispatch(login(member(500, 'Ada')));
    await persistor.flush();
    const chunks = Object.entries(written()).filter(([key]) => key.startsWith('v5:usersCache'));
    expect(chunks).toHaveLength(1);
    expect(Object.keys(JSON.parse(chunks[0]![1])).length).toBeLessThan(100);
    await end();
    expect((await start()).store.getState().usersCache.byId).toEqual(members.set('500', member(500, 'Ada')));
  });

  test('is written for new links alone, however many are known', async () => {
    const link = (id: number) => ({ url: `https://club.example/${id}`, title: `Link ${id}` });
    const known = Map(Array.from({ length: 900 }, (_, id) => [link(id).url, link(id)]));
    const state = { urls: { loading: false, errorMessage: '', byUrl: known } };
    const { store, persistor, end } = await start({ initialState: state });
    const written = writes();
    store.dispatch(bulkRecourcesByUrlSuccess([link(1000)]));
    await persistor.flush();
    expect(Object.keys(written()).filter((key) => key.startsWith('v5:urls:byUrl:'))).toHaveLength(1);
    expect(JSON.stringify(written())).not.toContain('Link 1"');
    await end();
    expect((await start()).store.getState().urls.byUrl).toEqual(known.set(link(1000).url, link(1000)));
  });

  test('is written when the person leaves the app, and no more once the store is dropped', async () => {
    const { store, persistor } = await start();
    const written = writes();
    store.dispatch(activitiesLoaded);
    expect(written()).toEqual({});
    playPhone.setAppState('background');
    await persistor.flush();
    expect(Object.keys(written())).toEqual(['v5:activities']);
    // No timer runs there.
    jest.useFakeTimers({ doNotFake: ['setImmediate'] });
    store.dispatch(makeAction(ActionTypes.SAVE_DEVICE, { device_token: 'phone', secret_key: 's', uuid: 'u' }));
    // Gives pending promises their turn without any timer, so a write that waited for a timer
    // would be missing below.
    await new Promise(setImmediate);
    jest.useRealTimers();
    expect(Object.keys(written())).toEqual(['v5:activities', 'v5:firebase']);

    store.dispatch(login(member(1)));
    const lastWrite = persistor.flush();
    // Called while the flush is still under way. The login must not reach the storage even so;
    // awaiting the flush first would test nothing.
    persistor.pause();
    await lastWrite;
    expect(Object.keys(written())).toEqual(['v5:activities', 'v5:firebase']);
  });

  test('is written later when the storage refused it', async () => {
    const { store, persistor, end } = await start();
    jest.spyOn(AppStorage, 'setItem').mockRejectedValue(new Error('full'));
    store.dispatch(login(member(1, 'Ada')));
    await persistor.flush();
    jest.restoreAllMocks();
    // No action was dispatched since the refusal, so this flush can only write what the failed one
    // left pending.
    await end();
    const state = (await start()).store.getState();
    expect([state.auth.isLoggedIn, state.usersCache.byId.size]).toEqual([true, 1]);
  });

  test('takes in the slices of custom code, with maps as plain records where no transform knows better', async () => {
    storeApi.addPersistorConfigChanger((config) => ({
      ...config,
      whitelist: [...config.whitelist, 'singleLesson', 'topics', 'verses', 'notes'],
    }));
    storeApi.addReducer('verses', (state = { byId: Map({ 1: 'In the beginning' }) }) => state);
    // All of them: unlike the records of the site, nobody may have them but the phone.
    const notes = { byId: Object.fromEntries(Array.from({ length: 1500 }, (_, at) => [at, `Note ${at}`])) };
    storeApi.addReducer('notes', (state = notes) => state);
    const videoWatched = Set([8]);
    const { store, end } = await start({
      initialState: { singleLesson: { cache: Map(), topicsCache: Map(), videoWatched } },
    });
    store.dispatch(
      makeAction(familyOf('TOPICS').success, {
        filter: 'all',
        forumId: 3,
        response: { result: [9], entities: { topics: {} } },
        refresh: true,
      }),
    );
    await end();
    // The default of `verses` holds a `Map`, so the plain record expected here can only come from
    // the storage. `videoWatched` and the topic lists do return as immutable kinds.
    const state = (await start()).store.getState();
    expect(state).toMatchObject({ singleLesson: { videoWatched }, verses: { byId: { 1: 'In the beginning' } }, notes });
    expect(state.topics.all.ids).toEqual(Map({ 3: List([9]) }));
  });
});
