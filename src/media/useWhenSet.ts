import { useEffect, useEffectEvent, useRef } from 'react';

/** Acts when a request's success or error arrives. One that an earlier request left in the store doesn't count. */
export const useWhenSet = <Value>(value: Value, act: (value: NonNullable<Value>) => unknown) => {
  const last = useRef(value);
  const onSet = useEffectEvent(act);
  useEffect(() => {
    if (value && !last.current) onSet(value);
    last.current = value;
  }, [value]);
};
