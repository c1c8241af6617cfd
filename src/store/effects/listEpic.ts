import { concat, EMPTY, of, type Observable } from 'rxjs';
import { catchError, filter, mergeMap, takeUntil } from 'rxjs/operators';
import type { CancelableRequest, Query, SiteApiClient, SiteResponse } from '@/api';
import type { Id } from '@/lib/id';
import type { Action } from '../action';
import { errorToAction, getCountFromHeaders } from './errors';
import { getLastLoadedPage, getNestedLastLoadedPage, type LoadedPage } from '../lists';
import type { RootState } from '../state';
import { createRequestObservableCancel, listRequestFilter, nestedListRequestFilter } from './lists';
import { asObservable, createColdObservable } from './streams';
import type { Epic, Thunk } from './epic';

export type ListQuery = Query & { per_page: number };

interface ListRules<Item> {
  /** The action type that asks for a page. */
  request: string;
  /** The state key of the list. */
  slice: keyof RootState;
  /** For lists that exist once per parent: the parent's id. */
  parentOf?: (action: Action) => Id;
  /** Sends every request, also while the list is loading or at its end. */
  isUnguarded?: boolean;
  params: (action: Action, page: number, state: RootState) => ListQuery;
  send: (api: SiteApiClient, params: ListQuery) => CancelableRequest<SiteResponse<Item[]>>;
  loading: (action: Action) => Action;
  success: (loaded: LoadedPage<Item>, action: Action) => Action;
  failure: (message: string, action: Action) => Action;
  /** What follows from the records, such as looking up the links in them. */
  andThen?: (items: Item[], state: RootState) => Observable<Action | Thunk>;
}

/** Loads a paged list page by page: the road of every list from its screen to the site and back. */
export const createListEpic =
  <Item>({ request, slice, parentOf, isUnguarded, andThen, ...rules }: ListRules<Item>): Epic =>
  (action$, { getState }, io) => {
    const mayLoad = (action: Action) =>
      isUnguarded ||
      (parentOf
        ? nestedListRequestFilter(getState, slice, parentOf(action), action)
        : listRequestFilter(getState, slice, action));
    const lastPage = (action: Action) =>
      parentOf
        ? getNestedLastLoadedPage(getState(), slice, parentOf(action))(action.filter)
        : getLastLoadedPage(getState(), slice)(action.filter);

    const isSameList = (one: Action, other: Action) =>
      one.filter === other.filter && String(parentOf?.(one)) === String(parentOf?.(other));

    const load = (action: Action) => {
      const page = action.refresh ? 1 : lastPage(action) + 1;
      const params = rules.params(action, page, getState());
      return asObservable(rules.send(io.getApi(getState().config), params)).pipe(
        mergeMap(({ data: items, headers }) => {
          const isLastPage = items.length < params.per_page;
          const success = rules.success({ items, page, isLastPage, count: getCountFromHeaders(headers) }, action);
          return concat(of(success), andThen?.(items, getState()) ?? EMPTY);
        }),
      );
    };

    return action$.pipe(
      filter((action) => action.type === request && mayLoad(action)),
      mergeMap((action) =>
        concat(
          of(rules.loading(action)),
          createColdObservable(() => load(action)).pipe(
            catchError((error: unknown) => of(errorToAction(error, (message) => rules.failure(message, action)))),
          ),
        ).pipe(
          // Whatever an older request still brings would mix with the rows of the newer one.
          takeUntil(
            createRequestObservableCancel(action$, request, (later) => isSameList(later, action) && mayLoad(later)),
          ),
        ),
      ),
    );
  };
