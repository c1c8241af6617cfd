import { useEffect, useEffectEvent } from 'react';

/** Runs each time the condition becomes true, and at first if it is already. */
export function useWhen(isTrue: boolean, run: () => unknown) {
  const onTrue = useEffectEvent(run);
  useEffect(() => {
    if (isTrue) onTrue();
  }, [isTrue]);
}
