import type { MenuItem } from '@/api/records';
import { constructTabRouteName } from '@/ui/tabBar';
import type { Routes, ScreenComponent } from '../screens/screenOptions';
import { withActiveCallBacks } from '../screens/withActiveCallBacks';

export interface TabScreen {
  component: ScreenComponent;
  initialRouteParams: { item?: MenuItem; name?: string; isMainNavigator?: true; [param: string]: unknown };
  /** What can be opened inside the tab, with its bar in view. */
  moreScreens: Routes;
}

/** The tabs by the names of their routes, in their order. */
export type TabRoutes = Record<string, { screen: TabScreen; navigationOptions?: object }>;

export type BuildTabScreen = (
  item: MenuItem,
  component: ScreenComponent,
  params: object,
  moreScreens: Routes,
  name: string,
) => TabScreen;

const webPage = { name: 'PageScreen', params: {} };

/** What a tab shows that leads to a page of the site: the page itself, or the app's own screen of its content. */
const findLinked = ({ deeplink_data }: MenuItem, position: number): { name: string; params: object } => {
  const { action, item_id, _embedded } = deeplink_data ?? {};
  const [course] = _embedded?.course ?? [];
  const [forum] = _embedded?.forum ?? [];
  switch (action) {
    case 'open_sfwd-courses': {
      const name = 'CoursesSingleScreen';
      const courseRouteName = constructTabRouteName(name, position);
      return course ? { name, params: { id: course.id, course, courseRouteName } } : webPage;
    }
    case 'open_groups_forum':
    case 'open_forum':
      return forum ? { name: 'ForumsSingleScreen', params: { forum } } : webPage;
    case 'open_iap_product':
      return { name: 'ProductSingleScreen', params: { productId: item_id } };
    default:
      return webPage;
  }
};

/** The route of a tab that leads to a page of the site. */
export const getDeeplinkBottomBarScreen = (
  routes: Routes,
  item: MenuItem,
  position: number,
  buildScreen: BuildTabScreen,
  getMoreScreens: () => Routes,
  navigationOptions?: object,
): [routeName: string, TabRoutes[string]] => {
  const { name, params } = findLinked(item, position);
  const avoidsTabBar = name !== webPage.name;
  const component = withActiveCallBacks(routes[name]!.screen, undefined, undefined, avoidsTabBar);
  const screen = buildScreen(item, component, { ...params }, getMoreScreens(), name);
  return [constructTabRouteName(name, position), { screen, navigationOptions }];
};
