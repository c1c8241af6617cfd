import type { Middleware } from 'redux';
import { ReplaySubject, type Observable } from 'rxjs';
import { filter, finalize, tap } from 'rxjs/operators';
import { isOfType, type Action, type ActionOf } from '../action';

/** The requests that start while `follow` sends, each as the actions that come of it. */
let started: Observable<Action>[] | undefined;

/** Hears all actions but those that come of a request that somebody follows. */
let hearLate: ((action: Action) => void) | undefined;
/** The actions that come while `follow` sends. */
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
  const report = new ReplaySubject<Action>();
  started.push(report);
  return output$.pipe(
    tap((action) => {
      followed.add(action);
      report.next(action);
    }),
    finalize(() => report.complete()),
  );
}

/** The wanted actions of a request's answer, which come together. What is looked up after it isn't waited for. */
const answerOf = (request$: Observable<Action>, isWanted: (action: Action) => boolean) =>
  new Promise<Action[]>((resolve) => {
    const found: Action[] = [];
    request$.pipe(filter(isWanted)).subscribe({
      next: (action) => {
        found.push(action);
        queueMicrotask(() => resolve(found));
      },
      complete: () => resolve(found),
    });
  });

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
  return Promise.all(own.map((request$) => answerOf(request$, isSuccess))).then((answers) => {
    const found = [heard, ...answers].flat().filter(isSuccess);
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
