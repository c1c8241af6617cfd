import { useRef } from 'react';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useWhen } from '@/ui/react/useWhen';

/** Gives a function to call when a change of a group is sent; `onSuccess` runs once if that change succeeds. */
export const useAfterChange = (onSuccess: () => unknown) => {
  const isAwaited = useRef(false);
  const updating = useAppSelector(({ singleGroup }) => singleGroup.updating);
  const hasFailed = useAppSelector(({ singleGroup }) => singleGroup.updatingErrorCode !== null);
  useWhen(!updating, () => {
    if (isAwaited.current && !hasFailed) onSuccess();
    isAwaited.current = false;
  });
  return () => {
    isAwaited.current = true;
  };
};
