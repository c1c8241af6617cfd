import { useEffect, useEffectEvent, useState } from 'react';
import type { CommentRequests } from './threadSlices';

/** Whether this composer's comment is on its way. One that an earlier composer sent neither blocks nor empties it. */
export function useSending({ loading, success }: CommentRequests['commentState'], onSuccess: () => void) {
  const [hasSent, setSent] = useState(false);
  const succeed = useEffectEvent(() => hasSent && onSuccess());
  useEffect(() => {
    if (success) succeed();
  }, [success]);
  return { createLoading: hasSent && loading, markSent: () => setSent(true) };
}
