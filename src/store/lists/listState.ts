import { List, Map } from 'immutable';
import type { Id } from '@/lib/id';
import { ActionTypes, familyOf, type Family } from '../actionTypes';
import type { Action } from '../action';
import { combine, on, slice, type Reducer } from '../slice';

export type LoadingState = 'idle' | 'loading' | 'refreshing';
/** A page as it came, with what the list's slice keeps of it. */
export interface LoadedPage<Item> {
  items: Item[];
  page: number;
  isLastPage: boolean;
  /** How many the site has in all. */
  count: number;
}

/** One filter of a paged list. */
export interface ListState<Ids = List<Id>> {
  ids: Ids;
  count: number;
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: LoadingState;
  errorMessage: string | null;
}

/** The same for a list that exists once per parent: every field is keyed by the parent's id as text. */
export interface NestedListState {
  ids: Map<string, List<Id>>;
  count: Map<string, number>;
  lastLoadedPage: Map<string, number>;
  isLastPage: Map<string, boolean>;
  loadingState: Map<string, LoadingState>;
  errorMessage: Map<string, string | null>;
}

export const defaultResetActions: readonly string[] = [
  ActionTypes.LOGOUT,
  ActionTypes.CHANGE_URL,
  ActionTypes.VIEW_AS_RESTORE_SUCCESS,
  ActionTypes.VIEW_AS_SWITCH_SUCCESS,
];

export const errorOf = ({ error, errorMessage }: Action): string => error || errorMessage || 'default';

type Types = readonly string[];
type Next<State> = (state: State, action: Action) => State;

/** What a field becomes on some types; `anyFilter` for those that concern every filter. The first rule wins. */
interface Rule<State> {
  types: Types;
  next: Next<State>;
  anyFilter?: boolean;
}

const field = <State>(initial: State, filter: string, rules: Rule<State>[], other?: Next<State>): Reducer<State> => {
  const otherwise = other ?? ((state: State) => state);
  const handlers = rules.reduceRight<Record<string, Next<State>>>(
    (later, { types, next, anyFilter }) => ({
      ...later,
      ...on(types, (state: State, action) =>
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

type Field = Exclude<keyof ListState, 'ids'>;

/** Custom handling of a field, for the actions that the standard rules leave alone. */
export type Overrides = { [Key in Field]?: (filter: string) => Next<ListState[Key]> };

export const createCountReducer = (filter: string, success: Types, other?: Next<number>) =>
  field(0, filter, [{ types: success, next: (_, { count }) => count }], other);

export const createLastLoadedPage = (filter: string, success: Types, resets: Types, other?: Next<number>) =>
  field(0, filter, [reset(resets, 0), { types: success, next: (_, { page }) => page }], other);

export const createIsLastPageReducer = (filter: string, success: Types, resets: Types, other?: Next<boolean>) =>
  field(false, filter, [reset(resets, false), { types: success, next: (_, { isLastPage }) => isLastPage }], other);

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

/** The five fields that every list keeps in the same way; a feature adds its `ids`. */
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
});

/** The ids that a success action brings: `response.result` of a normalised reply, or plain `ids`. */
const idsOf = ({ response, ids }: Action): Iterable<Id> => response?.result ?? ids ?? [];

/** A refresh replaces the list, any other page goes behind it. */
export const createIdsReducer = (
  filter: string,
  success: Types,
  other?: Next<List<Id>>,
  read: (action: Action) => Iterable<Id> = idsOf,
) =>
  field<List<Id>>(
    List<Id>(),
    filter,
    [{ types: success, next: (ids, action) => (action.refresh ? List<Id>() : ids).push(...read(action)) }],
    other,
  );

type KeyOf = (action: Action) => Id;

/** The five fields of a list per parent; `keyOf` reads the parent's id from the action. */
export const createNestedListReducers = (
  filter: string,
  keyOf: KeyOf,
  request: Types,
  loading: Types,
  success: Types,
  failure: Types,
  resets: Types,
) => {
  const set = <Value>(types: Types, value: (action: Action) => Value): Rule<Map<string, Value>> => ({
    types,
    next: (state, action) => state.set(String(keyOf(action)), value(action)),
  });
  const perParent = <Value>(...rules: Rule<Map<string, Value>>[]) => field(Map<string, Value>(), filter, rules);
  const empty = <Value>() => reset(resets, Map<string, Value>());

  return {
    count: perParent<number>(set(success, ({ count }) => count)),
    lastLoadedPage: perParent<number>(
      set(success, ({ page }) => page),
      empty(),
    ),
    isLastPage: perParent<boolean>(
      set(success, ({ isLastPage }) => isLastPage),
      empty(),
    ),
    loadingState: perParent<LoadingState>(
      set<LoadingState>(loading, ({ refresh }) => (refresh ? 'refreshing' : 'loading')),
      { types: [...success, ...failure], next: () => Map() },
      empty(),
    ),
    errorMessage: perParent<string | null>(
      set<string | null>(request, () => null),
      set<string | null>(failure, errorOf),
      empty(),
    ),
  };
};

type IdLists = NestedListState['ids'];

/** `changes` are the actions that change the lists beside loading them, such as those that delete an item. */
export const createNestedIdsReducer = (
  filter: string,
  keyOf: KeyOf,
  success: Types,
  changes: Record<string, Next<IdLists>> = {},
  read: (action: Action) => Iterable<Id> = idsOf,
): Reducer<IdLists> =>
  slice<IdLists>(Map(), {
    ...changes,
    ...on(success, (lists: IdLists, action) =>
      action.filter === filter
        ? lists.update(String(keyOf(action)), List(), (ids) =>
            (action.refresh ? List<Id>() : ids).push(...read(action)),
          )
        : lists,
    ),
  });

/** Lists move on a whole family of types, or on those named here. */
export type ListTypes = Family | { request: Types; loading: Types; success: Types; failure: Types; reset?: Types };

const typesOf = (types: ListTypes) => {
  if (typeof types !== 'string') return { reset: [], ...types };
  const { request, loading, success, failure } = familyOf(types);
  return { request: [request], loading: [loading], success: [success], failure: [failure], reset: [] };
};

const eachFilter = <Filter extends string, List>(filters: readonly Filter[], create: (filter: Filter) => List) =>
  Object.fromEntries(filters.map((filter) => [filter, create(filter)])) as Record<Filter, List>;

/** A whole list for each filter: the usual slice of a feature, as in `listsOf(['all', 'personal'], 'GROUPS_FETCH')`. */
export const listsOf = <const Filter extends string>(
  filters: readonly Filter[],
  types: ListTypes,
  overrides?: Overrides,
) => {
  const { request, loading, success, failure, reset: resets } = typesOf(types);
  return eachFilter(filters, (filter): Reducer<ListState> =>
    combine({
      ids: createIdsReducer(filter, success),
      ...createListReducers(filter, request, loading, success, failure, resets, overrides),
    }),
  );
};

export const nestedListsOf = <const Filter extends string>(
  filters: readonly Filter[],
  keyOf: KeyOf,
  types: ListTypes,
  changeIds?: Record<string, Next<IdLists>>,
) => {
  const { request, loading, success, failure, reset: resets } = typesOf(types);
  return eachFilter(filters, (filter): Reducer<NestedListState> =>
    combine({
      ids: createNestedIdsReducer(filter, keyOf, success, changeIds),
      ...createNestedListReducers(filter, keyOf, request, loading, success, failure, resets),
    }),
  );
};
