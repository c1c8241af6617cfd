/** Moves between the app's screens from inside its page. Each function is sent there as text, so it stands alone. */

interface State {
  routeNames?: string[];
  routes: { state?: State }[];
}
interface Navigator {
  getRootState: () => State;
  getCurrentRoute: () => { name: string } | undefined;
  navigate: (name: string, params?: object) => void;
  resetRoot: (state: State) => void;
}
interface Fiber {
  memoizedProps?: { value?: Partial<Navigator>; screenOptions?: { animation?: string } };
  child?: Fiber;
  sibling?: Fiber;
  stateNode?: { current: Fiber };
}

declare global {
  var toured: { navigator: Navigator; home: State; fibers: () => Fiber[] };
}

/**
 * The app has no door for tests: its navigator is taken from React's tree. What it shows now is the tour's home.
 * Gives the routes of the root stack and of the stack that is open in it.
 */
export function findNavigator() {
  const root = document.getElementById('root')!;
  const [, container] = Object.entries(root).find(([key]) => key.startsWith('__reactContainer')) as [string, Fiber];
  const fibers = () => {
    const all = [container.stateNode!.current];
    for (const { child, sibling } of all) all.push(...[child, sibling].filter((fiber) => !!fiber));
    return all;
  };
  const values = fibers().map(({ memoizedProps }) => memoizedProps?.value);
  const navigator = values.find((value) => value?.getRootState) as Navigator;
  const home = navigator.getRootState();
  globalThis.toured = { navigator, home, fibers };
  return [home, home.routes.at(-1)?.state].flatMap((state) => state?.routeNames ?? []);
}

export function openRoute([name, params]: readonly [string, object | undefined]) {
  // Sliding in and out would take most of the tour's time.
  for (const { memoizedProps } of toured.fibers())
    if (memoizedProps?.screenOptions?.animation) memoizedProps.screenOptions.animation = 'none';
  toured.navigator.navigate(name, params);
}

export const routeOnTop = () => toured.navigator.getCurrentRoute()?.name;

export const goHome = () => toured.navigator.resetRoot(toured.home);
