import { defer, from, Observable, race, throwError, timer, type ObservableInput } from 'rxjs';
import { filter, map, mergeMap, take } from 'rxjs/operators';
import type { CancelableRequest } from '@/api';
import { makeAction, type Action } from '../action';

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

/** Does its work anew for each subscription, so that a retry sends a second request. */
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

/** A request that ends when its screen is left, with an action that says so. */
export const orLeft =
  (action$: Observable<Action>, exitType: string, leftType: string) =>
  (sent$: Observable<Action>): Observable<Action> =>
    race(
      sent$,
      action$.pipe(
        filter(({ type }) => type === exitType),
        take(1),
        map(() => makeAction(leftType)),
      ),
    );
