import { StyleSheet, type NativeScrollEvent, type StyleProp, type ViewStyle } from 'react-native';
import { isIos } from '@/platform/os';
import { getBottomTabBarMaxHeight, isMainNavigator } from '../tabBar';

const NEAR = 20;

type Scrolled = Pick<NativeScrollEvent, 'layoutMeasurement' | 'contentOffset' | 'contentSize'>;

export const isScrollViewCloseToBottom = ({ layoutMeasurement, contentOffset, contentSize }: Scrolled): boolean =>
  layoutMeasurement.height + contentOffset.y >= contentSize.height - NEAR;

/**
 * The properties that keep a list's content clear of the tab bar, which lies over the screens of its tabs on iOS. A
 * screen that knows better, as while the keyboard is up, gives a fixed bottom instead.
 */
export const getTabBarAvoidingStyle = (
  route: Parameters<typeof isMainNavigator>[0],
  contentStyle?: StyleProp<ViewStyle>,
  useFixedBottom = false,
  fixedBottom = 0,
): { contentContainerStyle?: ViewStyle } => {
  const isUnderTabBar = isIos && isMainNavigator(route);
  if (!isUnderTabBar && !contentStyle) return {};

  const style = StyleSheet.flatten(contentStyle) ?? {};
  const paddingBottom = Number(style.paddingBottom ?? 0) + (isUnderTabBar ? getBottomTabBarMaxHeight() : 0);
  return { contentContainerStyle: { ...style, paddingBottom: useFixedBottom ? fixedBottom : paddingBottom } };
};
