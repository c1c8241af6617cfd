import { List } from 'immutable';
import type { Action } from '../action';
import type { LoadingState } from './listState';

/** A list that holds its records itself, kept per key in a map by the feature that uses it. */
export interface DataListState<Item = any> {
  data: List<Item>;
  loadingState: LoadingState;
  error: unknown;
  isLastPage: boolean;
  lastLoadedPage: number;
  count: number;
}

export const initialListState: DataListState = {
  data: List(),
  loadingState: 'idle',
  error: null,
  isLastPage: false,
  lastLoadedPage: 0,
  count: 0,
};

type Update = (state: DataListState) => DataListState;

export const updateListStateLoading =
  ({ refresh }: Action): Update =>
  (state) => ({ ...state, loadingState: refresh ? 'refreshing' : 'loading', error: null });

export const updateListStateSuccess =
  ({ refresh, data, isLastPage, lastLoadedPage }: Action): Update =>
  (state) => ({
    ...state,
    data: refresh ? List(data) : state.data.concat(data),
    loadingState: 'idle',
    isLastPage,
    lastLoadedPage,
  });

export const updateListStateFailure =
  ({ error }: Action): Update =>
  (state) => ({ ...state, loadingState: 'idle', error });
