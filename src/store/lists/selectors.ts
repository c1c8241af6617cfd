import { List as ImmutableList, type Map } from 'immutable';
import type { Id } from '@/lib/id';
import type { RootState } from '../state';
import type { ListState, LoadingState, NestedListState } from './listState';

type Field = Exclude<keyof ListState, 'ids'>;

/** `0 extends 1 & …` leaves out fields of type `any`, which would pass for anything. */
type FiltersOf<Slice, List> = {
  [Key in keyof Slice]-?: 0 extends 1 & Slice[Key] ? never : Slice[Key] extends List ? Key : never;
}[keyof Slice];

type KeysHolding<State, List> = {
  [Key in keyof State]: [FiltersOf<State[Key], List>] extends [never] ? never : Key;
}[keyof State] &
  string;

/** The keys of the slices that hold a list for each filter. */
export type ListKey<State = RootState> = KeysHolding<State, Pick<ListState, 'loadingState' | 'lastLoadedPage'>>;
/** The keys of the slices that hold a list per parent for each filter. */
export type NestedListKey<State = RootState> = KeysHolding<
  State,
  Pick<NestedListState, 'loadingState' | 'lastLoadedPage'>
>;

const listIn = <List>(state: unknown, key: string, filter: string) =>
  (state as Record<string, Record<string, List>>)[key]![filter]!;

type PulledList = ListState & { isPulled?: boolean };

const read =
  <Name extends Field | 'isPulled'>(field: Name) =>
  <State>(state: State, key: ListKey<State>) =>
  (filter: string) =>
    listIn<PulledList>(state, key, filter)[field];

export const getIsPulledState = read('isPulled');
export const getIsLastPage = read('isLastPage');
export const getLastLoadedPage = read('lastLoadedPage');
export const getLoadingState = read('loadingState');
export const getListErrorMessage = read('errorMessage');
export const getCount = read('count');
export const getSearchTerm = read('searchTerm');
export const getSubfilters = read('subfilters');

export const getListState = <State>(state: State, key: ListKey<State>) => ({
  getIsPulledState: getIsPulledState(state, key),
  getIsLastPage: getIsLastPage(state, key),
  getLastLoadedPage: getLastLoadedPage(state, key),
  getLoadingState: getLoadingState(state, key),
  getErrorMessage: getListErrorMessage(state, key),
  getCount: getCount(state, key),
  getSearchTerm: getSearchTerm(state, key),
  getSubfilters: getSubfilters(state, key),
});

const readNested =
  <Value>(field: Exclude<keyof NestedListState, 'ids'>, missing: Value) =>
  <State>(state: State, key: NestedListKey<State>, parentId: Id) =>
  (filter: string): Value =>
    (listIn<NestedListState>(state, key, filter)[field] as Map<string, Value> | undefined)?.get(String(parentId)) ??
    missing;

export const getNestedIsLastPage = readNested('isLastPage', false);
export const getNestedLastLoadedPage = readNested('lastLoadedPage', 0);
export const getNestedLoadingState = readNested<LoadingState>('loadingState', 'idle');
export const getNestedErrorMessage = readNested<string | null>('errorMessage', null);
export const getNestedCount = readNested('count', 0);
export const getNestedSearchTerm = readNested<string | undefined>('searchTerm', undefined);
export const getNestedSubfilters = readNested<object | undefined>('subfilters', undefined);

export const getNestedListState = <State>(state: State, key: NestedListKey<State>, parentId: Id) => ({
  getIsLastPage: getNestedIsLastPage(state, key, parentId),
  getLastLoadedPage: getNestedLastLoadedPage(state, key, parentId),
  getLoadingState: getNestedLoadingState(state, key, parentId),
  getErrorMessage: getNestedErrorMessage(state, key, parentId),
  getCount: getNestedCount(state, key, parentId),
  getSearchTerm: getNestedSearchTerm(state, key, parentId),
  getSubfilters: getNestedSubfilters(state, key, parentId),
});

interface Rows {
  size: number;
}

/** How many rows a list holds: ids or, in a group's member list, records. */
export const getRowCount = (state: unknown, key: string, filter: string, parentId?: Id) => {
  const list = listIn<{ ids?: Rows; members?: Rows } | undefined>(state, key, filter);
  const rows = list?.ids ?? list?.members;
  return (parentId === undefined ? rows : (rows as Map<string, Rows> | undefined)?.get(String(parentId)))?.size ?? 0;
};

const noIds = ImmutableList<Id>();

/** The selector of the ids for a filter in a slice of lists without parents. */
export const idsIn =
  (key: ListKey) =>
  (state: RootState, filter: string): ImmutableList<Id> =>
    listIn<ListState | undefined>(state, key, filter)?.ids ?? noIds;

/** The selector of the ids for a filter and a parent (forum, group, member or tag) in a slice of nested lists. */
export const idsUnder =
  (key: NestedListKey) =>
  (state: RootState, filter: string, parentId: Id): ImmutableList<Id> =>
    listIn<NestedListState | undefined>(state, key, filter)?.ids.get(String(parentId)) ?? noIds;
