import { defer, EMPTY, of, throwError, type Observable } from 'rxjs';
import { catchError, filter, map, tap } from 'rxjs/operators';
import { rememberAsker, type CancelableRequest, type SiteApiClient } from '@/api';
import { t } from '@/i18n';
import type { Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import type { Action } from '../action';
import { answerTo } from '../answers';
import type { IoOptions, RootState } from '../state';
import { errorToAction, getErrorMessage } from './errors';
import { asObservable } from './streams';

interface RecordRules<Item> {
  cached: (state: RootState, id: Id) => Item | undefined;
  send: (api: SiteApiClient, id: Id, state: RootState) => CancelableRequest<Item>;
  success: (item: Item) => Action;
  failure: (message: string, id: Id) => Action;
  /** A toast tells of the failure, wherever the record was asked for. */
  hasToast?: boolean;
}

interface Opening<Item> {
  /** Opens the record's screen. */
  show: (item: Item) => unknown;
  /** Dispatched in place of the success when the record was cached. */
  whenCached?: (item: Item) => Action;
}

/** A press that opens nothing says why. */
const tellOpeningFailed = (error: unknown) => alert(t('home:somethingWrong'), getErrorMessage(error));

/** Loads one record by its id, for use inside effect handlers. */
export const createRecordLoader = <Item>(rules: RecordRules<Item>) => {
  const { cached, send, success, failure, hasToast } = rules;
  type GetState = () => RootState;
  /** Somebody who has logged in meanwhile gets neither the record nor its failure. */
  const request = (getState: GetState, id: Id, io: IoOptions) =>
    defer(() => {
      const isSameAsker = rememberAsker();
      return asObservable(send(io.getApi(getState().config), id, getState())).pipe(
        filter(isSameAsker),
        catchError((error: unknown) => (isSameAsker() ? throwError(() => error) : EMPTY)),
      );
    });
  const toAction = (getState: GetState, item$: Observable<Item>, id: Id): Observable<Action> =>
    defer(() => {
      const asked = getState();
      return item$.pipe(
        map((item) => answerTo(asked, success(item))),
        catchError((error: unknown) => of(errorToAction(error, (message) => failure(message, id)))),
      );
    });

  return {
    /** Always asks the site, and emits the success or the failure. */
    load: (getState: GetState, id: Id, io: IoOptions) => toAction(getState, request(getState, id, io), id),

    /** Shows a cached record at once, and any other as soon as it is loaded, unless somebody has gone on meanwhile. */
    open: (getState: GetState, id: Id, io: IoOptions, { show, whenCached }: Opening<Item>): Observable<Action> => {
      const known = cached(getState(), id);
      if (!known) {
        const isStillThere = io.navigationService.rememberPlace();
        const opened$ = request(getState, id, io).pipe(
          tap({
            next: (item) => isStillThere() && show(item),
            error: (error) => !hasToast && isStillThere() && tellOpeningFailed(error),
          }),
        );
        return toAction(getState, opened$, id);
      }
      show(known);
      return whenCached ? of(whenCached(known)) : EMPTY;
    },

    /** Emits the record itself, from the cache or the site. When the request fails, it says so and emits nothing. */
    find: (getState: GetState, id: Id, io: IoOptions): Observable<Item> => {
      const known = cached(getState(), id);
      if (known) return of(known);
      const isStillThere = io.navigationService.rememberPlace();
      return request(getState, id, io).pipe(
        catchError((error: unknown) => {
          if (isStillThere()) tellOpeningFailed(error);
          return EMPTY;
        }),
      );
    },
  };
};
