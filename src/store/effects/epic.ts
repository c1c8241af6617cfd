import { concat, of, throwError, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap } from 'rxjs/operators';
import type { CancelableRequest, SiteApiClient } from '@/api';
import type { Id } from '@/lib/id';
import type { Action, ActionOf } from '../action';
import { answerTo } from '../answers';
import type { IoOptions, RootState } from '../state';
import { reportToSender } from './follow';
import { asObservable, ofType, queuesOf, untilLogout } from './streams';

/** A thunk: the store calls it and returns its result. */
export type Thunk<Result = unknown> = (dispatch: Dispatch, getState: () => RootState, io: IoOptions) => Result;

export interface Dispatch {
  <Result>(action: Thunk<Result>): Result;
  <Made extends Action>(action: Made): unknown;
}

export interface StoreAccess {
  getState: () => RootState;
  dispatch: Dispatch;
}

/** An effect handler (epic): receives every action after the reducers, and emits further ones. */
export type Epic = (action$: Observable<Action>, store: StoreAccess, io: IoOptions) => Observable<Action | Thunk>;

/** What a step of a request gives: mostly one action, else several in their order, or none. */
type Emitted = Action | readonly Action[];

const each = (emitted: Emitted = []) => of(...[emitted].flat());

interface RequestEpic<Type extends string, Result> {
  /** The types that start a request; the builders get actions of these. Without it, `trigger` sees every action. */
  ofType?: Type | readonly Type[];
  /** Whether such an action starts one now. */
  trigger?: (action: ActionOf<Type>, state: RootState) => boolean;
  loadingActionBuilder?: (action: ActionOf<Type>, state: RootState) => Action;
  requestPromiseBuilder: (
    action: ActionOf<Type>,
    state: RootState,
    api: SiteApiClient,
    token: string | undefined,
    appId: string,
    appVersion: string,
  ) => CancelableRequest<Result>;
  successActionBuilder: (action: ActionOf<Type>, result: Result, state: RootState, asked: RootState) => Emitted;
  errorActionBuilder: (
    error: unknown,
    state: RootState,
    action: ActionOf<Type>,
    io: IoOptions,
    asked: RootState,
  ) => Emitted;
  /**
   * Requests for which it gives the same go one after the other, also those of other effect handlers. Whatever waits ends
   * with the session.
   */
  queue?: (action: ActionOf<Type>) => Id;
  /** A request is ignored if the one before it in its queue is of the same type: it would undo a toggle. */
  ignoresRepeated?: boolean;
  /** May end the request early. Where it isn't given, a logout does: the answer would reach the next member. */
  afterModifications?: (
    output$: Observable<Action>,
    action$: Observable<Action>,
    store: StoreAccess,
    action: ActionOf<Type>,
  ) => Observable<Action>;
}

/** Sends at once. An exception while building the request counts as its failure. */
const asResult = <Result>(send: () => CancelableRequest<Result>): Observable<Result> => {
  try {
    return asObservable(send());
  } catch (error) {
    return throwError(() => error);
  }
};

const startersOf = <Type extends string>(types: Type | readonly Type[] | undefined) =>
  types === undefined ? map((action: Action) => action as ActionOf<Type>) : ofType(...([types].flat() as Type[]));

/** One request for each action that matches `ofType` and `trigger`, in parallel with earlier ones. */
export const createRequestEpic =
  <Result, Type extends string = string>(rules: RequestEpic<Type, Result>): Epic =>
  (action$, store, io) => {
    const inTurn = queuesOf(action$);
    const request = (action: ActionOf<Type>) => {
      const asked = store.getState();
      const { config, auth } = asked;
      const loading = rules.loadingActionBuilder?.(action, store.getState());
      const result$ = asResult(() =>
        rules.requestPromiseBuilder(
          action,
          store.getState(),
          io.getApi(config),
          auth.token,
          config.app_id,
          config.app_version,
        ),
      );
      const output$ = concat(
        each(loading),
        result$.pipe(
          mergeMap((result) => each(rules.successActionBuilder(action, result, store.getState(), asked))),
          map((success) => answerTo(asked, success)),
          catchError((error: unknown) => each(rules.errorActionBuilder(error, store.getState(), action, io, asked))),
        ),
      );
      return (rules.afterModifications ?? untilLogout)(output$, action$, store, action);
    };
    return action$.pipe(
      startersOf(rules.ofType),
      filter((action) => rules.trigger?.(action, store.getState()) ?? rules.ofType !== undefined),
      filter((action) => !rules.ignoresRepeated || inTurn.lastIn(rules.queue?.(action)) !== action.type),
      mergeMap((action) => reportToSender(inTurn(rules.queue?.(action), () => request(action), action.type))),
    );
  };
