import { useEffect, useEffectEvent, useRef } from 'react';

/**
 * Acts when a value turns from unset to set, as when a request's success or error arrives. One that stands already at
 * the first render doesn't count: an earlier request left it in the store.
 */
export const useWhenSet = <Value>(value: Value, act: (value: NonNullable<Value>) => unknown) => {
  const last = useRef(value);
  const onSet = useEffectEvent(act);
  useEffect(() => {
    if (value && !last.current) onSet(value);
    last.current = value;
  }, [value]);
};
