/*
 * Turns menu entries into the record of tabs that a tab navigator takes. Each entry is copied with
 * its index and goes through `buildTab`, which returns a name and screen pair, or nothing when no
 * route is found. The pairs are gathered in menu order, and the name of the opening tab is picked
 * on the way. `filterMenuItems` is a separate step that narrows a menu down to what a guest can
 * use.
 */
import type { MenuItem } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { constructTabRouteName } from '@/ui/tabBar';
import { isWebPage, type MoreSection } from '../menuSettings';
import { MoreScreen } from '../more/MoreScreen';
import { guestLoginIngoreScreens } from '../routes';
import type { Routes } from '../screens/screenOptions';
import { withActiveCallBacks } from '../screens/withActiveCallBacks';
import { getDeeplinkBottomBarScreen, type BuildTabScreen, type TabRoutes } from '../tabs/tabRoutes';
import type { RootInputs } from './inputs';
import type { FindMenuRoute } from './menuRoutes';

/**
 * An entry without an `object` counts as '' here, which isn't in the list, so it stays.
 */
const isForGuests = ({ object = '' }: MenuItem) => !guestLoginIngoreScreens.includes(object);

/**
 * Goes one level deep: a section's own entries are filtered too, in a copy, so the given items
 * stay unchanged. A section whose entries all drop out stays, with an empty list.
 */
export const filterMenuItems = (items: MenuItem[]) =>
  items
    .filter(isForGuests)
    .map((item) => (Array.isArray(item.section) ? { ...item, section: item.section.filter(isForGuests) } : item));

/** The first tab shows the site's logo in place of a title. */
const titleIcon = ({ config }: RootInputs, position: number) => {
  // `position` counts menu entries, not built tabs: when entry 0 finds no route, the tab of entry
  // 1 still gets no logo.
  if (position > 0 || !config.home_screen_logo) return {};
  return { titleIcon: getExternalCodeSetup().appPagesHooksApi.homePageTitleIcon ?? config.home_screen_logo };
};

interface Sources {
  routes: Routes;
  findRoute: FindMenuRoute;
  /** What can be opened inside a tab. */
  getMoreScreens: () => Routes;
  moreSections?: MoreSection[];
}

/** The tabs by their route names, and which of them opens first. */
export const buildTabs = (inputs: RootInputs, items: MenuItem[], sources: Sources) => {
  const { routes, findRoute, getMoreScreens, moreSections } = sources;
  // `params` is spread last, so a route's own parameters win over the common ones, `name`
  // included.
  const constractScreenForStackNavigator: BuildTabScreen = (item, component, params, moreScreens, name) => ({
    component,
    initialRouteParams: {
      item,
      name,
      isMainNavigator: true,
      isShowingTabBarOnAllScreens: inputs.showTabBarOnAllScreens,
      ...params,
    },
    moreScreens,
  });

  const buildTab = (item: MenuItem, position: number): [string, TabRoutes[string]] | undefined => {
    // Comes before the lookup by route, so a web page never reaches `findRoute`. App pages are
    // exempt and go on below.
    if (item.object !== 'app_page' && isWebPage(item)) {
      return getDeeplinkBottomBarScreen(routes, item, position, constractScreenForStackNavigator, getMoreScreens);
    }
    if (item.object === 'more') {
      const component = withActiveCallBacks(MoreScreen);
      const name = 'MoreScreen';
      const moreItem = { ...item, data: { ...item.data, sections: moreSections } };
      return [name, { screen: constractScreenForStackNavigator(moreItem, component, {}, getMoreScreens(), name) }];
    }
    const route = findRoute(item);
    if (!route) return undefined;
    const component = withActiveCallBacks(route.screen);
    const params = { ...titleIcon(inputs, position), ...route.params };
    const { routeName } = route;
    return [
      constructTabRouteName(routeName, position),
      { screen: constractScreenForStackNavigator(item, component, params, getMoreScreens(), routeName) },
    ];
  };

  const { initialItem } = inputs.menuSettings;
  const tabRoutes: TabRoutes = {};
  let initialRouteName: string | undefined;
  items.forEach((item, index) => {
    const tab = buildTab({ ...item, data: { ...item.data, index } }, index);
    if (!tab) return;
    tabRoutes[tab[0]] = tab[1];
    // With two entries of the same id the later one wins. An initial entry that got no tab leaves
    // this unset, and the first tab built opens instead.
    if (initialItem && initialItem.id === item.id) initialRouteName = tab[0];
  });
  return { tabRoutes, initialRouteName: initialRouteName ?? Object.keys(tabRoutes)[0] };
};
