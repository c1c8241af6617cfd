import { List, Map } from 'immutable';
import type { Id } from '@/lib/id';
import { ActionTypes } from '../actionTypes';
import type { Action, ActionOf } from '../action';
import { on, slice, type Handlers, type Reducer, type Rows } from '../slice';

export type LoadingState = 'idle' | 'loading' | 'refreshing';
/** A loaded page, with the fields that the list's slice stores. */
export interface LoadedPage<Item> {
  items: Item[];
  page: number;
  isLastPage: boolean;
  /** The total number of items on the site. */
  count: number;
}

/** What every request for a page carries. */
export interface ListRequest extends Action {
  filter: string;
  refresh?: boolean;
  searchTerm?: string;
  subfilters?: object;
}

/** What the list reducers read, each field from the types that carry it. */
interface ListAction extends Action {
  filter?: string;
  refresh?: boolean;
  silent?: boolean;
  isFront?: boolean;
  page?: number;
  isLastPage?: boolean;
  count?: number;
  response?: { result?: Iterable<Id> };
  courseCategoriesNormalized?: { result?: Iterable<Id> };
  ids?: Iterable<Id>;
  error?: string;
  errorMessage?: string;
  searchTerm?: string;
  subfilters?: object;
  loadingType?: string;
}

const LIST_LOAD_CANCELLED = 'LIST_LOAD_CANCELLED';

/** Undoes a loading action: its list is idle again, with the rows that it had. */
export const listLoadCancelled = (loading: Action) => ({
  ...loading,
  type: LIST_LOAD_CANCELLED,
  loadingType: loading.type,
});

/** One filter of a paged list. */
export interface ListState<Ids = List<Id>> {
  ids: Ids;
  count: number;
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: LoadingState;
  errorMessage: string | null;
  /** What its rows were searched for, if that is known. Several screens may show the list. */
  searchTerm?: string;
  /** What they were filtered and sorted by, if that is known. */
  subfilters?: object;
}

/** A list that exists once per parent: every field is keyed by the parent's id as text. */
export interface NestedListState {
  ids: Map<string, List<Id>>;
  count: Map<string, number>;
  lastLoadedPage: Map<string, number>;
  isLastPage: Map<string, boolean>;
  loadingState: Map<string, LoadingState>;
  errorMessage: Map<string, string | null>;
  searchTerm: Map<string, string | undefined>;
  subfilters: Map<string, object | undefined>;
}

export const defaultResetActions: readonly string[] = [
  ActionTypes.LOGOUT,
  ActionTypes.CHANGE_URL,
  ActionTypes.VIEW_AS_RESTORE_SUCCESS,
  ActionTypes.VIEW_AS_SWITCH_SUCCESS,
  ActionTypes.SESSION_RESUMED,
];

export const errorOf = ({ error, errorMessage }: ListAction): string => error || errorMessage || 'default';

type Types = readonly string[];
type Next<State> = (state: State, action: ListAction) => State;

/** A field's next value for some action types; with `anyFilter`, in every filter's list. The first match wins. */
interface Rule<State> {
  types: Types;
  next: Next<State>;
  anyFilter?: boolean;
}

const field = <State>(initial: State, filter: string, rules: Rule<State>[], other?: Next<State>): Reducer<State> => {
  const otherwise = other ?? ((state: State) => state);
  const handlers = rules.reduceRight<Rows<State>>(
    (later, { types, next, anyFilter }) => ({
      ...later,
      ...on(types, (state: State, action: ListAction) =>
        anyFilter || action.filter === filter ? next(state, action) : otherwise(state, action),
      ),
    }),
    {},
  );
  const standard = slice(initial, handlers);
  if (!other) return standard;
  return (state = initial, action) =>
    Object.hasOwn(handlers, action.type) ? standard(state, action) : other(state, action);
};

const reset = <State>(types: Types, initial: State): Rule<State> => ({
  types: [...types, ...defaultResetActions],
  next: () => initial,
  anyFilter: true,
});

const cancelled = <State>(loading: Types, next: Next<State>): Rule<State> => ({
  types: [LIST_LOAD_CANCELLED],
  next: (state, action) => (loading.includes(action.loadingType ?? '') ? next(state, action) : state),
});

type Field = Exclude<keyof ListState, 'ids'>;

/** Custom handling of a field, for the actions that the standard rules leave alone. */
export type Overrides = {
  [Key in Field]?: (filter: string) => (state: ListState[Key], action: Action) => ListState[Key];
};

export const createCountReducer = (filter: string, success: Types, other?: Next<number>) =>
  field(0, filter, [{ types: success, next: (_, { count = 0 }) => count }], other);

export const createLastLoadedPage = (filter: string, success: Types, resets: Types, other?: Next<number>) =>
  field(0, filter, [reset(resets, 0), { types: success, next: (_, { page = 0 }) => page }], other);

export const createIsLastPageReducer = (filter: string, success: Types, resets: Types, other?: Next<boolean>) =>
  field(
    false,
    filter,
    [reset(resets, false), { types: success, next: (_, { isLastPage = false }) => isLastPage }],
    other,
  );

export const createLoadingStateReducer = (
  filter: string,
  loading: Types,
  success: Types,
  failure: Types,
  resets: Types,
  other?: Next<LoadingState>,
) =>
  field<LoadingState>(
    'idle',
    filter,
    [
      reset<LoadingState>(resets, 'idle'),
      { types: loading, next: (_, { refresh, silent }) => (refresh && !silent ? 'refreshing' : 'loading') },
      { types: [...success, ...failure], next: () => 'idle' },
      cancelled<LoadingState>(loading, () => 'idle'),
    ],
    other,
  );

export const createErrorMessageReducer = (
  filter: string,
  request: Types,
  failure: Types,
  resets: Types,
  other?: Next<string | null>,
) =>
  field<string | null>(
    null,
    filter,
    [
      reset<string | null>(resets, null),
      { types: request, next: () => null },
      { types: failure, next: (_, action) => errorOf(action) },
    ],
    other,
  );

/** The fields that every list keeps in the same way; a feature adds its `ids`. */
export const createListReducers = (
  filter: string,
  request: Types,
  loading: Types,
  success: Types,
  failure: Types,
  resets: Types,
  overrides: Overrides = {},
) => ({
  count: createCountReducer(filter, success, overrides.count?.(filter)),
  lastLoadedPage: createLastLoadedPage(filter, success, resets, overrides.lastLoadedPage?.(filter)),
  isLastPage: createIsLastPageReducer(filter, success, resets, overrides.isLastPage?.(filter)),
  loadingState: createLoadingStateReducer(filter, loading, success, failure, resets, overrides.loadingState?.(filter)),
  errorMessage: createErrorMessageReducer(filter, request, failure, resets, overrides.errorMessage?.(filter)),
  searchTerm: field<string | undefined>(undefined, filter, [
    { types: success, next: (_, action) => action.searchTerm },
  ]),
  subfilters: field<object | undefined>(undefined, filter, [
    { types: success, next: (_, action) => action.subfilters },
  ]),
});

/**
 * The ids that a success action brings: `response.result` of a normalised reply, or plain `ids`. Course categories come
 * under a name of their own, since their courses come with them.
 */
const idsOf = ({ response, courseCategoriesNormalized, ids }: ListAction): Iterable<Id> =>
  (response ?? courseCategoriesNormalized)?.result ?? ids ?? [];

/** Appends a page. It repeats some ids if the site's items have moved since the last one came. */
export const appendIds = (ids: List<Id>, page: Iterable<Id>) => {
  const held = new Set(ids);
  return ids.concat([...page].filter((id) => !held.has(id)));
};

/** A refresh replaces the list, items that were just posted go in front, and any other page is appended. */
const withPage = (ids: List<Id>, action: ListAction) => {
  const page = List(idsOf(action));
  if (action.refresh) return page;
  return action.isFront ? page.concat(ids.filter((id) => !page.includes(id))) : appendIds(ids, page);
};

/** `changes` are the actions that change the list beside loading it, such as those that delete an item. */
export const createIdsReducer = (filter: string, success: Types, changes: Handlers<List<Id>> = {}) =>
  slice<List<Id>>(List(), {
    ...(changes as Rows<List<Id>>),
    ...on(success, (ids: List<Id>, action: ListAction) => (action.filter === filter ? withPage(ids, action) : ids)),
  });

type KeyOf<Type extends string> = (action: ActionOf<Type>) => Id;

/** The reducers of a list that exists once per parent; `keyOf` reads the parent's id from the action. */
export const createNestedListReducers = <Type extends string>(
  filter: string,
  keyOf: KeyOf<Type>,
  request: readonly Type[],
  loading: readonly Type[],
  success: readonly Type[],
  failure: readonly Type[],
  resets: Types,
) => {
  const parentOf = (action: Action) => String(keyOf(action as ActionOf<Type>));
  const set = <Value>(types: Types, value: (action: ListAction) => Value): Rule<Map<string, Value>> => ({
    types,
    next: (state, action) => state.set(parentOf(action), value(action)),
  });
  const perParent = <Value>(...rules: Rule<Map<string, Value>>[]) => field(Map<string, Value>(), filter, rules);
  const empty = <Value>() => reset(resets, Map<string, Value>());

  return {
    count: perParent<number>(set(success, ({ count = 0 }) => count)),
    lastLoadedPage: perParent<number>(
      set(success, ({ page = 0 }) => page),
      empty(),
    ),
    isLastPage: perParent<boolean>(
      set(success, ({ isLastPage = false }) => isLastPage),
      empty(),
    ),
    loadingState: perParent<LoadingState>(
      set<LoadingState>(loading, ({ refresh }) => (refresh ? 'refreshing' : 'loading')),
      { types: [...success, ...failure], next: () => Map() },
      cancelled(loading, (states, action) => states.delete(parentOf(action))),
      empty(),
    ),
    errorMessage: perParent<string | null>(
      set<string | null>(request, () => null),
      set<string | null>(failure, errorOf),
      empty(),
    ),
    searchTerm: perParent<string | undefined>(set(success, ({ searchTerm }) => searchTerm)),
    subfilters: perParent<object | undefined>(set(success, ({ subfilters }) => subfilters)),
  };
};

type IdLists = NestedListState['ids'];

export const createNestedIdsReducer = <Type extends string>(
  filter: string,
  keyOf: KeyOf<Type>,
  success: readonly Type[],
  changes: Handlers<IdLists> = {},
) =>
  slice<IdLists>(Map(), {
    ...(changes as Rows<IdLists>),
    ...on(success as Types, (lists: IdLists, action: ListAction) =>
      action.filter === filter
        ? lists.update(String(keyOf(action as ActionOf<Type>)), List(), (ids) => withPage(ids, action))
        : lists,
    ),
  });
