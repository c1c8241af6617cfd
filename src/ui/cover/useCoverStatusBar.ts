/*
 * Switches the status bar between the cover's style and the app's default as the page scrolls. The
 * caller passes in the measured style through the returned setter; an effect applies it while the
 * screen is focused and the cover still lies behind the bar.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isIos } from '@/platform/os';
import type { WithConfig } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { AnimatedNumber } from '../header';
import { StatusBarManager, type BarStyle } from '../device/statusBar';
import { HEADERHEIGHT, NAV_HEIGHT } from '../theme';

/** On iOS the status bar lies on the cover until the page has scrolled over it. Gives the setter of its style there. */
export const useCoverStatusBar = (y: AnimatedNumber, height: number) => {
  const config = useAppSelector((state: WithConfig) => state.config);
  const isFocused = useIsFocused();
  const [coverStyle, setCoverStyle] = useState<BarStyle>(StatusBarManager.darkStyle);
  const [isOverCover, setIsOverCover] = useState(true);

  useAnimatedReaction(
    () => y.value <= height - HEADERHEIGHT - NAV_HEIGHT,
    (isOver, before) => {
      // The reaction runs on the UI thread, so the state setter has to be scheduled on React
      // Native's. Only a crossing of the limit is sent, which spares a render for each scrolled
      // frame.
      if (before !== null && isOver !== before) scheduleOnRN(setIsOverCover, isOver);
    },
  );
  useEffect(() => {
    if (!isIos || !isFocused || !isOverCover) return undefined;
    StatusBarManager.setBarStyle(coverStyle);
    // Runs on blur, on unmounting and when the cover has scrolled away, so the next screen doesn't
    // inherit the cover's style.
    return () => StatusBarManager.setDefaultStyle(config);
  }, [isFocused, isOverCover, coverStyle, config]);
  return setCoverStyle;
};
