import { useEffect, useReducer } from 'react';
import { makeListeners } from '@/lib/listeners';
import type * as Phone from './index';

const fullSize = makeListeners();

/**
 * In browsers a list takes its width as drawn, so one that loads behind a sheet must be measured again after that. It
 * is whenever one of its props changes.
 */
export const useSizeAfterScaling: typeof Phone.useSizeAfterScaling = () => {
  const [overrideProps, measureAgain] = useReducer(() => ({}), {});
  useEffect(() => fullSize.add(measureAgain), []);
  return { overrideProps };
};

export const useScaling: typeof Phone.useScaling = (isScaled, duration) => {
  useEffect(() => {
    if (!isScaled) return undefined;
    return () => void setTimeout(fullSize.tell, duration + 50);
  }, [isScaled, duration]);
};
