import type { MenuItem } from '@/api/records';
import { configureRouteMap, getExternalCodeSetup } from '@/hooks';
import { constructMoreMenuRouteName } from '@/ui/tabBar';
import { isWebPage, type MoreSection } from '../menuSettings';
import { buildMainMenuScreensMap } from '../routes';
import type { Routes } from '../screens/screenOptions';

type MenuRoute = Routes[string] & { routeName: string };

/** What an entry of the site's menu opens; nothing for kinds that this app doesn't know. */
export type FindMenuRoute = (item: MenuItem) => MenuRoute | undefined;

export const createMenuRouteFinder = (routes: Routes, user: object | undefined): FindMenuRoute => {
  const menuRoutes = new Map(
    Object.entries(configureRouteMap(getExternalCodeSetup(), 'Main')(buildMainMenuScreensMap()) as Routes),
  );
  const stackRoute = (routeName: string) => ({ ...routes[routeName]!, routeName });

  return (item) => {
    if (item.object === 'app_page') return stackRoute('BlockScreen');
    if (isWebPage(item)) return stackRoute('PageScreen');
    const route = menuRoutes.get(item.object ?? '') as MenuRoute | undefined;
    // An entry about oneself opens its screen with one's own record.
    return route && item.type === 'tq_logged_in' ? { ...route, params: { ...route.params, user } } : route;
  };
};

/** The sections of the More menu with the routes that their entries open. Entries of one kind share a route. */
export const buildMoreMenu = (items: MenuItem[], tabPosition: number, findRoute: FindMenuRoute) => {
  const routes: Routes = {};

  const findScreens = (entries: MenuItem[]): MoreSection['screens'] =>
    entries.flatMap((item) => {
      const route = findRoute(item);
      if (!route) return [];
      const routeName = constructMoreMenuRouteName(route.routeName, tabPosition);
      routes[routeName] = { ...route, params: { ...route.params, isMoreNavigator: true } };
      return [{ item, routeName }];
    });

  const sections: MoreSection[] = items
    .map((item) =>
      item.type === 'section' && Array.isArray(item.section)
        ? { label: item.label?.toUpperCase(), screens: findScreens(item.section) }
        : { screens: findScreens([item]) },
    )
    .filter(({ screens }) => screens.length > 0);
  return { sections, routes };
};
