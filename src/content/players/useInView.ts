import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';
import { onAppStateChange } from '@/platform/appState';

/** Calls when the person leaves the screen or the app, and when they are back at both. */
export function useInView(onBack: () => void, onAway: () => void) {
  // Sheets and the viewer stand outside the navigators.
  const navigation = use(NavigationContext);
  const back = useEffectEvent(onBack);
  const away = useEffectEvent(onAway);

  useEffect(() => {
    const ends = [
      navigation?.addListener('focus', () => back()),
      navigation?.addListener('blur', () => away()),
      onAppStateChange((state) => {
        if (state !== 'active') away();
        else if (navigation?.isFocused() ?? true) back();
      }),
    ];
    return () => ends.forEach((end) => end?.());
  }, [navigation]);
}
