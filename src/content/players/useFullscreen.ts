import { useEffect, useEffectEvent, useState } from 'react';
import { Dimensions, type ScaledSize } from 'react-native';
import { onBackPress } from '@/platform/backButton';
import { lockOrientation, setWindowSizeToScreen } from '@/platform/screen';

const lock = (orientation: 'portrait' | 'any') => void lockOrientation(orientation).catch(() => {});

/**
 * While a player has the whole screen the phone may turn, and Android's back button leaves only the full screen. Gives
 * the screen's size for that time.
 */
export function useFullscreen(isFullscreen: boolean, leave: () => void): ScaledSize | undefined {
  const [screenSize, setScreenSize] = useState(() => Dimensions.get('screen'));

  useEffect(() => {
    const handleOrientationChange = ({ window, screen }: Record<'window' | 'screen', ScaledSize>) => {
      // After a turn the window may still report its old size.
      const isStale =
        window.width !== window.height && window.width === screen.height && window.height === screen.width;
      if (isStale) setTimeout(setWindowSizeToScreen, 0);
      setScreenSize(screen);
    };
    const subscription = Dimensions.addEventListener('change', handleOrientationChange);
    return () => subscription.remove();
  }, []);

  const goBack = useEffectEvent(leave);
  useEffect(() => {
    if (!isFullscreen) return undefined;
    lock('any');
    const endBackPress = onBackPress(() => {
      goBack();
      return true;
    });
    return () => {
      endBackPress();
      lock('portrait');
    };
  }, [isFullscreen]);

  return isFullscreen ? screenSize : undefined;
}
