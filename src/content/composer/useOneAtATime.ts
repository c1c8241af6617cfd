import { useRef } from 'react';

/**
 * The function, which ignores calls while an earlier one runs. The editor takes a moment to hand over its text, and a
 * double tap on "Send" in that moment would send it twice.
 */
export function useOneAtATime<Inputs extends unknown[]>(run: (...inputs: Inputs) => Promise<unknown>) {
  const isRunning = useRef(false);
  return async (...inputs: Inputs) => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      await run(...inputs);
    } finally {
      isRunning.current = false;
    }
  };
}
