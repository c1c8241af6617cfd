import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getAppState, onAppStateChange } from '../appState';

/** A page that ends sooner needs more memory than there is, and would do so again and again. */
const SHORT_LIFE = 5000;

/**
 * Phones end a web view's process when memory is short, mostly while the app is left, and what stays is blank. Gives the
 * key for the next web view, which opens once somebody is there to see it.
 */
export function useLife(reopen: (open: () => void) => unknown = (open) => open()): { life: number; end: () => void } {
  const [life, setLife] = useState(0);
  const [lastEnded, setLastEnded] = useState<number>();
  const begunAt = useRef(0);
  useEffect(() => {
    begunAt.current = Date.now();
  }, [life]);

  const openAgain = useEffectEvent(reopen);
  useEffect(() => {
    if (lastEnded !== life) return undefined;
    const goOn = () => openAgain(() => setLife(life + 1));
    if (getAppState() === 'active' && Date.now() - begunAt.current > SHORT_LIFE) goOn();
    return onAppStateChange((state) => {
      if (state === 'active') goOn();
    });
  }, [lastEnded, life]);

  return { life, end: () => setLastEnded(life) };
}
