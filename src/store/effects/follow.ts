import type { Middleware } from 'redux';
import type { Observable } from 'rxjs';
import { finalize, tap } from 'rxjs/operators';
import { isOfType, type Action, type ActionOf } from '../action';

/** The outcomes of the requests that start while `follow` sends, each as the actions that came of it. */
let started: Promise<Action[]>[] | undefined;

/** Hears all actions but those that come of a request that somebody follows. */
let hearLate: ((action: Action) => void) | undefined;
/** The same actions, while `follow` sends. */
let meanwhile: Action[] | undefined;
const followed = new WeakSet<Action>();

export const hearActions: Middleware = () => (next) => (dispatched) => {
  const result = next(dispatched);
  // Custom code may dispatch nothing.
  const action = dispatched as Action | undefined;
  if (action && !followed.has(action)) {
    meanwhile?.push(action);
    hearLate?.(action);
  }
  return result;
};

/** Lets whoever sent a request follow it. */
export function reportToSender(output$: Observable<Action>): Observable<Action> {
  if (!started) return output$;
  const outcome: Action[] = [];
  let end: ((outcome: Action[]) => void) | undefined;
  started.push(new Promise((resolve) => (end = resolve)));
  return output$.pipe(
    tap((action) => {
      followed.add(action);
      outcome.push(action);
    }),
    finalize(() => end?.(outcome)),
  );
}

/**
 * Follows the very request that `send` dispatches: a slice's state is shared, and may tell of somebody else's. Resolves
 * to the action that reports its success, or to nothing if it was refused or given up, as when the session ends. If
 * actions of several of the types came, that of the first type counts. Returns nothing if no request has started, unless
 * a handler of a customer's code has reported the success at once.
 */
export function follow<Success extends string>(
  send: () => unknown,
  ...successes: Success[]
): Promise<ActionOf<Success> | undefined> | undefined {
  const outer = { started, meanwhile };
  const own: typeof started = (started = []);
  const heard: typeof meanwhile = (meanwhile = []);
  try {
    send();
  } finally {
    ({ started, meanwhile } = outer);
  }
  const isSuccess = (action: Action): action is Action & ActionOf<Success> => isOfType(action, ...successes);
  if (own.length === 0 && !heard.some(isSuccess)) return undefined;
  return Promise.all(own).then((outcomes) => {
    const found = [heard, ...outcomes].flat().filter(isSuccess);
    return successes.flatMap((wanted) => found.filter(({ type }) => type === wanted))[0];
  });
}

/**
 * For a `send` whose request can't be followed: a customer's code starts it later, as where it asks a question first, or
 * has a handler of its own for it. Only the last one who waits is told, and nobody of what somebody else follows.
 */
export function followLate<Success extends string>(tell: (success: ActionOf<Success>) => void, successes: Success[]) {
  hearLate = (action) => {
    if (!isOfType(action, ...successes)) return;
    hearLate = undefined;
    tell(action as ActionOf<Success>);
  };
}
