import { useEffect, useRef } from 'react';

/** False while a component draws for the first time, true from then on. */
export const useIsMount = (): boolean => {
  const hasDrawn = useRef(false);
  useEffect(() => {
    hasDrawn.current = true;
  }, []);
  // Read while drawing on purpose: it changes once, after the first draw.
  // oxlint-disable-next-line react/refs
  return hasDrawn.current;
};
