import { filter, type Observable } from 'rxjs';
import type { Id } from '@/lib/id';
import type { Action } from '../action';
import { ActionTypes } from '../actionTypes';
import { getListState, getNestedListState } from '../lists';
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

/** What ends a pending list request: a logout, or a later request that takes its place, as a search does. */
export const createRequestObservableCancel = (
  action$: Observable<Action>,
  requestType: string,
  takesOver: (later: Action) => boolean = ({ searchTerm }) => Boolean(searchTerm),
) =>
  action$.pipe(
    filter((action) => action.type === ActionTypes.LOGOUT || (action.type === requestType && takesOver(action))),
  );

export const getPinnedPostFromActivities = <Activity extends { is_pinned?: unknown }>([first]: readonly Activity[]) =>
  first?.is_pinned ? first : undefined;
