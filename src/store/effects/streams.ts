import {
  concat,
  defer,
  EMPTY,
  from,
  merge,
  Observable,
  throwError,
  timer,
  type ObservableInput,
  type OperatorFunction,
} from 'rxjs';
import { endWith, filter, finalize, ignoreElements, map, mergeMap, take, takeUntil, takeWhile } from 'rxjs/operators';
import type { CancelableRequest } from '@/api';
import type { Id } from '@/lib/id';
import { makeAction, type Action, type ActionOf } from '../action';
import { answerTo } from '../answers';
import { ActionTypes } from '../actionTypes';
import { personChanges } from '../slices/reset';
import type { RootState } from '../state';

/** Lets only actions of these types pass, and knows their fields from there on. */
export const ofType = <Type extends string>(...types: Type[]) =>
  filter(({ type }: Action) => (types as string[]).includes(type)) as OperatorFunction<Action, ActionOf<Type>>;

/** One request as a stream: unsubscribing aborts it. It can't send the request again; see `createColdObservable`. */
export const asObservable = <Result>({ promise, cancel }: CancelableRequest<Result>) =>
  new Observable<Result>((subscriber) => {
    promise.then(
      (result) => {
        subscriber.next(result);
        subscriber.complete();
      },
      (error: unknown) => subscriber.error(error),
    );
    return cancel;
  });

/** For requests that no factory makes: notes in which state the site was asked. */
export const asAnswerTo = (asked: RootState) => map(<Made extends Action>(action: Made) => answerTo(asked, action));

/** Runs again for each subscription, so that a retry sends a second request. */
export const createColdObservable = <Value>(work: () => ObservableInput<Value>) => defer(() => from(work()));

/** For `retryWhen`: at most `tries` subscriptions in all, each `delay` milliseconds after the failure before it. */
export const retryWithDelay = (errors: Observable<unknown>, tries: number, delay: number) =>
  errors.pipe(mergeMap((error, index) => (index + 1 < tries ? timer(delay) : throwError(() => error))));

/** A stream fed by a plain callback, such as a client's report of upload progress. */
export const createCallbackObserver = <Value>() => {
  const listeners = new Set<(value: Value) => void>();
  return {
    callbackObservable: new Observable<Value>((subscriber) => {
      const listener = (value: Value) => subscriber.next(value);
      listeners.add(listener);
      return () => listeners.delete(listener);
    }),
    callback: (value: Value) => listeners.forEach((listener) => listener(value)),
  };
};

/** A request's actions. If its screen is left first, the request is aborted and `exit` is emitted once. */
export const unlessLeft = <Output>(
  output$: Observable<Output>,
  action$: Observable<Action>,
  isLeaving: (action: Action) => boolean,
  exit: () => Action,
): Observable<Output | Action> => {
  const exit$ = action$.pipe(filter(isLeaving), take(1), map(exit));
  // Whichever stream completes first ends the other.
  return merge(output$.pipe(endWith(undefined)), exit$.pipe(endWith(undefined))).pipe(
    takeWhile((action): action is Output | Action => action !== undefined),
  );
};

/** For `afterModifications`: the same with the types of the two actions. */
export const endedBy =
  (exitType: string, endedType: string) => (output$: Observable<Action>, action$: Observable<Action>) =>
    unlessLeft(
      output$,
      action$,
      ({ type }) => type === exitType,
      () => makeAction(endedType),
    );

/** For `afterModifications`: an action of one of these types cancels the request, and nothing follows from it. */
export const stoppedBy =
  (...types: string[]) =>
  (output$: Observable<Action>, action$: Observable<Action>) =>
    output$.pipe(takeUntil(action$.pipe(ofType(...types))));

/** An answer that comes after a logout belongs to nobody. */
export const untilLogout = stoppedBy(ActionTypes.LOGOUT);
/** For what only one person may read or send. Its slices are reset by the same actions, or they would load for ever. */
export const untilPersonChanges = stoppedBy(...personChanges);

/** Ends at a logout, and when a later request of the type takes this one's place, which `isSame` says. */
export const untilRepeated = <Type extends string>(
  output$: Observable<Action>,
  action$: Observable<Action>,
  type: Type,
  isSame: (later: ActionOf<Type>) => boolean,
) => untilLogout(output$, action$).pipe(takeUntil(action$.pipe(ofType(type), filter(isSame))));

/** Runs what has the same key one after the other, and all else at once. Whatever waits at a logout never runs. */
const createQueues = (action$: Observable<Action>) => {
  /** The last one under each key: its name, and when it has ended. */
  const last = new Map<string, { name?: string; ended: Promise<void> }>();
  const inTurn = (key: Id | undefined, run: () => Observable<Action>, name?: string): Observable<Action> => {
    if (key === undefined) return run();
    const before = last.get(String(key));
    let end: (() => void) | undefined;
    const own = { name, ended: new Promise<void>((resolve) => (end = resolve)) };
    last.set(String(key), own);
    const turn$ = before ? from(before.ended).pipe(ignoreElements()) : EMPTY;
    return untilLogout(concat(turn$, defer(run)), action$).pipe(
      finalize(() => {
        if (last.get(String(key)) === own) last.delete(String(key));
        end?.();
      }),
    );
  };
  return Object.assign(inTurn, { lastIn: (key: Id | undefined) => last.get(String(key))?.name });
};

const allQueues = new WeakMap<Observable<Action>, ReturnType<typeof createQueues>>();

/** The queues that all effect handlers of a store share. */
export const queuesOf = (action$: Observable<Action>) => {
  const queues = allQueues.get(action$) ?? createQueues(action$);
  allQueues.set(action$, queues);
  return queues;
};
