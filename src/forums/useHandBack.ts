import { useEffect, useEffectEvent, useState } from 'react';
import { whenInView, type Navigation } from '@/navigation';

/** Lets the member see that it worked before the form goes. */
export const CLOSE_DELAY = 400;

/**
 * Hands a form's result to its opener and closes the form. A result that stood when the form opened is an earlier
 * form's. Returns whether the form is done.
 */
export function useHandBack<Result>(
  navigation: Navigation,
  result: Result | null | undefined,
  onResult: ((result: Result) => void) | undefined,
  delay = 0,
) {
  const [earlier] = useState(result);
  const [own, setOwn] = useState<Result>();
  if (!own && result && result !== earlier) setOwn(result);

  const handBack = useEffectEvent((saved: Result) => onResult?.(saved));
  const close = useEffectEvent(() => whenInView(navigation, navigation.goBack));
  useEffect(() => {
    if (!own) return undefined;
    handBack(own);
    if (!delay) return close();
    const timer = setTimeout(() => close(), delay);
    return () => clearTimeout(timer);
  }, [own, delay]);
  return Boolean(own);
}
