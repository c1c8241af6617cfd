import type { MenuItem, ProfileTab } from '@/api/records';
import type { Id } from '@/lib/id';
import type { ScreenComponent } from './screens/screenOptions';

/** Of a route that has no parameters of its own. */
export type NoParams = Record<never, never>;

/**
 * Every route's name, with its parameters. Each feature adds its own in its `routes.ts`, where the types that this
 * file exports (`NoParams`, `ProfileParams`, `GroupTabParams`) need no import:
 *
 *     declare module '@/navigation/routeParams' {
 *       interface RouteParams {
 *         TopicsTagScreen: { tagsParam: string };
 *       }
 *     }
 */
export interface RouteParams {
  /** The stack of login and sign-up. */
  Auth: NoParams;
  /** The app itself, behind the login. */
  Main: NoParams;
  noAuth: NoParams;
  AccessPageScreen: { pageId?: Id };
  ContentUnavailableScreen: NoParams;
  MaintenanceModeScreen: NoParams;
  SettingsLinkHandlingScreen: NoParams;
  VersionControlScreen: NoParams;
  /** Stands for every name that went through `unlistedRoute`. */
  '(unlisted)': Record<string, any>;
}

export type RouteName = keyof RouteParams;

/**
 * A route that the compiler can't know: custom code or the site's menu brings it, or its name is built at run time.
 * It takes any parameters.
 */
export const unlistedRoute = (name: string) => name as '(unlisted)';

/** What any screen may get besides its own parameters, when the site's menu or a link opens it. */
export interface MenuParams {
  item?: MenuItem;
  item_id?: Id;
  routeName?: string;
  userId?: Id;
  /** The screen is the first one of a tab. */
  isMainNavigator?: boolean;
  isMoreNavigator?: boolean;
}

/** Of a member's profile and each of its tabs. Without `user` it is one's own. */
export interface ProfileParams {
  user?: { id?: Id };
  selectedTabId?: string;
  tab?: string;
  isOwnAccount?: boolean;
  fromDeepLinking?: boolean;
  /** Opened from the member's profile, whose name the back button then shows. */
  fromProfile?: boolean;
  /** The tab's own tabs. */
  filters?: ProfileTab[];
  screenTitle?: string;
  screenSubtitle?: string;
}

/** Of a tab of a group that has a screen of its own. */
export interface GroupTabParams {
  group?: object;
  groupId?: Id;
  screenTitle?: string;
  screenSubtitle?: string;
  isDeeplinkNavigation?: boolean;
}

export type ParamsOf<Name extends RouteName> = RouteParams[Name] & Omit<MenuParams, keyof RouteParams[Name]>;

/** The routes that can be opened by their name alone. */
export type PlainRouteName = { [Name in RouteName]: NoParams extends RouteParams[Name] ? Name : never }[RouteName];

/** What follows a route's name in a call. The parameters may be left out where the route needs none. */
export type ParamsArguments<Name extends RouteName, Rest extends unknown[] = []> = RouteName extends Name // A misspelt name: the compiler then reports the name, not a missing argument.
  ? [params?: object, ...Rest]
  : [Name] extends [PlainRouteName]
    ? [params?: ParamsOf<Name>, ...Rest]
    : [params: ParamsOf<Name>, ...Rest];

export type ParamsField<Name extends RouteName> = [Name] extends [PlainRouteName]
  ? { params?: ParamsOf<Name> }
  : { params: ParamsOf<Name> };

/** A feature's screens by the names of their routes. */
export type RouteRows = { [Name in RouteName]?: ScreenComponent };
