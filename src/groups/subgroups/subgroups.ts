/*
 * Holds the subgroups of each parent group: the actions, reducer, loading epic and selector for
 * one nested list. Responses are normalized with the groups schema, and the selector joins the ids
 * kept under a parent with the shared groups map, so the records themselves are not read from this
 * slice.
 */
import { createSelector } from 'reselect';
import { createListEpic } from '@/store/effects';
import { listFamily } from '@/store/families';
import { entitiesFromCache, idsUnder, nestedListsOf } from '@/store/lists';
import { groupsSchema, normalized } from '@/store/records/schemas';
import { combine } from '@/store/slice';
import { getGroupsMap } from '../cache/selectors';
import { groupPages } from '../queries';

export const filters = ['all'] as const;

const subgroupsList = listFamily('SUBGROUP', normalized(groupsSchema), { parent: 'parent' });

export const {
  requested: subgroupsRequested,
  loading: subgroupsLoading,
  success: subgroupsSuccess,
  fail: subgroupsFailure,
} = subgroupsList;

/**
 * Adds the fields of these actions to the app-wide action type by declaration merging.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof subgroupsList> {}
}

export const subgroups = combine(nestedListsOf(filters, 'SUBGROUP', 'parent'));

export const loadSubGroups = createListEpic({ ...subgroupsList.rules, ...groupPages, slice: 'subgroups' });

export const getSubgroups = createSelector([idsUnder('subgroups'), getGroupsMap], entitiesFromCache);
