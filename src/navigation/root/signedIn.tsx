/*
 * Builds the component for the signed-in app from the root inputs. The route map is split into
 * screens that must not show the tab bar and the rest; the site's menu then yields the tabs and,
 * where it has a More entry, further routes. An outer stack holds the lock screen, `Main` with the
 * tabs, and the screens that open over them. `showTabBarOnAllScreens` decides whether the
 * remaining screens go inside the tabs or into that outer stack. Custom code can step in at
 * several points, so the order of the calls matters.
 */
import { configureRouteMap, getExternalCodeSetup } from '@/hooks';
import { select } from '@/platform/os';
import { globalStyle, type ThemeColors } from '@/ui/theme';
import { AppLockStackNavigator, MainTabsNavigator, NoAuthStackNavigator, type StackOptions } from '../containers';
import { EmptyTabBarScreen } from '../gates/EmptyTabBarScreen';
import { readMenu, type MoreSection } from '../menuSettings';
import { buildMainStackScreens } from '../routes';
import type { Routes, ScreenComponent } from '../screens/screenOptions';
import { screensWithActiveCallBacks } from '../screens/withActiveCallBacks';
import type { TabOptions } from '../tabs/BottomTabsNavigator';
import type { RootInputs } from './inputs';
import { buildMoreMenu, createMenuRouteFinder } from './menuRoutes';
import { buildTabs, filterMenuItems } from './tabs';

/**
 * On iOS the bar is positioned absolutely, so it lies over the content instead of taking height
 * from it. Labels stay hidden when the site has no setting for them.
 */
const tabBarOptions = (colors: ThemeColors, hasLabels = false): TabOptions['tabBarOptions'] => ({
  tabBarStyle: {
    backgroundColor: colors.bottomTabsBg,
    borderTopColor: 'rgba(4, 7, 7, 0.1)',
    ...select<object>({ ios: { position: 'absolute' }, android: { paddingTop: 4, paddingBottom: 7 } }),
  },
  tabBarShowLabel: hasLabels,
  tabBarActiveTintColor: colors.bottomTabsActiveColor,
  tabBarInactiveTintColor: colors.bottomTabsColor,
  tabBarActiveBackgroundColor: colors.bottomTabsBg,
  tabBarInactiveBackgroundColor: colors.bottomTabsBg,
  tabBarHideOnKeyboard: true,
  headerShown: false,
});

const _getInitialAfterAuthRoute = (inputs: RootInputs) => {
  const { initialAfterAuthRoute, filterInitialAfterAuthRoute } = getExternalCodeSetup().navigationApi;
  // `||` also turns an empty name into `Main`. The filter runs afterwards, and its answer is taken
  // unchecked.
  return filterInitialAfterAuthRoute(inputs, initialAfterAuthRoute(inputs) || 'Main');
};

/**
 * Splits without changing `routes`: { A, B, C } with ['B'] gives [{ B }, { A, C }]. Names that
 * aren't in the map are ignored.
 */
const takeOut = (routes: Routes, names: readonly string[]) => {
  const isNamed = ([name]: [string, unknown]) => names.includes(name);
  const entries = Object.entries(routes);
  return [
    Object.fromEntries(entries.filter(isNamed)),
    Object.fromEntries(entries.filter((entry) => !isNamed(entry))),
  ] as const;
};

/** The signed-in app: the tabs of the site's menu, with every screen that opens over them or inside them. */
export const buildSignedIn = (
  inputs: RootInputs,
  common: StackOptions,
): { SignedIn: ScreenComponent; moreSections?: MoreSection[] } => {
  const { menuSettings, isLoggedIn, platform, settings, showTabBarOnAllScreens } = inputs;
  const setup = getExternalCodeSetup();
  const { navigationApi } = setup;
  const { colors } = globalStyle(inputs.config.styles);

  const routes = configureRouteMap(setup, 'All')(buildMainStackScreens()) as Routes;
  // The first part goes to the outer stack whatever `showTabBarOnAllScreens` says.
  const [routesWithoutTabBar, otherRoutes] = takeOut(routes, navigationApi.screensWithoutTabBar);

  const { tabbar, more } = readMenu(menuSettings.menu);
  const items = isLoggedIn ? tabbar : filterMenuItems(tabbar);
  const findRoute = createMenuRouteFinder(routes, inputs.user);
  // Counted in the filtered `items`, since the position becomes part of the More routes' names and
  // is used as an index into `items` below. It is -1 without a More entry, and then no More menu
  // is built.
  const morePosition = items.findIndex(({ object }) => object === 'more');
  const moreMenu = morePosition < 0 ? undefined : buildMoreMenu(more, morePosition, findRoute);
  // On equal names the route of the More menu wins.
  const mainRoutes = { ...otherRoutes, ...moreMenu?.routes };

  // Wrapped once, so that each call of `getMoreScreens` hands out the same components.
  const insideTabs = showTabBarOnAllScreens ? screensWithActiveCallBacks(mainRoutes, true) : {};
  const getMoreScreens = () => insideTabs;
  const sources = { routes, findRoute, getMoreScreens, moreSections: moreMenu?.sections };
  const { tabRoutes, initialRouteName } = buildTabs(inputs, items, sources);

  // Called once for each tree, not while drawing: `Main` has to remain the same component, or
  // React would remount the tabs. Without a first tab there is nothing to navigate between, so an
  // empty screen takes its place.
  const buildMain = (): ScreenComponent => {
    if (!initialRouteName) return EmptyTabBarScreen;
    // With `morePosition` at -1 the lookup finds nothing, and custom code gets an empty object
    // instead of undefined.
    const moreItem = items[morePosition] ?? {};
    const tabs = navigationApi.filterBottomTabsRoutes(tabRoutes, moreItem, getMoreScreens, showTabBarOnAllScreens);
    const hasLabels = settings.app_menu?.[platform]?.show_labels;
    const usual: TabOptions = {
      swipeEnabled: false,
      tabBarPosition: 'bottom',
      initialRouteName,
      tabBarOptions: tabBarOptions(colors, hasLabels),
    };
    // `common` is spread last, so it wins over what custom code returns for the same option.
    const options = { ...navigationApi.filterBottomTabsSettings(usual, colors), ...common } as TabOptions;
    return function Main() {
      return <MainTabsNavigator mainRoutes={tabs as typeof tabRoutes} options={options} />;
    };
  };
  const AppLock = () => <AppLockStackNavigator options={common} />;

  const firstScreen = _getInitialAfterAuthRoute(inputs);
  // Later entries replace earlier ones of the same name. With the tab bar on all screens, only the
  // first screen is taken from `mainRoutes`: if that is `Main`, the entry below supplies it; if it
  // is another, it must exist out here for the stack to start on it.
  const noAuthScreens = navigationApi.filterAfterAuthRoutes({
    // Custom code may open another screen before the tabs, inside which it can't be found yet.
    ...(showTabBarOnAllScreens && screensWithActiveCallBacks(takeOut(mainRoutes, [firstScreen])[0])),
    AppLockScreen: { screen: AppLock },
    Main: { screen: buildMain() },
    ...(showTabBarOnAllScreens ? {} : screensWithActiveCallBacks(mainRoutes)),
    ...screensWithActiveCallBacks(routesWithoutTabBar),
  }) as Routes;
  // `initialRouteName` comes after `common`, so that no shared option can change where the stack
  // starts.
  const options = { ...common, initialRouteName: firstScreen };
  const SignedIn = () => <NoAuthStackNavigator noAuthScreens={noAuthScreens} options={options} />;
  return { SignedIn, moreSections: moreMenu?.sections };
};
