/** How the app's own tables take in what custom code has registered. Each function returns a new table. */
import type {
  AnyEpic,
  AnyReducer,
  CssApi,
  CustomRoute,
  NavigationApi,
  NavigatorKind,
  RouteMap,
  StoreApi,
} from './objects';

type Navigation = { navigationApi: NavigationApi };

/** The routes of one navigator, with those of custom code and its replacements of screens. */
export const configureRouteMap =
  ({ navigationApi }: Navigation, navigator: NavigatorKind) =>
  (builtIn: RouteMap): RouteMap => {
    const routes = { ...builtIn };
    for (const { id, routeName, component, parentNavigator } of navigationApi.newNavigationRoutes) {
      // A route that takes a built-in one's name also takes over its options.
      if (parentNavigator === navigator) routes[id] = { ...routes[routeName], routeName, screen: component };
    }
    const replacements = navigationApi.screenReplacements;
    return Object.fromEntries(
      Object.entries(routes).map(([key, route]) => [key, { ...route, screen: replacements[key] ?? route.screen }]),
    );
  };

/** For custom code: the route that it registered under a name in a navigator, or else the fallback. */
export const getScreenComponent =
  ({ navigationApi }: Navigation) =>
  <Fallback>(routeName: string, navigator: NavigatorKind, fallback: Fallback): CustomRoute | Fallback =>
    navigationApi.newNavigationRoutes.find(
      (route) => route.routeName === routeName && route.parentNavigator === navigator,
    ) ?? fallback;

type Table<Value> = Readonly<Record<string, Value>>;

/** Wrappers apply to built-in entries only; an addition under the same key goes before both. */
const extend = <BuiltIn extends Table<any>>(
  builtIn: BuiltIn,
  wrappers: Table<(entry: any) => unknown>,
  additions: Table<unknown>,
): BuiltIn => {
  const wrapped = Object.entries(wrappers)
    .filter(([key]) => builtIn[key])
    .map(([key, wrap]) => [key, wrap(builtIn[key])]);
  return { ...builtIn, ...Object.fromEntries(wrapped), ...additions };
};

export const configureReducers = <Reducers extends Table<AnyReducer>>(
  reducers: Reducers,
  { storeApi }: { storeApi: StoreApi },
) => extend(reducers, storeApi.reducerWrappers, storeApi.newReducers);

export const configureEpics = <Epics extends Table<AnyEpic>>(epics: Epics, { storeApi }: { storeApi: StoreApi }) =>
  extend(epics, storeApi.epicWrappers, storeApi.newEpics);

/** The icons of menu entries by the kind of what they open. */
export const configureIconsMap = <Icon>(icons: Table<Icon>, { navigationApi }: Navigation): Record<string, Icon> => ({
  ...icons,
  ...navigationApi.customIcons,
});

/** The named styles of the theme, made with the site's colours. */
export const configureGlobalStyle =
  ({ cssApi }: { cssApi: CssApi }) =>
  (builtIn: Table<any>, colors: Record<string, any>): Record<string, any> => {
    const styles = { ...builtIn };
    for (const [name, { style, replace }] of Object.entries(cssApi.newGlobalStyles)) {
      const added = typeof style === 'function' ? style(colors) : style;
      styles[name] = styles[name] && !replace ? [styles[name], added] : added;
    }
    return styles;
  };

type Translations = { [key: string]: string | Translations };

/** For custom code: one table out of several; where two have a text for the same key, the later one's is taken. */
export const mergeTranslations = (...tables: Translations[]): Translations => {
  const merged: Translations = {};
  for (const [key, entry] of tables.flatMap((table) => Object.entries(table))) {
    const earlier = merged[key];
    merged[key] = isTable(entry) ? mergeTranslations(isTable(earlier) ? earlier : {}, entry) : entry;
  }
  return merged;
};

const isTable = (entry: unknown): entry is Translations => typeof entry === 'object' && entry !== null;
