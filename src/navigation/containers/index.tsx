import { DefaultTheme, NavigationContainer, type NavigationState } from '@react-navigation/native';
import type { StackCardStyleInterpolator } from '@react-navigation/stack';
import { useEffect, useMemo, useRef } from 'react';
import { onBackPress } from '@/platform/backButton';
import { isRtl } from '@/platform/layoutDirection';
import { isAndroid } from '@/platform/os';
import { useTheme } from '@/ui/theme';
import { getFeatures } from '../features';
import type { Routes } from '../screens/screenOptions';
import { useScreenProps } from '../screens/screenProps';
import type { Container } from '../service';
import { BottomTabsNavigator, type TabOptions } from '../tabs/BottomTabsNavigator';
import type { TabRoutes } from '../tabs/tabRoutes';
import { renderScreens, splitOptions, Stack, useFirst, type StackOptions } from './navigators';

export type { StackOptions };

/** What shows between the screens, and in headers that don't say otherwise. */
const useContainerTheme = () => {
  const { colors } = useTheme();
  return useMemo(
    () => ({
      ...DefaultTheme,
      colors: {
        ...DefaultTheme.colors,
        primary: colors.headerIconColor,
        background: colors.bodyBg,
        card: colors.headerBg,
        text: colors.headerColor,
        border: colors.borderColor,
      },
    }),
    [colors],
  );
};

interface RootProps {
  routes: Routes;
  options: StackOptions;
  /** Called with the container once it can navigate, and with nothing when it goes away. */
  onNavigatorCreated: (container: Container | null) => void;
  onReady?: () => void;
  onStateChange?: (state: NavigationState | undefined) => void;
}

/** One stack of what can take the place of the whole app: the login, the signed-in app and the gates before it. */
export const RootStackContainer = ({ routes, options, onNavigatorCreated, onReady, ...rest }: RootProps) => {
  const container = useRef<Container>(null);
  const created = useRef(onNavigatorCreated);
  useEffect(() => {
    const { current } = created;
    return () => current(null);
  }, []);
  useEffect(
    () =>
      // On the first screen the press passes on, and the phone leaves the app.
      onBackPress(() => {
        if (!container.current?.canGoBack()) return false;
        container.current.goBack();
        return true;
      }),
    [],
  );

  return (
    <NavigationContainer
      {...rest}
      ref={container as never}
      theme={useContainerTheme()}
      direction={isRtl() ? 'rtl' : 'ltr'}
      documentTitle={{ enabled: false }}
      // A screen is found by its name also inside the tabs, from any place above them.
      navigationInChildEnabled
      onReady={() => {
        created.current(container.current);
        onReady?.();
      }}
    >
      <Stack.Navigator {...splitOptions(options)}>{renderScreens(routes)}</Stack.Navigator>
    </NavigationContainer>
  );
};

/** On Android the login screens fade into each other, over one background. */
const crossFade: StackCardStyleInterpolator = ({ current }) => ({
  cardStyle: { opacity: current.progress, backgroundColor: 'transparent' },
});

export const AuthStackNavigator = (props: { authScreens: Routes; options: StackOptions }) => {
  const { authScreens, options } = useFirst(props);
  const fade = isAndroid && { cardStyleInterpolator: crossFade };
  return <Stack.Navigator {...splitOptions({ ...options, ...fade })}>{renderScreens(authScreens)}</Stack.Navigator>;
};

export const NoAuthStackNavigator = (props: { noAuthScreens: Routes; options: StackOptions }) => {
  const { noAuthScreens, options } = useFirst(props);
  const screenProps = useScreenProps();
  return <Stack.Navigator {...splitOptions(options)}>{renderScreens(noAuthScreens, screenProps)}</Stack.Navigator>;
};

export const MainTabsNavigator = (props: { mainRoutes: TabRoutes; options: TabOptions }) => {
  const { mainRoutes, options } = useFirst(props);
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Tabs">
        {(inputs) => <BottomTabsNavigator {...inputs} mainRoutes={mainRoutes} options={options} />}
      </Stack.Screen>
    </Stack.Navigator>
  );
};

/** The products that open a locked app. */
export const AppLockStackNavigator = (props: { options: StackOptions }) => {
  const { options } = useFirst(props);
  const { AppLockScreen, ProductSingleScreen } = getFeatures().screens;
  const routes = { AppLockScreen: { screen: AppLockScreen! }, ProductSingleScreen: { screen: ProductSingleScreen! } };
  return <Stack.Navigator {...splitOptions(options)}>{renderScreens(routes)}</Stack.Navigator>;
};
