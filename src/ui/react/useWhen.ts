import { useEffect, useEffectEvent } from 'react';

/** Runs whenever the value is set anew, and also if it is set at the first render. */
export function useWhen(value: unknown, run: () => unknown) {
  const onSet = useEffectEvent(run);
  useEffect(() => {
    if (value) onSet();
  }, [value]);
}
