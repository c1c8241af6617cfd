import { merge, type Observable } from 'rxjs';
import { endWith, filter, map, take, takeWhile } from 'rxjs/operators';
import type { Action } from '@/store/action';

/** What a request leads to, unless its screen is left before: then the request is aborted and `exit` is said once. */
export const unlessLeft = (
  output$: Observable<Action>,
  action$: Observable<Action>,
  isLeaving: (action: Action) => boolean,
  exit: () => Action,
): Observable<Action> => {
  const exit$ = action$.pipe(filter(isLeaving), take(1), map(exit));
  // The one that ends first ends both.
  return merge(output$.pipe(endWith(undefined)), exit$.pipe(endWith(undefined))).pipe(
    takeWhile((action): action is Action => action !== undefined),
  );
};
