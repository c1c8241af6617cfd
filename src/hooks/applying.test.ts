/*
 * Checks how registrations of custom code end up in the app's own tables of routes, reducers,
 * effect handlers, icons and styles. A test takes the one shared setup, registers through its
 * operations, and then hands that setup and a small built-in table to a configuring function,
 * whose result is compared with the table expected. The order matters, since the configuring
 * functions read the slots at the moment they are called. Merging translations needs no setup and
 * works on plain tables.
 */
import {
  configureEpics,
  configureGlobalStyle,
  configureIconsMap,
  configureReducers,
  configureRouteMap,
  getExternalCodeSetup,
  getScreenComponent,
  mergeTranslations,
  resetExternalCodeSetup,
} from '.';

// The hook objects live as long as the module, so without this a route or wrapper from one test
// would show up in the next.
beforeEach(resetExternalCodeSetup);

/**
 * Four separate functions, because `toEqual` compares functions by identity: a table with the
 * wrong screen in it fails.
 */
const [Home, Feed, Verses, Search] = [() => null, () => null, () => null, () => null];

describe('configureRouteMap', () => {
  const builtIn = {
    HomeScreen: { screen: Home, routeName: 'HomeScreen', title: 'Home' },
    FeedScreen: { screen: Feed },
  };
  type Navigation = ReturnType<typeof getExternalCodeSetup>['navigationApi'];

  // Each row holds its name, what it registers, and the whole table that the navigator 'All' must
  // then have.
  it.each<[string, (navigation: Navigation) => void, object]>([
    ['nothing', () => {}, builtIn],
    [
      'a new route, in its own navigator only',
      (navigation) => {
        navigation.addNavigationRoute('verses', 'Verses', Verses, 'All');
        // The table is built for 'All', so this route for 'Main' must not appear in it.
        navigation.addNavigationRoute('search', 'Search', Search, 'Main');
      },
      { ...builtIn, verses: { routeName: 'Verses', screen: Verses } },
    ],
    [
      'a route with the options of a built-in one',
      (navigation) => navigation.addNavigationRoute('verses', 'HomeScreen', Verses, 'All'),
      { ...builtIn, verses: { routeName: 'HomeScreen', screen: Verses, title: 'Home' } },
    ],
    [
      'the later of two routes with one id',
      (navigation) => {
        navigation.addNavigationRoute('verses', 'Verses', Verses, 'All');
        // The id is the key in the table, so this entry takes the place of the first. It starts
        // from the options of `routes['Search']`, which doesn't exist, and so has nothing left of
        // 'Verses'.
        navigation.addNavigationRoute('verses', 'Search', Search, 'All');
      },
      { ...builtIn, verses: { routeName: 'Search', screen: Search } },
    ],
    [
      'other screens for built-in and custom routes, and none for unknown ones',
      (navigation) => {
        navigation.addNavigationRoute('verses', 'Verses', Verses, 'All');
        // Replacements go by the table's key, not by route name, and are looked up after custom
        // routes are in, which is why 'verses' is found. 'NoSuchScreen' matches no entry and
        // creates none.
        for (const key of ['FeedScreen', 'verses', 'NoSuchScreen']) navigation.replaceScreenComponent(key, Search);
      },
      { ...builtIn, FeedScreen: { screen: Search }, verses: { routeName: 'Verses', screen: Search } },
    ],
  ])('takes in %s', (_, register, expected) => {
    const setup = getExternalCodeSetup();
    register(setup.navigationApi);
    expect(configureRouteMap(setup, 'All')(builtIn)).toEqual(expected);
    // The rows share `builtIn`, so a change made in place would spoil the rows that follow.
    expect(builtIn.FeedScreen).toEqual({ screen: Feed });
  });

  it('has a counterpart that finds a custom route', () => {
    const setup = getExternalCodeSetup();
    setup.navigationApi.addNavigationRoute('verses', 'Verses', Verses, 'All');
    const find = getScreenComponent(setup);
    // The record found also carries its route name and navigator, which `toMatchObject` lets pass.
    expect(find('Verses', 'All', Home)).toMatchObject({ id: 'verses', component: Verses });
    expect(find('Verses', 'Main', Home)).toBe(Home);
  });
});

it('wraps built-in reducers and effect handlers, and adds new ones as they are', () => {
  const setup = getExternalCodeSetup();
  const { wrapReducer, addReducer, wrapEpic, addEpic } = setup.storeApi;
  const count =
    (by: number) =>
    (state = 0) =>
      state + by;
  const thrice = (builtIn: any) => (state: number) => builtIn(state) * 3;

  // Replaced by the next call, as one key holds one wrapper: the result for 'wrapped' is (1 + 2) *
  // 3 = 9.
  wrapReducer('wrapped', () => count(100));
  wrapReducer('wrapped', thrice);
  // No built-in reducer has this key, so the wrapper is dropped before it could be called with
  // undefined.
  wrapReducer('unknown', thrice);
  wrapReducer('both', thrice);
  // An addition beats both the built-in reducer and its wrapper: 1 + 5 = 6, not (1 + 3) * 3 = 12.
  addReducer('both', count(5));
  addReducer('added', count(6));
  const builtIn = { kept: count(1), wrapped: count(2), both: count(3) };
  const reducers = configureReducers(builtIn, setup);
  const counts = Object.entries(reducers).map(([key, reducer]) => [key, reducer(1)]);
  expect(Object.fromEntries(counts)).toEqual({ kept: 2, wrapped: 9, both: 6, added: 7 });

  const [load, loadOwn, save] = [jest.fn(), jest.fn(), jest.fn()];
  // Comparing with `load` proves that the wrapper is handed the built-in handler itself; otherwise
  // `loadOwn` wouldn't come out.
  wrapEpic('load', (handler) => (handler === load ? loadOwn : handler));
  addEpic('save', save);
  expect(configureEpics({ load }, setup)).toEqual({ load: loadOwn, save });
});

it('lets custom icons win', () => {
  const setup = getExternalCodeSetup();
  setup.navigationApi.addCustomIcons({ forums: 'speech' });
  setup.navigationApi.addCustomIcons({ verses: 'book' });
  const icons = configureIconsMap({ forums: 'chat', groups: 'people' }, setup);
  expect(icons).toEqual({ forums: 'speech', groups: 'people', verses: 'book' });
});

it('lays custom styles over the built-in ones, or puts them in their place', () => {
  const setup = getExternalCodeSetup();
  const { addGlobalStyle } = setup.cssApi;
  addGlobalStyle('title', { fontSize: 20 });
  addGlobalStyle('text', { fontSize: 12 }, true);
  // A style given as a function is called with the colours. No built-in style is called 'verse',
  // so the result stands alone, not in an array.
  addGlobalStyle('verse', ({ primaryColor }) => ({ color: primaryColor }));
  const builtIn = { title: { color: 'black' }, text: { color: 'grey' }, link: { color: 'blue' } };
  expect(configureGlobalStyle(setup)(builtIn, { primaryColor: 'red' })).toEqual({
    title: [{ color: 'black' }, { fontSize: 20 }],
    text: { fontSize: 12 },
    link: { color: 'blue' },
    verse: { color: 'red' },
  });
});

it('merges translations at every depth, without changing the tables', () => {
  const app = { common: { yes: 'Yes', no: 'No' }, forums: { title: 'Forums' } };
  const merged = mergeTranslations(
    app,
    { common: { yes: 'Aye' } },
    { common: { yes: 'Yep' }, verses: { title: 'Verses' } },
  );
  expect(merged).toEqual({ ...app, common: { yes: 'Yep', no: 'No' }, verses: { title: 'Verses' } });
  // The nested table is the one at risk: a shallow copy of `app` would share `common` and write
  // 'Yep' into it.
  expect(app.common.yes).toBe('Yes');
});
