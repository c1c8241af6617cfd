import { useEffect, useRef } from 'react';

/** The value of the render before. */
export const usePrevious = <Value>(value: Value): Value | undefined => {
  const previous = useRef<Value>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  // Read while drawing on purpose: what an earlier render was given can't change any more.
  // oxlint-disable-next-line react/refs
  return previous.current;
};
