import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';
import { onAppStateChange } from '@/platform/appState';

/**
 * Calls when the person leaves the screen or the app, and when they are back at both. Sound goes on while the phone is
 * locked: for it only the screen counts.
 */
export function useInView(onBack: () => void, onAway: () => void, { isSound = false } = {}) {
  // Sheets and the viewer stand outside the navigators.
  const navigation = use(NavigationContext);
  const back = useEffectEvent(onBack);
  const away = useEffectEvent(onAway);

  useEffect(() => {
    const ends = [
      navigation?.addListener('focus', () => back()),
      navigation?.addListener('blur', () => away()),
      !isSound &&
        onAppStateChange((state) => {
          if (state !== 'active') away();
          else if (navigation?.isFocused() ?? true) back();
        }),
    ];
    return () => ends.forEach((end) => end && end());
  }, [navigation, isSound]);
}
