import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isOfType, type Action, type ActionOf } from '../action';
import { follow, followLate } from '../effects';

interface Options<Success extends string, Refusal extends string> {
  onSuccess?: (success: ActionOf<Success>) => void;
  onRefusal?: (refusal: ActionOf<Refusal>) => void;
  /** In place of both, if the component has gone meanwhile. */
  onLate?: (answer: Action) => void;
  /** A later request holds all that an earlier one does, and is sent without waiting for it. Its own end alone counts. */
  takesOver?: boolean;
}

/**
 * Sends a request and hears how that very one ends, by the types of the actions that report its success and its refusal.
 * A slice can't tell: it holds the state of everybody's last request. One that is given up, as when the session ends,
 * has no outcome. `send` does nothing while an earlier request of this component is under way, unless it `takesOver`.
 */
export function useRequest<Success extends string, Refusal extends string = never>(
  successes: readonly Success[],
  refusals: readonly Refusal[] = [],
  options: Options<Success, Refusal> = {},
) {
  const [isSending, setSending] = useState(false);
  const [answer, setAnswer] = useState<Action>();
  const pending = useRef<Promise<boolean>>(undefined);
  const isOpen = useRef(false);
  const { onLate, takesOver } = options;
  const late = useRef(onLate);
  const untold = useRef<Action>(undefined);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      // It came while the component was being closed, and so isn't drawn any more.
      if (untold.current) late.current?.(untold.current);
      untold.current = undefined;
    };
  }, []);
  useEffect(() => void (late.current = onLate));

  const tell = useEffectEvent((ended: Action) => {
    if (isOfType(ended, ...successes)) options.onSuccess?.(ended);
    else if (isOfType(ended, ...refusals)) options.onRefusal?.(ended);
  });
  // After the render in which `isSending` has fallen back.
  useEffect(() => {
    untold.current = undefined;
    if (answer) tell(answer);
  }, [answer]);

  const hear = (ended: Action | undefined) => {
    if (isOpen.current) {
      untold.current = ended;
      setAnswer(ended);
    } else if (ended) late.current?.(ended);
  };

  function send(request: () => unknown) {
    if (pending.current && !takesOver) return;
    // What was refused in part has succeeded in part, too.
    const outcome = follow<Success | Refusal>(request, ...refusals, ...successes);
    if (!outcome) return followLate<Success | Refusal>(hear, [...successes, ...refusals]);
    setSending(true);
    const own = outcome.then((ended: Action | undefined) => {
      if (pending.current === own) {
        pending.current = undefined;
        setSending(false);
        hear(ended);
      }
      return ended !== undefined && isOfType(ended, ...successes);
    });
    pending.current = own;
  }

  return {
    send,
    isSending,
    /** Of the last request, if it was one. */
    success: answer && isOfType(answer, ...successes) ? answer : undefined,
    /** Whether the request that is under way succeeds. */
    getPending: () => pending.current,
  };
}
