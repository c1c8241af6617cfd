import {
  BottomTabBar,
  BottomTabBarHeightContext,
  createBottomTabNavigator,
  type BottomTabBarProps,
  type BottomTabNavigationOptions,
} from '@react-navigation/bottom-tabs';
import { useContext, useLayoutEffect, useState } from 'react';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isIos } from '@/platform/os';
import { BlurLayer } from '@/ui/overlays/BlurLayer';
import { TabBarHeightManager, TQAppTabs } from '@/ui/tabBar';
import { renderScreens, splitOptions, Stack, useFirst, type StackOptions } from '../containers/navigators';
import { useScreenProps } from '../screens/screenProps';
import { getRouteId } from '../service';
import { tabButtonOptions } from './TabButton';
import type { TabRoutes, TabScreen } from './tabRoutes';

const Tabs = createBottomTabNavigator();

/** What the tab bar looks like, beside what the tabs' own stacks share. */
export interface TabOptions extends StackOptions {
  tabBarOptions: BottomTabNavigationOptions;
  tabBarPosition?: 'bottom';
  swipeEnabled?: boolean;
}

const heights = new TabBarHeightManager();

/** Screens keep clear of the bar, so its height is noted before the first one of them is drawn. */
const useNoteTabBarHeight = () => {
  const height = useContext(BottomTabBarHeightContext) ?? 0;
  useState(() => heights.setHeight(height));
  useLayoutEffect(() => heights.setHeight(height), [height]);
};

/** Whether the present screen does without the bar. */
const isHidden = ({ state, descriptors }: BottomTabBarProps) => {
  const { options } = descriptors[state.routes[state.index]!.key]!;
  return (options as { tabBarVisible?: boolean }).tabBarVisible === false;
};

interface TabStackProps {
  name: string;
  screen: TabScreen;
  options: StackOptions;
}

/** A tab: its own screen, and those that are opened inside it. */
const TabStackNavigator = (props: TabStackProps) => {
  const { name, screen, options } = useFirst(props);
  const screenProps = useScreenProps();
  useNoteTabBarHeight();
  const { [name]: _own, ...moreScreens } = screen.moreScreens;
  const { headerShown, ...shared } = options;
  return (
    <Stack.Navigator {...splitOptions(shared)} initialRouteName={name}>
      <Stack.Screen
        name={name}
        component={screen.component}
        getId={getRouteId}
        initialParams={screen.initialRouteParams}
        options={{ headerShown }}
      />
      {renderScreens(moreScreens, screenProps)}
    </Stack.Navigator>
  );
};

/** The page shines through the bar, which then needs no colours of its own. */
const blurred = ({ tabBarStyle, tabBarInactiveBackgroundColor }: BottomTabNavigationOptions) => ({
  tabBarStyle: [tabBarStyle, { backgroundColor: 'transparent' }],
  tabBarActiveBackgroundColor: 'transparent',
  tabBarInactiveBackgroundColor: 'transparent',
  tabBarBackground: () => <BlurLayer over={tabBarInactiveBackgroundColor} />,
});

/** The bar of the site's tabs, each with a stack of its own. */
export const BottomTabsNavigator = (props: { mainRoutes: TabRoutes; options: TabOptions }) => {
  const { mainRoutes, options } = useFirst(props);
  const { initialRouteName, tabBarOptions, tabBarPosition: _bottom, swipeEnabled: _none, ...stackOptions } = options;
  const { bottomTabBar, isBlurViewInIOSTabBar } = getExternalCodeSetup().navigationApi;
  const bar = { ...tabBarOptions, ...(isIos && isBlurViewInIOSTabBar && blurred(tabBarOptions)) };

  return (
    <Tabs.Navigator
      id={TQAppTabs}
      initialRouteName={initialRouteName}
      // Without `freezeOnBlur`: from the third tab on, React would render the frozen ones again and again without end.
      screenOptions={{ lazy: true, ...bar }}
      tabBar={(props) => !isHidden(props) && <HookComponent {...props} Default={BottomTabBar} Custom={bottomTabBar} />}
    >
      {Object.entries(mainRoutes).map(([name, { screen }]) => (
        <Tabs.Screen
          key={name}
          name={name}
          initialParams={screen.initialRouteParams}
          options={tabButtonOptions(screen.initialRouteParams.item)}
        >
          {() => <TabStackNavigator name={name} screen={screen} options={stackOptions} />}
        </Tabs.Screen>
      ))}
    </Tabs.Navigator>
  );
};
