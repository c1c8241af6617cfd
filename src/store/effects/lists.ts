import { filter, type Observable } from 'rxjs';
import type { Action } from '../action';
import { ActionTypes } from '../actionTypes';
import { getListState, getNestedListState, type Id } from '../lists';
import type { RootState } from '../state';

type GetState = () => RootState;

/** Whether a list may load now: always on a refresh, else while it is idle and has more. */
export const listRequestFilter = (getState: GetState, key: string, { refresh, filter: list }: Action) => {
  if (refresh) return true;
  const { getLoadingState, getIsLastPage } = getListState(getState(), key);
  return getLoadingState(list) === 'idle' && !getIsLastPage(list);
};

export const nestedListRequestFilter = (
  getState: GetState,
  key: string,
  parentId: Id,
  { refresh, filter: list }: Action,
) => {
  if (refresh) return true;
  const { getLoadingState, getIsLastPage } = getNestedListState(getState(), key, parentId);
  return getLoadingState(list) === 'idle' && !getIsLastPage(list);
};

/** What ends a pending list request: a logout, or a search that takes its place. */
export const createRequestObservableCancel = (action$: Observable<Action>, requestType: string) =>
  action$.pipe(
    filter(({ type, searchTerm }) => type === ActionTypes.LOGOUT || (type === requestType && Boolean(searchTerm))),
  );

export const getPinnedPostFromActivities = <Activity extends { is_pinned?: unknown }>([first]: readonly Activity[]) =>
  first?.is_pinned ? first : undefined;
