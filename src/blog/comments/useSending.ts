import { useState } from 'react';
import { useWhen } from '@/ui/react/useWhen';
import type { CommentRequests } from './threadSlices';

/** Whether this composer's comment is on its way. One that an earlier composer sent neither blocks nor empties it. */
export function useSending({ loading, success }: CommentRequests['commentState'], onSuccess: () => void) {
  const [hasSent, setSent] = useState(false);
  useWhen(success, () => hasSent && onSuccess());
  return { createLoading: hasSent && loading, markSent: () => setSent(true) };
}
