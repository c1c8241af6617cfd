import { useEffect, useEffectEvent, useRef } from 'react';
import { useAppSelector } from '@/store/react/useAppSelector';

/** Gives a function to call when a change of a group is sent; `onSuccess` runs once if that change succeeds. */
export const useAfterChange = (onSuccess: () => unknown) => {
  const isAwaited = useRef(false);
  const updating = useAppSelector(({ singleGroup }) => singleGroup.updating);
  const hasFailed = useAppSelector(({ singleGroup }) => singleGroup.updatingErrorCode !== null);
  const end = useEffectEvent(() => {
    if (isAwaited.current && !hasFailed) onSuccess();
    isAwaited.current = false;
  });
  useEffect(() => {
    if (!updating) end();
  }, [updating]);
  return () => {
    isAwaited.current = true;
  };
};
