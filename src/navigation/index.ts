export * from './access';
export { installFeatures, type Features } from './features';
export * from './links';
export * from './openScreens';
export { unlistedRoute, type ParamsOf, type PlainRouteName, type RouteName, type RouteRows } from './routeParams';
export { RootNavigator } from './root/RootNavigator';
export { DrawerButton } from './screens/DrawerButton';
export { lazyScreen } from './screens/lazyScreen';
export type { DeclaredOptions, Navigation, Routes, ScreenComponent, ScreenInputs } from './screens/screenOptions';
export {
  ScreenPropsProvider,
  useGlobalStyles,
  useScreenProps,
  withScreenProps,
  type ScreenProps,
} from './screens/screenProps';
export { settingsHeader } from './screens/settingsHeader';
export { screensWithActiveCallBacks, withActiveCallBacks } from './screens/withActiveCallBacks';
export {
  getParam,
  useToUserBasedOnSettings,
  withNavigation,
  withNavigationFocus,
  withToUserBasedOnSettings,
} from './screens/withNavigation';
export {
  getNavigationService,
  navigateCommand,
  navigateToRoute,
  resetCommand,
  routeOf,
  serviceEpics,
  type NavigationService,
  type RouteRecord,
} from './service';
export { openShareAppLink } from './tabs/shareApp';
export { TabBarBadge, TabBarIcon } from './tabs/TabBarIcon';
export { useWithoutTabBar } from './tabs/useWithoutTabBar';
