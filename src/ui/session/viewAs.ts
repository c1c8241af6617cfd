import { isViewingAsUserIdSelector } from '@/api';
import { hasNotch, isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';

/**
 * Of the bar at the bottom of the screen while an administrator sees the app as another member. While the script loads
 * there may be no window yet that could tell of a notch.
 */
export const viewAsButtonHeight = () => (isIos && hasNotch() ? 70 : 50);

export const useViewAsButtonHeight = (): number =>
  useAppSelector((state: Parameters<typeof isViewingAsUserIdSelector>[0]) =>
    isViewingAsUserIdSelector(state) ? viewAsButtonHeight() : 0,
  );
