import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ActionOf } from '@/store/action';
import { follow, followLate } from '@/store/effects';
import { useSentText } from './useSentText';

/**
 * Sends what stands in an editor. `onSaved` hears of this editor's own request alone, by the action that reports its
 * success, and whether the member has written on meanwhile. Other editors' requests may be under way at the same time.
 */
export function useSending<Success extends string>(
  successes: readonly Success[],
  onSaved?: (answer: ActionOf<Success>, hasWrittenOn: boolean) => void,
) {
  const { markSent, hasWrittenOn } = useSentText();
  const [isSending, setSending] = useState(false);
  const [answer, setAnswer] = useState<ActionOf<Success>>();
  const pending = useRef<Promise<boolean>>(undefined);

  const tell = useEffectEvent((saved: ActionOf<Success>) => onSaved?.(saved, hasWrittenOn()));
  useEffect(() => {
    if (answer) tell(answer);
  }, [answer]);

  function send(request: () => unknown) {
    if (pending.current) return;
    markSent();
    const outcome = follow(request, ...successes);
    if (!outcome) return followLate(setAnswer, [...successes]);
    setSending(true);
    pending.current = outcome.then((saved) => {
      pending.current = undefined;
      setSending(false);
      setAnswer(saved);
      return saved !== undefined;
    });
  }

  return {
    isSending,
    send,
    /** Of the last request, if it was a success. */
    answer,
    /** Whether the site takes what stands in the editor, if all of that is on its way. */
    getPending: () => (hasWrittenOn() ? undefined : pending.current),
  };
}

export type Sending = ReturnType<typeof useSending>;
