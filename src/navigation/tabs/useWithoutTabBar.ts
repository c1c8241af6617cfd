import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { TQAppTabs } from '@/ui/tabBar';
import type { ScreenInputs } from '../screens/screenOptions';

/** For a screen that hides the tab bar also where the site keeps it in view. */
export const useWithoutTabBar = (navigation: ScreenInputs['navigation']) =>
  useFocusEffect(
    useCallback(() => {
      const show = (tabBarVisible: boolean) => navigation.getParent(TQAppTabs)?.setOptions({ tabBarVisible });
      show(false);
      return () => show(true);
    }, [navigation]),
  );
