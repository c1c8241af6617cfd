import type { Map } from 'immutable';
import type { Id } from '@/lib/id';
import type { ListState, LoadingState, NestedListState } from './listState';

type State = Record<string, any>;
type Field = Exclude<keyof ListState, 'ids'>;

const read =
  <Key extends Field | 'isPulled'>(field: Key) =>
  (state: State, key: string) =>
  (filter: string): Key extends Field ? ListState[Key] : boolean | undefined =>
    state[key][filter][field];

export const getIsPulledState = read('isPulled');
export const getIsLastPage = read('isLastPage');
export const getLastLoadedPage = read('lastLoadedPage');
export const getLoadingState = read('loadingState');
export const getListErrorMessage = read('errorMessage');
export const getCount = read('count');

export const getListState = (state: State, key: string) => ({
  getIsPulledState: getIsPulledState(state, key),
  getIsLastPage: getIsLastPage(state, key),
  getLastLoadedPage: getLastLoadedPage(state, key),
  getLoadingState: getLoadingState(state, key),
  getErrorMessage: getListErrorMessage(state, key),
  getCount: getCount(state, key),
});

const readNested =
  <Value>(field: Exclude<keyof NestedListState, 'ids'>, missing: Value) =>
  (state: State, key: string, parentId: Id) =>
  (filter: string): Value =>
    (state[key][filter][field] as Map<string, Value>).get(String(parentId), missing);

export const getNestedIsLastPage = readNested('isLastPage', false);
export const getNestedLastLoadedPage = readNested('lastLoadedPage', 0);
export const getNestedLoadingState = readNested<LoadingState>('loadingState', 'idle');
export const getNestedErrorMessage = readNested<string | null>('errorMessage', null);
export const getNestedCount = readNested('count', 0);

export const getNestedListState = (state: State, key: string, parentId: Id) => ({
  getIsLastPage: getNestedIsLastPage(state, key, parentId),
  getLastLoadedPage: getNestedLastLoadedPage(state, key, parentId),
  getLoadingState: getNestedLoadingState(state, key, parentId),
  getErrorMessage: getNestedErrorMessage(state, key, parentId),
  getCount: getNestedCount(state, key, parentId),
});
