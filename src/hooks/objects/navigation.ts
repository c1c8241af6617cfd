import type { ComponentType } from 'react';
import {
  component,
  filter,
  hookObject,
  keyed,
  optional,
  registry,
  removable,
  renderer,
  switchedOn,
  value,
  via,
} from '../hookObject';

/** "All": reachable from every tab. "Main": opened by menu items. "Auth": shown to those who aren't logged in. */
export type NavigatorKind = 'All' | 'Main' | 'Auth';

export interface CustomRoute {
  id: string;
  routeName: string;
  component: ComponentType<any>;
  parentNavigator: NavigatorKind;
}

/** A navigator's routes by their keys: each has its `screen`, beside options of the navigator. */
export type RouteMap = Record<string, Record<string, any>>;

/** The state and inputs of the root navigator. */
type Root = Record<string, any>;

export class NavigationApi extends hookObject({
  newNavigationRoutes: via(
    'addNavigationRoute',
    registry(
      [] as readonly CustomRoute[],
      (routes, id: string, routeName: string, screen: ComponentType<any>, parentNavigator: NavigatorKind) => [
        ...routes,
        { id, routeName, component: screen, parentNavigator },
      ],
    ),
  ),
  screenReplacements: via('replaceScreenComponent', keyed<ComponentType<any>>()),
  customIcons: via(
    'addCustomIcons',
    registry({} as Record<string, any>, (icons, added: Record<string, any>) => ({ ...icons, ...added })),
  ),

  socialLoginEnabled: via('enableSocialLogin', switchedOn()),
  initialAfterAuthRoute: value<(inputs: Root) => string | null | undefined>(() => undefined),
  filterInitialAfterAuthRoute: value((_inputs: Root, route: string) => route),
  filterAfterAuthRoutes: filter<RouteMap>(),

  filterBottomTabsRoutes: filter<RouteMap, [moreItem: any, buildStackRoutes: any, isTabBarOnAllScreens: boolean]>(),
  filterBottomTabsSettings: filter<Record<string, any>, [colors: any]>(),
  bottomTabBar: component<'state descriptors navigation insets'>(),
  bottomTabBarIcon: filter<any, [tab: any]>(),
  bottomTabBarLabel: filter<any, [tab: { props: any; textStyle: any }]>(),
  isBlurViewInIOSTabBar: via('enableBlurViewInIOSTabBar', switchedOn()),
  screensWithoutTabBar: value<readonly string[]>([]),
  iosBottomTabsIconRenderer: via('setIosBottomTabsIcon', renderer()),

  navigatorCreatedCallbacks: via('addNavigatorCreatedCallback', removable<(container: any) => void>()),
  composeHocs: via('addComposeHocs', filter<any[]>()),
  composeHooks: via('AddComposeHooks', filter()),
  mapStateToProps: value<(state: any) => Record<string, unknown>>(() => ({})),
  shouldComponentUpdate: value<(inputs: Root, nextInputs: Root, state: Root, nextState: Root) => unknown>(
    () => undefined,
  ),
  animatedSwitchNavigator: value((routes: any, options: any, _routeInputs: any): any => ({ routes, options })),
  defaultStackNavigatorConfig: value<Record<string, any>>({}),
  filterMultisiteDrawerSettings: value((_first: any, settings: any): any => settings),
}) {
  /** Kept for custom code that still calls it: it changes nothing. */
  setShowIosBottomTabsLabels = (_isShown?: unknown) => {};
}

type Navigate = (...target: any[]) => unknown;

/** Filters that receive false, and by returning anything else say that they have handled the link. */
export class DeeplinksApi extends hookObject({
  deeplinksWithoutEmbeddedReturnValueFilter: filter<any, [link: any, navigation: any]>(),
  deeplinksReturnValueFilter: filter<any, [link: any, navigation: any]>(),
  externalLinkNavigate: optional<(path: string, query: Record<string, string>, navigate: Navigate) => unknown>(),
}) {}

const computed = <Name extends string>(name: Name) => value((sizes: Record<Name, number>) => sizes[name]);

export class MoreScreenHooksApi extends hookObject({
  tabsList: filter<
    any[],
    [dispatch: any, navigation: any, toUserBasedOnSettings: any, attemptDeepLink: any, auth: any]
  >(),
  MoreScreenProfileItem: component<
    | 'user colors global styles hideHandle showProfile navigation profileAvatarType enableProfileGravatar'
    | 'defaultProfileAvatarType defaultCustomProfileAvatarImage settings navigateToUserProfile'
  >(),

  navigationHandler: optional<(navigation: any, routeName: string, item: any, ...helpers: any[]) => unknown>(),
  replaceMenuItemRoutes: value<readonly { originalRoute: string; replaceWith: string }[]>([]),
  useOriginalRouteNames: via('enableUseOriginalRouteNames', switchedOn()),

  containerPaddingTop: computed('containerPaddingTop'),
  searchContainerPaddingTop: computed('searchContainerPaddingTop'),
  contentInsetTop: computed('contentInsetTop'),
  contentOffsetY: computed('contentOffsetY'),
}) {}
