import { useState } from 'react';
import { useWhenSet } from '@/ui/react/useWhenSet';

/**
 * Follows a request that this screen starts, and calls `onEnd` when it is over. One that an earlier visit left
 * unanswered doesn't count, so the member can always try again.
 */
export const useOwnRequest = (isLoading: boolean, onEnd: () => void) => {
  const [hasTried, setHasTried] = useState(false);
  const isSending = hasTried && isLoading;
  // `isLoading` may come a render later than the press, so only its falling back ends a request.
  useWhenSet(!isSending, onEnd);

  return { hasTried, isSending, started: () => setHasTried(true) };
};
