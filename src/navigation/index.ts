export * from './access';
export { installFeatures, type Features } from './features';
export * from './links';
export * from './openConversation';
export * from './openScreens';
export { unlistedRoute, type ParamsOf, type PlainRouteName, type RouteName, type RouteRows } from './routeParams';
export { RootNavigator } from './root/RootNavigator';
export { pushedRouteName } from './routes';
export { drawCustomPart } from './screens/CustomPart';
export { DrawerButton } from './screens/DrawerButton';
export { lazyScreen } from './screens/lazyScreen';
export type { Navigation, Routes, ScreenComponent, ScreenInputs } from './screens/screenOptions';
export { useScreenProps, type ScreenProps } from './screens/screenProps';
export { perRecord } from './screens/perRecord';
export { settingsHeader } from './screens/settingsHeader';
export { screensWithActiveCallBacks } from './screens/withActiveCallBacks';
export { whenInView } from './screens/whenInView';
export { getParam, useToUserBasedOnSettings } from './screens/withNavigation';
export {
  getNavigationService,
  navigateCommand,
  resetCommand,
  routeOf,
  type NavigationService,
  type RouteRecord,
} from './service';
export { openShareAppLink } from './tabs/shareApp';
export { useWithoutTabBar } from './tabs/useWithoutTabBar';
