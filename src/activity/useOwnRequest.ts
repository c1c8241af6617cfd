import { useEffect, useEffectEvent, useRef } from 'react';
import { useAppSelector } from '@/store/react/useAppSelector';

/**
 * Follows a request that this screen sends, after `awaitAnswer`. All composers share one state for it, and the success
 * of another one must not close or empty this one.
 */
export function useOwnRequest(name: 'createPost' | 'editPost' | 'reply', onSuccess: () => void) {
  const request = useAppSelector(({ activities }) => activities[name]);
  const isAwaited = useRef(false);
  const succeed = useEffectEvent(onSuccess);
  useEffect(() => {
    if (request.loading || !isAwaited.current) return;
    isAwaited.current = false;
    if (request.success) succeed();
  }, [request]);
  return { loading: request.loading, awaitAnswer: () => void (isAwaited.current = true) };
}
