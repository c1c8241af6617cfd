import { concat, EMPTY, of, type Observable } from 'rxjs';
import { catchError, filter, mergeMap, takeUntil } from 'rxjs/operators';
import { getCountFromHeaders, type CancelableRequest, type Query, type SiteApiClient, type SiteResponse } from '@/api';
import type { Id } from '@/lib/id';
import type { Action, ActionOf } from '../action';
import { answerTo } from '../answers';
import { errorToAction } from './errors';
import {
  getLastLoadedPage,
  getNestedLastLoadedPage,
  listLoadCancelled,
  type ListKey,
  type ListRequest,
  type LoadedPage,
  type NestedListKey,
  type WithNews,
} from '../lists';
import type { RootState } from '../state';
import { createPageFinder, createRequestObservableCancel, listRequestFilter, nestedListRequestFilter } from './lists';
import { asObservable, createColdObservable, unlessLeft } from './streams';
import type { Epic, Thunk } from './epic';

export type ListQuery = Query & { per_page: number };

type Request<Type extends string> = ActionOf<Type> & ListRequest;

interface ListRules<Type extends string, Item> {
  /** The action type that asks for a page. */
  request: Type;
  /** The state key of the list. */
  slice: ListKey | NestedListKey;
  /** For lists that exist once per parent: the parent's id. */
  parentOf?: (action: Request<Type>) => Id;
  /** Sends every request, also while the list is loading or at its end. */
  isUnguarded?: boolean;
  /** Whether a later action, such as leaving the screen, cancels a request. The list is idle again then. */
  isCancelledBy?: (later: Action, action: Request<Type>) => boolean;
  params: (action: Request<Type>, page: number, state: RootState) => ListQuery;
  send: (
    api: SiteApiClient,
    params: ListQuery,
    action: Request<Type>,
  ) => CancelableRequest<Pick<SiteResponse<Item[]>, 'data' | 'headers'>>;
  /** Leaves out what was deleted while the site answered: see `withoutDeleted`. */
  withNews?: WithNews<NoInfer<Item>>;
  /** The response header with the list's total, where it isn't the usual one. */
  countHeader?: string;
  loading: (action: Request<Type>) => Action;
  success: (loaded: LoadedPage<Item>, action: Request<Type>) => Action;
  failure: (message: string, action: Request<Type>) => Action;
  /** Loads what the page can't be shown without, as further fields of its success. Its failure is the page's. */
  alongWith?: (items: Item[], state: RootState, api: SiteApiClient, action: Request<Type>) => Observable<object>;
  /** Follow-up actions for the loaded records, such as looking up the links in them. */
  andThen?: (items: Item[], state: RootState) => Observable<Action | Thunk>;
}

/** The effect handler of a paged list: requests the next page and dispatches the result. */
export const createListEpic =
  <Item, Type extends string>({
    request,
    slice,
    parentOf,
    isUnguarded,
    isCancelledBy,
    alongWith,
    andThen,
    ...rules
  }: ListRules<Type, Item>): Epic =>
  (action$, { getState }, io) => {
    const mayLoad = (action: Request<Type>) =>
      isUnguarded ||
      (parentOf
        ? nestedListRequestFilter(getState, slice as NestedListKey, parentOf(action), action)
        : listRequestFilter(getState, slice as ListKey, action));
    const lastPage = (action: Request<Type>) =>
      parentOf
        ? getNestedLastLoadedPage(getState(), slice as NestedListKey, parentOf(action))(action.filter)
        : getLastLoadedPage(getState(), slice as ListKey)(action.filter);

    const isSameList = (one: Request<Type>, other: Request<Type>) =>
      one.filter === other.filter && String(parentOf?.(one)) === String(parentOf?.(other));

    const { nextPage, countRows$ } = createPageFinder(getState, slice);
    const pageAfter = (action: Request<Type>) => {
      const lastLoadedPage = lastPage(action);
      const getPerPage = () => rules.params(action, lastLoadedPage + 1, getState()).per_page;
      return nextPage(lastLoadedPage, getPerPage, action.filter, parentOf?.(action));
    };

    const load = (action: Request<Type>) => {
      const page = action.refresh ? 1 : pageAfter(action);
      const asked = getState();
      const params = rules.params(action, page, asked);
      const api = io.getApi(getState().config);
      return asObservable(rules.send(api, params, action)).pipe(
        mergeMap(({ data, headers }) => {
          const items = rules.withNews?.(data, asked, getState()) ?? data;
          const isLastPage = data.length < params.per_page;
          const success = rules.success(
            { items, page, isLastPage, count: getCountFromHeaders(headers, rules.countHeader) },
            action,
          );
          // A first page that was put in front of the others leaves the later ones as they were.
          const count$ =
            'isFront' in success ? EMPTY : countRows$(action.filter, parentOf?.(action), data.length - items.length);
          return (alongWith?.(items, getState(), api, action) ?? of({})).pipe(
            mergeMap((fields) => {
              const page = answerTo(asked, { ...success, ...fields, subfilters: action.subfilters });
              return concat(of(page), count$, andThen?.(items, getState()) ?? EMPTY);
            }),
          );
        }),
      );
    };

    return action$.pipe(
      filter((action): action is Request<Type> => action.type === request),
      filter(mayLoad),
      mergeMap((action) => {
        const loading = rules.loading(action);
        const output$ = concat(
          of(loading),
          createColdObservable(() => load(action)).pipe(
            catchError((error: unknown) => of(errorToAction(error, (message) => rules.failure(message, action)))),
          ),
        );
        const isCancelling = (later: Action) => isCancelledBy?.(later, action) ?? false;
        return unlessLeft(output$, action$, isCancelling, () => listLoadCancelled(loading)).pipe(
          // Cancel the older request: its late rows would mix with those of the newer one.
          takeUntil(
            createRequestObservableCancel(action$, request, (later) => isSameList(later, action) && mayLoad(later)),
          ),
        );
      }),
    );
  };
