/*
 * Supplies the empty state and the updates for a paged list of whole records. Each update takes
 * the fields of an action first and returns a function from state to state, which suits a map's
 * `update`. None of them touches `count`.
 */
import { List } from 'immutable';
import type { LoadingState } from './listState';

/** A list that holds records instead of ids. A feature keeps one per key in a map. */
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

interface DataPage {
  refresh?: boolean;
  data: readonly unknown[];
  isLastPage: boolean;
  lastLoadedPage: number;
}

type Update = (state: DataListState) => DataListState;

export const updateListStateLoading =
  ({ refresh }: { refresh?: boolean }): Update =>
  (state) => ({ ...state, loadingState: refresh ? 'refreshing' : 'loading', error: null });

/**
 * A refresh replaces the rows; any other page is appended without a search for duplicates. `error`
 * stays as loading left it, null.
 */
export const updateListStateSuccess =
  ({ refresh, data, isLastPage, lastLoadedPage }: DataPage): Update =>
  (state) => ({
    ...state,
    data: refresh ? List(data) : state.data.concat(data),
    loadingState: 'idle',
    isLastPage,
    lastLoadedPage,
  });

export const updateListStateFailure =
  ({ error }: { error: unknown }): Update =>
  (state) => ({ ...state, loadingState: 'idle', error });
