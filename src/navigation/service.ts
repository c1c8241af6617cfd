import {
  CommonActions,
  type NavigationAction,
  type NavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native';
import { filter, ignoreElements, map, tap } from 'rxjs/operators';
import { makeListeners } from '@/lib/listeners';
import { isKeyboardShown } from '@/platform/keyboard';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import type { ParamsArguments, ParamsField, PlainRouteName, RouteName } from './routeParams';

export type Container = NavigationContainerRef<ParamListBase>;

/** A screen to open. One that is open already under the same name and key is returned to. */
export type RouteRecord = {
  [Name in RouteName]: { name: Name; key?: string; merge?: boolean } & ParamsField<Name>;
}[RouteName];

/** For functions that have checked name and parameters in their own signature. */
export const toRouteRecord = (name: RouteName, params?: object, key?: string) => ({ name, params, key }) as RouteRecord;

// The navigators know no keys: a route's own key travels among its parameters, where `getRouteId` finds it.
const ROUTE_KEY = 'routeKey';

export const getRouteId = ({ params }: { params?: object }): string | undefined =>
  (params as { [ROUTE_KEY]?: string } | undefined)?.[ROUTE_KEY];

const withKey = (params: object | undefined, key?: string) => (key ? { ...params, [ROUTE_KEY]: key } : params);

/** A route for a stack that is put together by hand. */
export const routeOf = <Name extends RouteName>(
  name: Name,
  ...[params, key]: ParamsArguments<Name, [key?: string]>
) => ({
  name,
  params: withKey(params, key),
});

/** Replaces a stack's screens; the last one shows. Those that are open already stay as they are. */
export const resetCommand = (routes: readonly { name: string; params?: object }[]) =>
  CommonActions.reset({ index: routes.length - 1, routes: [...routes] });

/** The command by which all code opens screens, dispatched on a screen's `navigation` or on the service. */
export const navigateCommand = ({ name, key, params, merge }: RouteRecord, pop = true) =>
  CommonActions.navigate(name, withKey(params, key), { merge, pop });

interface NestedState {
  index?: number;
  routes?: readonly object[];
}

/** The deepest focused route below a navigation state or a route. */
export const getCurrentRoute = <Route extends object>(state: Route | undefined): Route | undefined => {
  const { routes, index = 0 } = (state ?? {}) as NestedState;
  const child = routes?.[index] as Route | undefined;
  return child ? getCurrentRoute(child) : state;
};

type ServiceRoute = RouteRecord & {
  /** Before the first screen is there, keep this one for then. */
  waitForNavigator?: boolean;
};

interface Navigate {
  <Name extends RouteName>(name: Name, ...params: ParamsArguments<Name>): void;
  (route: ServiceRoute): void;
}

/** Opens screens for code that runs outside of them, as effect handlers do. */
export class NavigationService {
  /** Tells the service from a screen's `navigation`, where either is accepted. */
  readonly itsService = true;
  private navigator?: Container;
  private pending?: RouteRecord;
  /** Of the screen that the present container began with. */
  private firstKey?: string;
  private changes = makeListeners();

  setNavigator = (navigator?: Container | null) => {
    const { pending } = this;
    this.navigator = navigator ?? undefined;
    this.pending = undefined;
    this.firstKey = this.keyOfScreen();
    if (pending) this.navigate(pending);
    navigator?.addListener?.('state', () => this.changes.tell());
    this.changes.tell();
  };

  getNavigator = () => this.navigator;

  /** Calls whenever other screens are open. Returns what ends it. */
  onScreensChange = this.changes.add;

  /** What takes up the whole app: "noAuth" are its own screens, others are the login and the gates before them. */
  getRootName = () => {
    const root = this.navigator?.getRootState();
    return root?.routes[root.index]?.name;
  };

  getCurrentRoute = () => getCurrentRoute(this.navigator?.getCurrentRoute());

  private keyOfScreen = () => (this.getCurrentRoute() as { key?: string } | undefined)?.key;

  /**
   * To be called when something is asked that opens a screen. What it gives tells later whether somebody is still where
   * they were: on the same screen, and not writing since. Where all screens were made meanwhile, that is the first one.
   */
  rememberPlace = () => {
    const { navigator } = this;
    const key = this.keyOfScreen();
    const wasWriting = isKeyboardShown();
    return () => {
      const expected = this.navigator === navigator ? key : this.firstKey;
      return expected === this.keyOfScreen() && (wasWriting || !isKeyboardShown());
    };
  };

  /** Leaves one screen open, without a way back. */
  resetToRoute = (name: PlainRouteName) => this.navigator?.reset({ index: 0, routes: [{ name }] });

  switchNavigator = (name: PlainRouteName) => this.dispatch(navigateCommand(toRouteRecord(name)));

  navigate: Navigate = (target: ServiceRoute | RouteName, params?: object) => {
    const route: ServiceRoute = typeof target === 'string' ? toRouteRecord(target, params) : target;
    // Links and notifications are such records. To return to an open screen would close what is being written over it.
    if (this.navigator) this.dispatch(navigateCommand(route, !route.waitForNavigator));
    else if (route.waitForNavigator) this.pending = toRouteRecord(route.name, route.params);
  };

  dispatch = (command: NavigationAction) => this.navigator?.dispatch(command);

  isFocused = () => this.navigator?.isFocused() ?? true;
}

let service: NavigationService | undefined;

export const getNavigationService = () => (service ??= new NavigationService());

declare module '@/store/state' {
  interface IoOptions {
    navigationService: NavigationService;
  }
}

export const navigateToRoute = (route: PlainRouteName) => makeAction(ActionTypes.NAVIGATE_TO_ROUTE, { route });

const openRoute: Epic = (action$, _store, { navigationService }) =>
  action$.pipe(
    ofType(ActionTypes.NAVIGATE_TO_ROUTE),
    tap(({ route }) => navigationService.dispatch(navigateCommand(toRouteRecord(route)))),
    map(() => makeAction('NAVIGATION_SUCCESS')),
  );

/** Kept for custom code that wraps it: it does nothing. */
const closeKeyBoard: Epic = (action$) =>
  action$.pipe(
    filter(({ type }) => type === 'Navigation/NAVIGATE'),
    ignoreElements(),
  );

export const serviceEpics = { navigateToRoute: openRoute, closeKeyBoard };

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof navigateToRoute> {}
}
