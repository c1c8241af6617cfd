import { NavigationContext, type EventArg, type NavigationAction } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';

/**
 * Hears the swipe by which iPhones leave a screen, as `onBackPress` does Android's button: a listener that returns true
 * has gone a step back within the screen, which then stays.
 */
export function useSwipeBack(goBack: () => boolean) {
  const navigation = use(NavigationContext);
  const hear = useEffectEvent((event: EventArg<'beforeRemove', true, { action: NavigationAction }>) => {
    const { type, target } = event.data.action;
    // Unlike the app's own ways out of a screen, the swipe names the navigator.
    const isSwipe = type === 'POP' && target !== undefined;
    if (isSwipe && navigation?.isFocused() && goBack()) event.preventDefault();
  });
  useEffect(() => navigation?.addListener('beforeRemove', (event) => hear(event)), [navigation]);
}
