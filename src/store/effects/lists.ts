import { defer, EMPTY, filter, type Observable } from 'rxjs';
import type { Id } from '@/lib/id';
import type { Action, ActionOf } from '../action';
import {
  defaultResetActions,
  getListState,
  getNestedListState,
  getRowCount,
  pageAfterRemovals,
  type ListKey,
  type ListRequest,
  type NestedListKey,
} from '../lists';
import type { RootState } from '../state';

type GetState = () => RootState;

/** Whether a list may load now: always on a refresh, else while it is idle and has more. */
export const listRequestFilter = (getState: GetState, key: ListKey, { refresh, filter: list }: ListRequest) => {
  if (refresh) return true;
  const { getLoadingState, getIsLastPage } = getListState(getState(), key);
  return getLoadingState(list) === 'idle' && !getIsLastPage(list);
};

export const nestedListRequestFilter = (
  getState: GetState,
  key: NestedListKey,
  parentId: Id,
  { refresh, filter: list }: ListRequest,
) => {
  if (refresh) return true;
  const { getLoadingState, getIsLastPage } = getNestedListState(getState(), key, parentId);
  return getLoadingState(list) === 'idle' && !getIsLastPage(list);
};

/** Chooses the next page of the lists of a slice so that none of its rows is left out after others were removed. */
export const createPageFinder = (getState: GetState, key: ListKey | NestedListKey) => {
  /** How many rows each list had when its last page came. */
  const rowCounts = new Map<string, number>();
  const keyOf = (list: string, parentId?: Id) => `${list} ${String(parentId)}`;
  const countRows = (list: string, parentId?: Id) => getRowCount(getState(), key, list, parentId);
  return {
    nextPage: (lastLoadedPage: number, getPerPage: () => number, list: string, parentId?: Id) => {
      const removedCount = (rowCounts.get(keyOf(list, parentId)) ?? 0) - countRows(list, parentId);
      return removedCount > 0 ? pageAfterRemovals(lastLoadedPage, removedCount, getPerPage()) : lastLoadedPage + 1;
    },
    /**
     * Counts the rows, and those that were removed while the page was on its way. It emits nothing, and belongs right
     * behind the page's success.
     */
    countRows$: (list: string, parentId?: Id, removedCount = 0) =>
      defer(() => {
        rowCounts.set(keyOf(list, parentId), countRows(list, parentId) + removedCount);
        return EMPTY;
      }),
  };
};

/**
 * What cancels a pending list request: all that empties the lists, as a logout or "View as", since its rows were meant
 * for somebody else, and a request that replaces it, such as a search.
 */
export const createRequestObservableCancel = <Type extends string>(
  action$: Observable<Action>,
  requestType: Type,
  takesOver: (later: ActionOf<Type> & ListRequest) => boolean = ({ searchTerm }) => Boolean(searchTerm),
) =>
  action$.pipe(
    filter(
      (action) =>
        defaultResetActions.includes(action.type) ||
        (action.type === requestType && takesOver(action as ActionOf<Type> & ListRequest)),
    ),
  );

export const getPinnedPostFromActivities = <Activity extends { is_pinned?: unknown }>([first]: readonly Activity[]) =>
  first?.is_pinned ? first : undefined;
