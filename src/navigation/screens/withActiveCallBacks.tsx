import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useIsFocused } from '@react-navigation/native';
import { memo, useLayoutEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { isIos } from '@/platform/os';
import { baseRouteName, getBottomTabBarMaxHeight } from '@/ui/tabBar';
import type { Routes, ScreenComponent, ScreenInputs } from './screenOptions';

/** Receives the screen's instance, where the screen has one. */
type VisitCallback = (screen: unknown) => unknown;

/** Calls one function whenever the screen comes into view and another whenever it goes out of it. */
const createVisits = (isShown: () => boolean, onVisit?: VisitCallback, onLeave?: VisitCallback) => {
  const screen: { current: unknown } = { current: null };
  let last: 'visit' | 'leave' | undefined;

  const visit = () => {
    if (!onVisit) return;
    last = 'visit';
    onVisit(screen.current);
  };
  const leave = () => {
    if (!onLeave) return;
    last = 'leave';
    onLeave(screen.current);
  };

  let wasFocused = isShown();
  return {
    screen,
    followFocus: (isFocused: boolean) => {
      if (isFocused !== wasFocused) (isFocused ? visit : leave)();
      wasFocused = isFocused;
    },
    onStartCallback: (callback: VisitCallback, isLate = false) => {
      onVisit = callback;
      if (last !== 'visit' && !isLate && isShown()) visit();
    },
    onStopCallback: (callback: VisitCallback) => {
      onLeave = callback;
      if (last === 'visit' && !isShown()) leave();
    },
  };
};

const hasTabBar = (routeName: string) =>
  !getExternalCodeSetup().navigationApi.screensWithoutTabBar.includes(baseRouteName(routeName));

// React's own fields of a component; everything else beside it belongs to the screen.
const ofReact = ['$$typeof', 'type', 'compare', 'render', 'displayName', 'defaultProps', 'propTypes', 'contextType'];
const ofReactClasses = ['getDerivedStateFromProps', 'getDerivedStateFromError'];

export const staticsOf = (Screen: ScreenComponent) =>
  Object.fromEntries(Object.entries(Screen).filter(([name]) => ![...ofReact, ...ofReactClasses].includes(name)));

/**
 * A screen that learns through `navigation.onStartCallback`, `onStopCallback` and `isActive` when it is seen. On iOS,
 * where the tab bar floats over the content, it can be kept clear of the bar.
 */
export const withActiveCallBacks = (
  Screen: ScreenComponent,
  onVisit?: VisitCallback,
  onLeave?: VisitCallback,
  avoidsTabBar = false,
): ScreenComponent => {
  const Content = memo(
    Screen,
    (before, after) => before.navigation === after.navigation && before.route.params === after.route.params,
  ) as ScreenComponent;

  const ActiveScreen = ({ navigation, route, ...inputs }: ScreenInputs) => {
    const isFocused = useIsFocused();
    const [visits] = useState(() => createVisits(navigation.isFocused, onVisit, onLeave));
    // Before the screen's own effects, which may set its callbacks anew.
    useLayoutEffect(() => visits.followFocus(isFocused), [visits, isFocused]);

    const [isAboveTabBar] = useState(() => avoidsTabBar && hasTabBar(route.name));
    const { screen, onStartCallback, onStopCallback } = visits;
    const active = useMemo(
      () => Object.assign({}, navigation, { onStartCallback, onStopCallback, isActive: isFocused }),
      [navigation, onStartCallback, onStopCallback, isFocused],
    );

    const content = <Content {...inputs} ref={screen} route={route} navigation={active} />;
    if (!isAboveTabBar) return <View style={styles.screen}>{content}</View>;
    return (
      <View style={[styles.screen, isIos && { paddingBottom: getBottomTabBarMaxHeight() }]}>
        {/* Nothing in the screen has to keep clear of the bar itself. */}
        <BottomTabBarHeightContext value={0}>{content}</BottomTabBarHeightContext>
      </View>
    );
  };
  return Object.assign(ActiveScreen, staticsOf(Screen), {
    displayName: `withActiveCallBacks(${Screen.displayName || Screen.name || 'Component'})`,
  });
};

/** All screens of a route map, each with the header that it declares. */
export const screensWithActiveCallBacks = (routes: Routes, avoidTabBar = false): Routes =>
  Object.fromEntries(
    Object.entries(routes).map(([name, route]) => [
      name,
      {
        ...route,
        screen: withActiveCallBacks(route.screen, undefined, undefined, avoidTabBar),
        options: route.screen.options,
      },
    ]),
  );

const styles = StyleSheet.create({ screen: { flex: 1 } });
