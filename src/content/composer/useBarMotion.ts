import { NavigationRouteContext } from '@react-navigation/native';
import { use } from 'react';
import { useDerivedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getExternalCodeSetup } from '@/hooks';
import { useAnimatedKeyboard } from '@/platform/keyboard';
import { isIos } from '@/platform/os';
import { useResizing } from '@/platform/softInput';
import { showTabBarOnAllScreens } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { baseRouteName, getBottomTabBarRealHeight } from '@/ui/tabBar';
import type { ComposerProps } from './types';

/** Whether the tab bar stays in view below this screen. */
export function useAdjustHeightForTabBar(skipAdjustHeightForTabBar?: boolean): boolean {
  const routeName = baseRouteName(use(NavigationRouteContext)?.name ?? '');
  const isOnAllScreens = useAppSelector(showTabBarOnAllScreens);
  const { screensWithoutTabBar } = getExternalCodeSetup().navigationApi;
  return isOnAllScreens && !skipAdjustHeightForTabBar && !screensWithoutTabBar.includes(routeName);
}

/** `lift` is how far the bar rises to stay above the keyboard; `spacer` keeps it clear of an iPhone's home indicator. */
export function useBarMotion({
  animateBottom = true,
  skipAdjustHeightForTabBar,
  skipSoftInputModeRest,
}: Pick<ComposerProps, 'animateBottom' | 'skipAdjustHeightForTabBar' | 'skipSoftInputModeRest'>) {
  useResizing({ staysSo: skipSoftInputModeRest });
  const adjustHeightForTabBar = useAdjustHeightForTabBar(skipAdjustHeightForTabBar);
  const { bottom } = useSafeAreaInsets();
  const { height } = useAnimatedKeyboard();

  const spacer = isIos && animateBottom && !adjustHeightForTabBar ? bottom : 0;
  // The keyboard first covers what lies below the bar.
  const below = adjustHeightForTabBar ? getBottomTabBarRealHeight() : spacer;
  const lift = useDerivedValue(() => (animateBottom ? Math.max(0, height.get() - below) : 0));
  return { lift, spacer };
}
