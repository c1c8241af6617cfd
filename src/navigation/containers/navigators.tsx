import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { useLayoutEffect, useState, type ReactElement } from 'react';
import '@/platform/coveredScreens';
import { isIos, select } from '@/platform/os';
import { leadReaderToTitle } from '@/platform/screenReader';
import { getFeatures } from '../features';
import { getScreenId } from '../screens/perRecord';
import { screenOptions, type Routes, type ScreenInputs } from '../screens/screenOptions';
import type { ScreenProps } from '../screens/screenProps';
import { getRouteId } from '../service';

export const Stack = createStackNavigator();

/** A navigator keeps what it was first given: another menu or login makes a new tree. */
export const useFirst = <Value,>(value: Value): Value => useState(() => value)[0];

/** The first route, and what all screens of the stack share. */
export interface StackOptions extends StackNavigationOptions {
  initialRouteName?: string;
  headerLayoutPreset?: 'center';
}

// The library goes by the system it runs on, and in the browser that isn't the phone that it imitates.
const movement: StackNavigationOptions = {
  animation: select({ ios: 'slide_from_right', android: 'fade_from_right' }),
  headerMode: select({ ios: 'float', android: 'screen' }),
  gestureEnabled: isIos,
  cardOverlayEnabled: !isIos,
  // Else screens in the browser grow with their content, and a list draws all of its rows.
  cardStyle: { flex: 1 },
};

export const splitOptions = ({ initialRouteName, headerLayoutPreset, ...options }: StackOptions) => ({
  initialRouteName,
  screenOptions: { ...movement, headerTitleAlign: headerLayoutPreset, ...options },
});

interface LayoutProps {
  children: ReactElement;
  route: { key: string };
  navigation: { getState: () => { routes: { key: string }[] } };
}

/** A screen reader begins at the title of a screen that opens over another one, and goes back to what opened it. */
function LedReader({ children, route, navigation }: LayoutProps) {
  const [isFirst] = useState(() => navigation.getState().routes[0]?.key === route.key);
  // Before the phone hides what lies below, where the reader is.
  useLayoutEffect(() => (isFirst ? undefined : leadReaderToTitle()), [isFirst]);
  return children;
}

/** The screens of a route map. Given the screen props, each gets the header that it declares. */
export const renderScreens = (routes: Routes, screenProps?: ScreenProps) =>
  Object.entries(routes).map(([name, { screen, options, params }]) => (
    <Stack.Screen
      key={name}
      name={name}
      component={screen}
      // A customer's own screen steps to its next record in place.
      getId={screen.getId ?? (name in getFeatures().screens ? getScreenId : getRouteId)}
      initialParams={params ?? screen.initialRouteParams}
      layout={(inputs) => <LedReader {...inputs} />}
      options={screenProps && ((inputs) => screenOptions(options, inputs as unknown as ScreenInputs, screenProps))}
    />
  ));
