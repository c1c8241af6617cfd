/*
 * Checks when the list screen asks for its data, by drawing it inside a real store and navigator
 * and reading the calls of a mocked `fetchRequest`. `show` builds that tree and returns the means
 * to drive it: `choose` draws it again with another filter, `reconnect` changes the store.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { defaultAppConfig } from '@/store/config';
import { SimpleListScreen, type SimpleListScreenProps } from '.';

const start = { config: defaultAppConfig, settings: { settings: {} }, user: {}, auth: {}, network: { online: true } };
const Stack = createStackNavigator();

/**
 * The given props are spread last over the defaults, so a test can replace any of them.
 */
const show = async (
  list: Partial<SimpleListScreenProps> & Pick<SimpleListScreenProps, 'fetchRequest'>,
  online = true,
) => {
  // `RECONNECTED` swaps the whole state for `start`, whose network is online. Other actions,
  // Redux's own first one included, keep the state that the store was made with, so an offline
  // start stays offline until then.
  const reducer = (state: typeof start | undefined, { type }: { type: string }) =>
    type === 'RECONNECTED' ? start : (state ?? start);
  const store = legacy_createStore(reducer, { ...start, network: { online } });
  // `getLastLoadedPage` reads this variable when it is called, so a later change counts without a
  // new store. 0 means that nothing has been loaded yet.
  let page = 0;
  const draw = (filter: string) => (
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Subscriptions">
            {() => (
              <SimpleListScreen
                filter={filter}
                getLoadingState={() => 'idle'}
                getLastLoadedPage={() => page}
                getIsLastPage={() => true}
                getErrorMessage={() => null}
                getCount={() => 3}
                getListProps={(settings) => settings}
                renderFilter={(count) => <Text>{`${count} forums`}</Text>}
                data={[]}
                {...list}
              />
            )}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>
  );
  const { rerender } = await render(draw('forum'));
  return {
    reconnect: () => act(async () => void store.dispatch({ type: 'RECONNECTED' })),
    choose: (filter: string, loadedPage = 1) => {
      // Set before the new render, so that the screen already finds a loaded page when it meets
      // the new filter.
      page = loadedPage;
      return rerender(draw(filter));
    },
  };
};

/** The filters that were asked for, and whether from the start. */
const askedIn = (fetchRequest: jest.Mock) => fetchRequest.mock.calls.map(([filter, , refresh]) => [filter, refresh]);

test('it loads when it opens and when another filter is chosen', async () => {
  const fetchRequest = jest.fn();
  const { choose } = await show({ fetchRequest });
  expect(screen.getByText('3 forums')).toBeOnTheScreen();
  expect(askedIn(fetchRequest)).toEqual([['forum', true]]);
  await choose('topic');
  // The first call belongs to the opening, so only what came after it is compared.
  expect(askedIn(fetchRequest).slice(1)).toEqual([['topic', true]]);
});

test('filters that load by themselves, and no row of filters', async () => {
  const fetchRequest = jest.fn();
  const { choose } = await show({ fetchRequest, shouldRefreshOnFilterChange: false, hideFilters: true });
  expect(screen.queryByText('3 forums')).toBeNull();
  await choose('topic');
  // Compares the whole list of calls: a second request, for `topic`, would make it fail.
  expect(askedIn(fetchRequest)).toEqual([['forum', true]]);
});

test('offline it waits for the network', async () => {
  const fetchRequest = jest.fn();
  const { reconnect } = await show({ fetchRequest }, false);
  // Must be checked before reconnecting; together with the last line it shows that the single
  // request came from the change of network.
  expect(fetchRequest).not.toHaveBeenCalled();
  await reconnect();
  expect(askedIn(fetchRequest)).toEqual([['forum', true]]);
});
