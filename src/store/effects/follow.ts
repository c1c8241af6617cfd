import type { Observable } from 'rxjs';
import { finalize, tap } from 'rxjs/operators';
import { isOfType, type Action, type ActionOf } from '../action';

/** The outcomes of the requests that start while `follow` sends, each as the actions that came of it. */
let started: Promise<Action[]>[] | undefined;

/** Hears what comes of the requests that nobody follows. */
let hearLate: ((action: Action) => void) | undefined;

/** Lets whoever sent a request follow it. */
export function reportToSender(output$: Observable<Action>): Observable<Action> {
  if (!started) return output$.pipe(tap((action) => hearLate?.(action)));
  const outcome: Action[] = [];
  let end: ((outcome: Action[]) => void) | undefined;
  started.push(new Promise((resolve) => (end = resolve)));
  return output$.pipe(
    tap((action) => outcome.push(action)),
    finalize(() => end?.(outcome)),
  );
}

/**
 * Follows the very request that `send` dispatches: a slice's state is shared, and may tell of somebody else's. Resolves
 * to the action that reports its success, or to nothing if it was refused or given up, as when the session ends. Returns
 * nothing if no request has started.
 */
export function follow<Success extends string>(
  send: () => unknown,
  ...successes: Success[]
): Promise<ActionOf<Success> | undefined> | undefined {
  const outer = started;
  const own: typeof started = (started = []);
  try {
    send();
  } finally {
    started = outer;
  }
  if (own.length === 0) return undefined;
  const isSuccess = (action: Action): action is Action & ActionOf<Success> => isOfType(action, ...successes);
  return Promise.all(own).then((outcomes) => outcomes.flat().find(isSuccess));
}

/**
 * For a `send` that starts its request later, as where a customer's code asks a question first. Only the last one who
 * waits is told, and nobody of what somebody else follows.
 */
export function followLate<Success extends string>(tell: (success: ActionOf<Success>) => void, successes: Success[]) {
  hearLate = (action) => {
    if (!isOfType(action, ...successes)) return;
    hearLate = undefined;
    tell(action as ActionOf<Success>);
  };
}
