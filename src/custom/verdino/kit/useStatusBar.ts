import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { isAndroid, StatusBarManager, useScreenProps } from '@/kit';

/** Colours the status bar while the screen has the focus. Android keeps the app's own unless it is given a `color`. */
export function useStatusBar(content: 'light' | 'dark', color?: string) {
  const { config } = useScreenProps(['config']);
  useFocusEffect(
    useCallback(() => {
      if (isAndroid && !color) return undefined;
      StatusBarManager.setBarStyle(`${content}-content`);
      StatusBarManager.setColor(color);
      return () => StatusBarManager.setDefaultStyle(config);
    }, [content, color, config]),
  );
}
