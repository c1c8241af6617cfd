import type { ComponentType } from 'react';
import { filter, hookObject, keyed, optional, registry, removable, switchedOn, value, via } from '../hookObject';

/** "All": reachable from every tab. "Main": opened by menu items. "Auth": the screens of a logged-out member. */
export type NavigatorKind = 'All' | 'Main' | 'Auth';

export interface CustomRoute {
  id: string;
  routeName: string;
  component: ComponentType<any>;
  parentNavigator: NavigatorKind;
}

/** A navigator's routes by name; a record has `screen` beside its options. */
export type RouteMap = Record<string, any>;

export class NavigationApi extends hookObject({
  newNavigationRoutes: via(
    'addNavigationRoute',
    registry(
      [] as readonly CustomRoute[],
      (routes, id: string, routeName: string, component: ComponentType<any>, parentNavigator: NavigatorKind) => [
        ...routes,
        { id, routeName, component, parentNavigator },
      ],
    ),
  ),
  screenReplacements: via('replaceScreenComponent', keyed<ComponentType<any>>()),
  customIcons: via(
    'addCustomIcons',
    registry({} as Record<string, any>, (icons, added: Record<string, any>) => ({ ...icons, ...added })),
  ),
  socialLoginEnabled: via('enableSocialLogin', switchedOn()),
  filterInitialAfterAuthRoute: value((_navigator: any, route: string) => route),
  initialAfterAuthRoute: value<(navigator: any) => string | undefined>(() => undefined),
  filterAfterAuthRoutes: filter<RouteMap>(),
  filterBottomTabsRoutes: filter<RouteMap>(),
  filterBottomTabsSettings: filter<Record<string, any>>(),
  bottomTabBar: optional<ComponentType<any>>(),
  bottomTabBarIcon: filter(),
  bottomTabBarLabel: filter(),
  isBlurViewInIOSTabBar: via('enableBlurViewInIOSTabBar', switchedOn()),
  screensWithoutTabBar: value<readonly string[]>([]),
  navigatorCreatedCallbacks: via('addNavigatorCreatedCallback', removable<(navigator: any) => void>()),
  composeHocs: via('addComposeHocs', filter<any[]>()),
  mapStateToProps: value<(state: any) => Record<string, unknown>>(() => ({})),
  shouldComponentUpdate: value<(props: any, nextProps: any, state: any, nextState: any) => unknown>(() => undefined),
  animatedSwitchNavigator: value((routes: any, options: any, _routeInputs?: any): any => ({ routes, options })),
  filterMultisiteDrawerSettings: value((_first: any, settings: any): any => settings),
  composeHooks: via('AddComposeHooks', filter()),
  iosBottomTabsIconRenderer: via('setIosBottomTabsIcon', optional<(...input: any[]) => unknown>()),
  defaultStackNavigatorConfig: value<Record<string, unknown>>({}),
}) {
  /** Kept for customers whose code still calls it: it changes nothing. */
  setShowIosBottomTabsLabels = (_isShown?: unknown) => {};
}
