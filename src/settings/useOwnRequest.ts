import { useEffect, useEffectEvent, useRef, useState } from 'react';

/**
 * Follows a request in the store that this screen starts, and calls `onEnd` when it is over. One that an earlier
 * visit left unanswered doesn't count, so the member can always try again.
 */
export const useOwnRequest = (isLoading: boolean, onEnd: () => void) => {
  const [tries, setTries] = useState(0);
  const told = useRef(0);
  const tell = useEffectEvent(onEnd);
  useEffect(() => {
    if (isLoading || told.current === tries) return;
    told.current = tries;
    tell();
  }, [isLoading, tries]);

  return {
    hasTried: tries > 0,
    isSending: tries > 0 && isLoading,
    /** Call it right after the dispatch. */
    started: () => setTries((count) => count + 1),
  };
};
