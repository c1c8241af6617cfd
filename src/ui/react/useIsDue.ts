import { useEffect, useState } from 'react';

/** Turns true after so many milliseconds; without a delay it is true from the start. */
export function useIsDue(delay?: number) {
  const [isDue, setDue] = useState(delay === undefined);
  useEffect(() => {
    if (delay === undefined) return undefined;
    const timer = setTimeout(() => setDue(true), delay);
    return () => clearTimeout(timer);
  }, [delay]);
  return isDue;
}
