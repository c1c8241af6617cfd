import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';
import { announce } from '@/platform/screenReader';

/** Some failures are drawn for a moment, until the first request begins. Nobody sees those, so nobody should hear them. */
const SEEN_AFTER = 100;

/** Has a screen reader say a text as soon as it is shown, and again when it changes, unless another screen is in view. */
export const useSpoken = (text: string | null | undefined) => {
  const navigation = use(NavigationContext);
  const say = useEffectEvent((shown: string) => {
    if (navigation?.isFocused() !== false) announce(shown);
  });
  useEffect(() => {
    if (!text) return undefined;
    const timer = setTimeout(() => say(text), SEEN_AFTER);
    return () => clearTimeout(timer);
  }, [text]);
};
