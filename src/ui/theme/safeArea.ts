import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isTablet } from '@/platform/device';
import { isAndroid } from '@/platform/os';
import { TOP_SAFE_AREA } from './constants';

/** iPhones with a dynamic island keep at least this much of their top free, others less. */
const DYNAMIC_ISLAND_INSET = 59;

/** What to leave free below a button at the bottom of the screen. */
export const correctBottomSafeArea = (bottom: number): number => {
  if (isTablet) return Math.max(bottom, 10) + 10;
  return isAndroid ? bottom + 20 : bottom;
};

const useIsHaveDynamicIsland = (): boolean => useSafeAreaInsets().top >= DYNAMIC_ISLAND_INSET;

const useTopSafeAreaWithDynamicIsland = (): number => {
  const { top } = useSafeAreaInsets();
  return top >= DYNAMIC_ISLAND_INSET ? top : TOP_SAFE_AREA;
};

// Both are hooks: they are called while a component draws.
export {
  useIsHaveDynamicIsland as isHaveDynamicIsland,
  useTopSafeAreaWithDynamicIsland as topSafeAreaWithDynamicIsland,
};
