import {
  CommonActions,
  type NavigationAction,
  type NavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native';
import { filter, ignoreElements, map, tap } from 'rxjs/operators';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { Epic } from '@/store/effects';

export type Container = NavigationContainerRef<ParamListBase>;

/** A screen to open. One that is open already under the same name and key is returned to. */
export interface RouteRecord {
  name: string;
  params?: object;
  key?: string;
  merge?: boolean;
}

// The navigators know no keys: a route's own key travels among its parameters, where `getRouteId` finds it.
const ROUTE_KEY = 'routeKey';

export const getRouteId = ({ params }: { params?: object }): string | undefined =>
  (params as { [ROUTE_KEY]?: string } | undefined)?.[ROUTE_KEY];

/** The command by which all code opens screens, dispatched on a screen's `navigation` or on the service. */
export const navigateCommand = ({ name, key, params, merge }: RouteRecord) =>
  CommonActions.navigate(name, key ? { ...params, [ROUTE_KEY]: key } : params, { merge, pop: true });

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

/** Opens screens for code that runs outside of them, as effect handlers do. */
export class NavigationService {
  /** Tells the service from a screen's `navigation`, where either is accepted. */
  readonly itsService = true;
  private navigator?: Container;
  private pending?: RouteRecord;

  setNavigator = (navigator?: Container | null) => {
    const { pending } = this;
    this.navigator = navigator ?? undefined;
    this.pending = undefined;
    if (pending) this.navigate(pending);
  };

  getNavigator = () => this.navigator;

  getCurrentRoute = () => getCurrentRoute(this.navigator?.getCurrentRoute());

  /** Leaves one screen open, without a way back. */
  resetToRoute = (name: string) => this.navigator?.reset({ index: 0, routes: [{ name }] });

  switchNavigator = (name: string) => this.dispatch(navigateCommand({ name }));

  navigate = (target: ServiceRoute | string, targetParams?: object) => {
    const route = typeof target === 'string' ? { name: target, params: targetParams } : target;
    const { waitForNavigator, ...command } = route as ServiceRoute;
    if (this.navigator) this.dispatch(navigateCommand(command));
    else if (waitForNavigator) this.pending = { name: command.name, params: command.params };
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

export const navigateToRoute = (route: string) => makeAction(ActionTypes.NAVIGATE_TO_ROUTE, { route });

const openRoute: Epic = (action$, _store, { navigationService }) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.NAVIGATE_TO_ROUTE),
    tap(({ route }) => navigationService.dispatch(navigateCommand({ name: route }))),
    map(() => makeAction('NAVIGATION_SUCCESS')),
  );

/** Kept for custom code that wraps it: it does nothing. */
const closeKeyBoard: Epic = (action$) =>
  action$.pipe(
    filter(({ type }) => type === 'Navigation/NAVIGATE'),
    ignoreElements(),
  );

export const serviceEpics = { navigateToRoute: openRoute, closeKeyBoard };
