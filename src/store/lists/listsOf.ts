import type { List } from 'immutable';
import type { Id } from '@/lib/id';
import type { Action, ActionOf } from '../action';
import { familyOf, type Family, type FamilyTypes, type TypesOf } from '../actionTypes';
import { combine, type Handlers, type Reducer } from '../slice';
import {
  createIdsReducer,
  createListReducers,
  createNestedIdsReducer,
  createNestedListReducers,
  type ListState,
  type NestedListState,
  type Overrides,
} from './listState';

interface ListOptions<Filter, Ids> {
  /** Types that make the paging start over, beside `defaultResetActions`. */
  resetOn?: readonly string[];
  /** What changes a filter's ids beside loading them, such as deleting an item. */
  changeIds?: (filter: Filter) => Handlers<Ids>;
}

const eachFilter = <Filter extends string, Value>(filters: readonly Filter[], create: (filter: Filter) => Value) =>
  Object.fromEntries(filters.map((filter) => [filter, create(filter)])) as Record<Filter, Value>;

/** A whole list for each filter: the usual slice of a feature, as in `listsOf(['all', 'personal'], 'GROUPS_FETCH')`. */
export const listsOf = <const Filter extends string>(
  filters: readonly Filter[],
  family: Family,
  { resetOn = [], changeIds, overrides }: ListOptions<Filter, List<Id>> & { overrides?: Overrides } = {},
) => {
  const { request, loading, success, failure }: FamilyTypes = familyOf(family);
  return eachFilter(filters, (filter): Reducer<ListState> =>
    combine({
      ids: createIdsReducer(filter, [success], changeIds?.(filter)),
      ...createListReducers(filter, [request], [loading], [success], [failure], resetOn, overrides),
    }),
  );
};

/** A field of the family's request, which says whose list it is. */
export type ParentField<Stem extends Family> = keyof ActionOf<TypesOf<Stem>['request']> & string;

/** Lists that exist once per parent: `nestedListsOf(['all'], 'GROUP_MEMBERS_FETCH', 'groupId')`. */
export const nestedListsOf = <const Filter extends string, const Stem extends Family>(
  filters: readonly Filter[],
  family: Stem,
  parent: NoInfer<ParentField<Stem>>,
  { resetOn = [], changeIds }: ListOptions<Filter, NestedListState['ids']> = {},
) => {
  const { request, loading, success, failure }: FamilyTypes = familyOf<Family>(family);
  const keyOf = (action: Action) => (action as Action & Record<string, Id>)[parent as string]!;
  return eachFilter(filters, (filter): Reducer<NestedListState> =>
    combine({
      ids: createNestedIdsReducer(filter, keyOf, [success], changeIds?.(filter)),
      ...createNestedListReducers(filter, keyOf, [request], [loading], [success], [failure], resetOn),
    }),
  );
};
