/*
 * Drives a list screen built by `listScreen` through its life: paging, pulling, searching,
 * filtering, failing, losing the network and being returned to. The list's requests pass through a
 * real Redux store, whose middleware plays the server and answers with page, failure or silence
 * after a delay in fake time. `open` mounts the screen and hands back the site's switches and the
 * record of requests. A test flips a switch, acts, lets time pass with `settle` and then compares
 * what `takeAsked` returns. Reading that record empties it, so the place of a `takeAsked` call
 * decides which requests the next one sees.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { applyMiddleware, combineReducers, legacy_createStore, type Middleware, type Store } from 'redux';
import { auth } from '@/auth/session/auth';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { initTranslations, staticTranslations } from '@/i18n';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { defaultAppConfig, sessionResumed } from '@/store/config';
import { listsOf, type ListState } from '@/store/lists';
import { changeNetworkStatus, networkReducers } from '@/store/slices/network';
import { combine } from '@/store/slice';
import { isAndroid } from '@/platform/os';
import { wait } from '../testing';
import { AppRefreshControl, type RefreshInputs } from './AppRefreshControl';
import type { IndexScreenProps, ListSettings } from './IndexScreen';
import { listScreen } from './listScreen';
import type { ListRef } from './useListScroll';

/**
 * With the usual 40 plants the pages hold 15, 15 and 10 rows, so the third is the last.
 */
const PER_PAGE = 15;
/**
 * Milliseconds of fake time between a request and its answer. Tests that act before the answer
 * wait for less than this.
 */
const LATENCY = 100;

type Request = ReturnType<typeof request>;

/** A site with some plants, asked as an effect handler would ask it. */
const startSite = () => {
  // The answer reads `plants`, `isDown` and `isDead` when its timer fires, not when the request is
  // made. A test can therefore set them after `open` and before `settle` and still decide how the
  // very first request ends.
  const site = { plants: 40, isDown: false, isDead: false, asked: [] as Request[] };

  const answer: Middleware = (store) => (next) => (action) => {
    // The reducers get the action before the site reacts to it, so the loading action below
    // follows the request through the store.
    const result = next(action);
    const { type, filter, refresh, searchTerm, params: subfilters } = action as Request;
    if (type !== ActionTypes.FORUMS_REQUESTED) return result;
    site.asked.push(action as Request);
    // The page is fixed when the request arrives: with page 1 loaded, a request without `refresh`
    // gets page 2. The cast only satisfies the types; 'mine' is looked up in the same way.
    const page = refresh ? 1 : (store.getState() as State).forums[filter as 'all'].lastLoadedPage + 1;
    // Sent at once, outside the timer, so that the list counts as loading during the whole delay.
    store.dispatch(makeAction(ActionTypes.FORUMS_LOADING, { filter, refresh }));
    setTimeout(() => {
      // A dead request gets neither rows nor a failure, which leaves the list loading until
      // something else asks again.
      if (site.isDead) return;
      if (site.isDown) {
        store.dispatch(makeAction(ActionTypes.FORUMS_LOADING_FAILURE, { filter, errorMessage: 'Network Error' }));
        return;
      }
      // The ids run from 1 to `plants` and are matched by their row text. An empty term keeps them
      // all, '40' keeps one, and '1' keeps 13 of 40: 1, 10 to 19, 21 and 31.
      const all = Array.from({ length: site.plants }, (_, at) => at + 1).filter((id) =>
        `Plant ${id}`.includes(searchTerm),
      );
      // Page 2 takes positions 15 to 29, which are the ids 16 to 30 when nothing is searched for.
      const ids = all.slice((page - 1) * PER_PAGE, page * PER_PAGE);
      // Only a short page counts as the last. With exactly 30 plants page 2 would still be full,
      // and an empty page 3 would have to end the list.
      const isLastPage = ids.length < PER_PAGE;
      // `count` is the number of matches over all pages, not the size of this one. Term and
      // sub-filters go back with the rows they were asked with, so that a returning screen can
      // tell its own rows from another's.
      const found = { filter, refresh, page, ids, count: all.length, isLastPage, searchTerm, subfilters };
      store.dispatch(makeAction(ActionTypes.FORUMS_LOADING_SUCCESS, found));
    }, LATENCY);
    return result;
  };
  return { site, answer };
};

const forums = combine(listsOf(['all', 'mine'], 'FORUMS'));
/**
 * Makes a reducer that gives back the same state whatever the action, for slices that the screen
 * reads but no test changes.
 */
const unchanging =
  <State,>(state: State) =>
  () =>
    state;
// The phone's own one keeps to itself what it is told.
jest.mock('@/platform/refreshControl', () => ({ RefreshControl: 'RefreshControl' }));

interface State {
  forums: Record<'all' | 'mine', ListState>;
}

/**
 * Serves the screen as its request creator, and the tests as the request of some other screen that
 * uses the same list.
 */
const request = (filter: string, params: object, refresh: boolean, searchTerm: string) =>
  makeAction(ActionTypes.FORUMS_REQUESTED, { filter, params, refresh, searchTerm });

const Plants = listScreen<Id>({
  slice: 'forums',
  data: (state, filter) => (state as unknown as State).forums[filter as 'all'].ids,
  request,
  // The text has the form that the site searches in, so a search term and the rows it leaves can
  // be compared directly.
  Row: ({ item }) => <Text>Plant {item}</Text>,
  empty: { title: 'empty:forumsTitle', icon: { fontIconName: 'comments-slash' } },
});

const Stack = createStackNavigator();
/**
 * Lets a test navigate from outside the tree. Going to 'Other' leaves the plants mounted beneath
 * it without focus, and `goBack` gives the focus back, which is what sets off the checks for a
 * return.
 */
const navigation = createNavigationContainerRef<Record<'Plants' | 'Other', undefined>>();

/**
 * `prepare` runs before the first draw, for state that the list must already find when it opens,
 * such as a missing network or rows of another screen.
 */
const open = async (list: Partial<IndexScreenProps<Id>> = {}, prepare?: (store: Store<any, any>) => void) => {
  const { site, answer } = startSite();
  // The `auth` reducer is the real one because `useRestart` compares its `resumptions`; a fixed
  // state would hide a resumed session from the list.
  const slices = {
    ...networkReducers,
    forums,
    config: unchanging(defaultAppConfig),
    settings: unchanging({ settings: {} }),
    auth,
  };
  const store: Store<any, any> = legacy_createStore(combineReducers(slices as never), applyMiddleware(answer));
  prepare?.(store);
  const draw = (props: typeof list) => (
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Plants">
            {() => <Plants screenTitle="forums:headerTitle" filterType="forums" showSearch {...props} />}
          </Stack.Screen>
          <Stack.Screen name="Other">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>
  );
  const { rerender } = await render(draw(list));
  /** What was asked for since the last question, as in "first page" or "next page, soil". */
  const takeAsked = () =>
    site.asked
      .splice(0)
      .map(({ refresh, searchTerm }) => [refresh ? 'first page' : 'next page', searchTerm].filter(Boolean).join(', '));
  // `change` lays its props over those given to `open`, not over those of an earlier change. A
  // test that wants to keep an earlier choice has to pass it again.
  return { site, store, takeAsked, change: (props: typeof list) => rerender(draw({ ...list, ...props })) };
};

beforeAll(() => initTranslations('en_US', staticTranslations));
// Code registered through the external setup outlives a test, so it is reset here; otherwise the
// parameters one test adds would show up in the requests of the next.
beforeEach(() => {
  jest.useFakeTimers();
  resetExternalCodeSetup();
});
afterEach(() => {
  jest.useRealTimers();
});

/** Everything that the first request and what follows it need. */
const settle = () => wait(1500);

/**
 * Finds the first host element of that type. 'RefreshControl' can be found by name because the
 * mock above puts a plain string in place of the component.
 */
const element = (type: string) => screen.container.queryAll((one) => one.type === type)[0]!;

const scrollTo = (y: number) =>
  fireEvent.scroll(element('RCTScrollView'), {
    nativeEvent: { contentOffset: { x: 0, y }, contentSize: { width: 400, height: 9999 }, layoutMeasurement: {} },
  });
const toEnd = async () => {
  await scrollTo(5000);
  await scrollTo(9000);
};
const pull = () => fireEvent(element('RefreshControl'), 'refresh');

describe('the pages of a list', () => {
  // Two arrivals at the end without a pause give one request, as the first is still under way.
  // Page 2 then arrives, the next arrival brings page 3 with its 10 rows, and the one after that
  // asks for nothing.
  test('come one after the other to the last, and anew after a pull', async () => {
    const { takeAsked } = await open();
    await settle();
    expect(screen.getByText('Plant 1')).toBeVisible();
    expect(takeAsked()).toEqual(['first page']);

    await toEnd();
    await toEnd();
    expect(takeAsked()).toEqual(['next page']);
    await settle();
    await toEnd();
    await settle();
    await toEnd();
    await settle();
    expect(takeAsked()).toEqual(['next page']);

    await scrollTo(0);
    await pull();
    await settle();
    expect(takeAsked()).toEqual(['first page']);
  });

  test('stop after a failure until somebody asks again', async () => {
    const { site, takeAsked } = await open();
    await settle();
    site.isDown = true;
    await toEnd();
    await settle();
    // Throws away the request that failed, so that the empty result below speaks of the second
    // arrival at the end alone.
    takeAsked();
    await scrollTo(0);
    await toEnd();
    await settle();
    expect(takeAsked()).toEqual([]);

    site.isDown = false;
    await scrollTo(0);
    await fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
    await settle();
    expect(takeAsked()).toEqual(['next page']);
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  });

  test('stay for who reads them when the network comes back, which brings the one that failed', async () => {
    const { site, store, takeAsked } = await open();
    site.plants = 1000;
    await settle();
    await toEnd();
    await wait(3 * LATENCY);
    site.isDown = true;
    await settle();
    // How many pages came before the failure is left to the list, so the size is read from the
    // store. It is a multiple of 15, since the pages so far were full.
    const { size } = store.getState().forums.all.ids;
    expect(size).toBeGreaterThan(PER_PAGE);

    const reconnect = async () => {
      takeAsked();
      // Going off and on in separate `act` calls lets the effects that depend on `online` run for
      // both states.
      await act(async () => store.dispatch(changeNetworkStatus(false)));
      await act(async () => store.dispatch(changeNetworkStatus(true)));
      await settle();
      return takeAsked();
    };
    site.isDown = false;
    // Leaves one row for the page that failed. With 45 rows loaded, page 4 holds just id 46 and is
    // the last, so the second reconnection has nothing to ask for.
    site.plants = size + 1;
    expect(await reconnect()).toEqual(['next page']);
    expect(await reconnect()).toEqual([]);
    expect(store.getState().forums.all.ids.size).toBe(size + 1);

    await scrollTo(0);
    // At the top nobody loses their place, so the list starts anew. Comparing the first request
    // alone leaves room for further pages after it.
    expect((await reconnect())[0]).toBe('first page');
  });

  test('are refreshed by a second try when a pull failed at the last one', async () => {
    const { site, takeAsked } = await open();
    // Three plants fit on one page, which is then the last. Retry must repeat the refresh here,
    // since there is no next page to ask for.
    site.plants = 3;
    await settle();
    site.isDown = true;
    await pull();
    await settle();
    site.isDown = false;
    takeAsked();
    await fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
    expect(takeAsked()).toEqual(['first page']);
  });

  test('come by a button where the screen wants that', async () => {
    const { site, takeAsked } = await open({ enableManualLoad: true });
    await settle();
    takeAsked();
    await toEnd();
    expect(takeAsked()).toEqual([]);
    site.isDown = true;
    await fireEvent.press(screen.getByText('Load More'));
    await settle();
    await fireEvent.press(screen.getByText('Load More'));
    expect(takeAsked()).toEqual(['next page', 'next page']);
  });
});

describe('the spinner of a pull', () => {
  const isSpinning = () => element('RefreshControl').props.refreshing;
  // Draws the control without a list. The function it returns plays the screen that reports
  // whether it is refreshing; a pull by itself changes nothing there, as `onRefresh` does nothing.
  const show = async (inputs: Partial<RefreshInputs> = {}) => {
    const draw = (refreshing: boolean) => (
      <AppRefreshControl onRefresh={jest.fn()} {...inputs} refreshing={refreshing} />
    );
    const { rerender } = await render(draw(false));
    return (refreshing: boolean) => rerender(draw(refreshing));
  };

  test('stays until the screen has refreshed', async () => {
    const tell = await show();
    await pull();
    expect(isSpinning()).toBe(true);
    await tell(true);
    expect(isSpinning()).toBe(true);
    await tell(false);
    expect(isSpinning()).toBe(false);
  });

  test('goes after a moment where the screen never refreshes, and sooner where it says so', async () => {
    await show();
    await pull();
    await wait(999);
    expect(isSpinning()).toBe(true);
    await wait(1);
    expect(isSpinning()).toBe(false);

    // From here on `screen` means this second control. It hides after 750 milliseconds although
    // the screen still says that it is refreshing.
    const tell = await show({ forceHideRefreshControlLoaderAfterMillis: 750 });
    await pull();
    await tell(true);
    await wait(750);
    expect(isSpinning()).toBe(false);
  });

  test('shows for nobody else where live lists refresh all the time', async () => {
    const tell = await show({ hideRefreshControlOnLiveEvents: true });
    await tell(true);
    expect(isSpinning()).toBe(false);
    await pull();
    expect(isSpinning()).toBe(true);
  });
});

describe('a list without rows says why', () => {
  test('while the first page is on its way', async () => {
    await open();
    expect(screen.getAllByRole('progressbar')).toHaveLength(1);
    await settle();
    expect(screen.queryByRole('progressbar')).toBeNull();
  });

  test('when there are none', async () => {
    const { site, takeAsked } = await open();
    site.plants = 0;
    await settle();
    expect(screen.getByText('No forums found')).toBeVisible();
    expect(takeAsked()).toEqual(['first page']);
  });

  test('when the first page failed, with a way to ask again', async () => {
    const { site, takeAsked } = await open();
    site.isDown = true;
    await settle();
    expect(screen.getByText('Sorry, something went wrong.')).toBeVisible();
    site.isDown = false;
    takeAsked();
    await fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
    await settle();
    expect(takeAsked()).toEqual(['first page']);
    expect(screen.getByText('Plant 1')).toBeVisible();
  });

  test('without a network, and asks for them once it is back', async () => {
    const { store, takeAsked } = await open({}, (fresh) => fresh.dispatch(changeNetworkStatus(false)));
    await settle();
    expect(screen.getByText('No Internet Connection')).toBeVisible();
    expect(takeAsked()).toEqual([]);
    await act(async () => store.dispatch(changeNetworkStatus(true)));
    await settle();
    expect(takeAsked()).toEqual(['first page']);
    expect(screen.getByText('Plant 1')).toBeVisible();
  });

  test('but not for ever when the request has died with the network', async () => {
    const { site, store, takeAsked } = await open();
    // The first request's timer runs out unanswered during `settle`. Only the network's return
    // makes the list ask a second time, hence two first pages at the end.
    site.isDead = true;
    await settle();
    await act(async () => store.dispatch(changeNetworkStatus(false)));
    site.isDead = false;
    await act(async () => store.dispatch(changeNetworkStatus(true)));
    await settle();
    expect(takeAsked()).toEqual(['first page', 'first page']);
    expect(screen.getByText('Plant 1')).toBeVisible();
  });
});

describe('a list is asked for anew', () => {
  const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Search'), text);

  test('when a search pauses, and when it is cancelled', async () => {
    const onSearchCallback = jest.fn();
    const { takeAsked } = await open({ onSearchCallback });
    await settle();
    takeAsked();
    // Each change starts the pause anew: 200 milliseconds after the last one nothing has been
    // asked, at 300 the request goes out. '12' was replaced in time and is never searched for.
    for (const text of ['1', '12', '1']) {
      await type(text);
      await wait(200);
    }
    expect(takeAsked()).toEqual([]);
    await wait(100);
    expect(takeAsked()).toEqual(['first page, 1']);
    await type('');
    await settle();
    expect(takeAsked()).toEqual(['first page']);
    // The first empty term is told on the first draw, where no search is made; the last one comes
    // from clearing the field.
    expect(onSearchCallback.mock.calls.flat()).toEqual(['', '1', '']);
  });

  test('after a search that failed, whose term stands over no other rows', async () => {
    const { site, takeAsked } = await open();
    await settle();
    site.isDown = true;
    await type('40');
    await settle();
    await settle();
    expect(screen.queryByText('Plant 1')).toBeNull();
    site.isDown = false;
    takeAsked();
    await fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
    await settle();
    expect(takeAsked()).toEqual(['first page, 40']);
    expect(screen.getByText('Plant 40')).toBeVisible();
  });

  test('when another screen has searched in it', async () => {
    const { store, takeAsked } = await open();
    await settle();
    await act(async () => navigation.current?.navigate('Other'));
    await settle();
    await act(async () => store.dispatch(request('all', {}, true, '40')));
    await settle();
    takeAsked();
    await act(async () => navigation.current?.goBack());
    expect(screen.queryByText('Plant 40')).toBeNull();
    await settle();
    expect(takeAsked()).toEqual(['first page']);
    expect(screen.getByText('Plant 1')).toBeVisible();
  });

  test.each([
    ['after its own rows had come', 1500, true],
    ['before its own rows had come', LATENCY / 2, true],
    ['not at all', LATENCY / 2, false],
  ])('when another screen has filtered it otherwise: %s', async (_, pause, isFiltered) => {
    // The list starts with a row filtered by 'tree', while this screen asks for 'herb'. Leaving
    // after 50 milliseconds happens before the herb rows arrive, so the screen must remember the
    // sub-filters it awaits, not those it finds. On return, herb against herb asks for nothing,
    // and tree against herb refreshes.
    const others = { type: 'tree' };
    const { store, takeAsked } = await open({ activeSubFilters: { type: { value: 'herb' } } }, (fresh) => {
      const page = { filter: 'all', refresh: true, page: 1, ids: [1], subfilters: others, searchTerm: '' };
      fresh.dispatch(makeAction(ActionTypes.FORUMS_LOADING_SUCCESS, page));
    });
    await wait(pause);
    await act(async () => navigation.current?.navigate('Other'));
    await settle();
    if (isFiltered) await act(async () => store.dispatch(request('all', others, true, '')));
    await settle();
    takeAsked();
    await act(async () => navigation.current?.goBack());
    expect(takeAsked()).toEqual(isFiltered ? ['first page'] : []);
  });

  test('when its filters change, but not for another name of the same choice', async () => {
    const filtersChangedCallback = jest.fn();
    const chosen = (value: string, label = value) => ({ activeSubFilters: { orderby: { value, label } } });
    const { takeAsked, change } = await open({ ...chosen('date'), filtersChangedCallback });
    await settle();
    expect(takeAsked()).toEqual(['first page']);
    await change({ ...chosen('date', 'Newest'), filtersChangedCallback });
    await settle();
    expect(takeAsked()).toEqual([]);
    await change({ ...chosen('title'), filtersChangedCallback });
    await settle();
    expect(takeAsked()).toEqual(['first page']);
    await change({ ...chosen('title'), filter: 'mine', filtersChangedCallback });
    await settle();
    expect(takeAsked()).toEqual(['first page']);
    // Told on the first draw, for 'title' and for 'mine'; the new label doesn't count. The first
    // of these asks for nothing itself, as the opening already does.
    expect(filtersChangedCallback).toHaveBeenCalledTimes(3);
  });

  test('when it was emptied from elsewhere', async () => {
    const { store, takeAsked } = await open();
    await settle();
    takeAsked();
    // Logging out empties the list, so its last loaded page falls back to 0 under the same filter,
    // which `useRestart` takes as a reason to start again.
    await act(async () => store.dispatch(makeAction(ActionTypes.LOGOUT)));
    await settle();
    expect(takeAsked()).toEqual(['first page']);
  });

  test('when it had failed before the session was resumed', async () => {
    const { site, store, takeAsked } = await open();
    site.isDown = true;
    await settle();
    takeAsked();
    site.isDown = false;
    await act(async () => store.dispatch(sessionResumed()));
    await settle();
    expect(takeAsked()).toEqual(['first page']);
  });

  test('with the parameters that the person chose and the customer changed', async () => {
    getExternalCodeSetup().filterScreenApiHooks.setActiveSubFilters((params) => ({ ...params, mine: 1 }));
    const { site } = await open({ activeSubFilters: { orderby: { value: 'title' }, type: { value: '' } } });
    // The choice without a value is left out, `order` is added to go with `orderby`, and the
    // hook's own parameter comes on top. No time has to pass, since the request is recorded as
    // soon as the list opens.
    expect(site.asked[0]!.params).toEqual({ orderby: 'title', order: 'asc', mine: 1 });
  });

  test('not at the start where the screen forbids it', async () => {
    const { takeAsked } = await open({ additionalCondition: false });
    await settle();
    expect(takeAsked()).toEqual([]);
    await pull();
    expect(takeAsked()).toEqual(['first page']);
  });
});

test('rows whose id and place read alike stay apart', async () => {
  let settings: ListSettings | undefined;
  await open({
    getListProps: (given) => {
      settings = given;
      return given;
    },
  });
  const keyOf = settings!.keyExtractor!;
  expect(keyOf({ id: 12 }, 0)).toBe('120all');
  // Id, place and filter merely joined would give '123all' for both rows, and two rows with one
  // key would be taken for the same.
  expect(keyOf({ id: 1 }, 23)).not.toBe(keyOf({ id: 12 }, 3));
});

test('Android takes a list to its place when rows came in above behind another screen', async () => {
  const listRef: ListRef = createRef();
  const rows = Array.from({ length: 40 }, (_, at) => at + 1);
  // Keys made from the row alone stay the same when others come in above, so the list can
  // recognise its rows and move on by the added height.
  const getListProps = (given: ListSettings) => ({ ...given, keyExtractor: String });
  const { change } = await open({ listRef, data: rows, getListProps });
  await settle();
  await scrollTo(1000);
  await settle();
  // The spy sits on the very object that `useCatchUp` takes from `listRef`, so it has to wait
  // until the list is mounted.
  const moves = jest.spyOn(listRef.current!, 'scrollToOffset');

  await act(() => navigation.navigate('Other'));
  await settle();
  await act(() => navigation.goBack());
  await settle();
  expect(moves).not.toHaveBeenCalled();

  await act(() => navigation.navigate('Other'));
  await settle();
  await change({ data: [91, 92, 93, ...rows] });
  await settle();
  await act(() => navigation.goBack());
  await settle();
  // Three new rows of 100 each move the place from 1000 to 1300, without a glide. Elsewhere than
  // on Android `useCatchUp` does nothing.
  expect(moves.mock.calls).toEqual(isAndroid ? [[{ offset: 1300, animated: false }]] : []);
});
