/*
 * Reads the directory's part of the store: details, group types, the groups of one filter and the
 * sub-filters on offer. The two createSelector results are rebuilt when one of their inputs
 * changes, so components get the same reference in between.
 */
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import { getPlatformSettings, Settings } from '@/store/config';
import {
  entitiesFromCache,
  groupTypesToSubFilters,
  mapDefaultSubFilters,
  removeEmptySubFilters,
  subFiltersFromDetailSubFilters,
  type SubFilters,
} from '@/store/lists';
import type { RootState } from '@/store/state';
import { getGroupsMap } from '../cache/selectors';

/**
 * Stands in for the type filters while the details hold no sub-filters.
 */
export const defaultTypeFilters = mapDefaultSubFilters(['active', 'popular', 'newest', 'alphabetical'], 'groups');

export const getDetails = ({ socialGroups }: RootState) => socialGroups.details;
export const getGroupTypes = ({ socialGroups }: RootState) => socialGroups.types.data;

export const areGroupTypesEnabled = (state: RootState) =>
  Boolean(getPlatformSettings(state)[Settings.ENABLE_GROUP_TYPE_CREATION]);

/**
 * Just 'personal' has an id list of its own; 'popular', for example, reads `all.ids` like the
 * other filters.
 */
export const getGroups = createSelector(
  [
    ({ socialGroups }: RootState, filter: string) => socialGroups[filter === 'personal' ? filter : 'all'].ids,
    getGroupsMap,
  ],
  entitiesFromCache,
);

/**
 * With types switched off, `group_type` is an empty list. Custom code gets the finished object and
 * has the last word on it.
 */
export const getGroupsSubFilters = createSelector(
  [(state: RootState) => getDetails(state).subfilters, getGroupTypes, areGroupTypesEnabled],
  (subfilters, types, hasTypes): SubFilters =>
    getExternalCodeSetup().groupsListHooksApi.subFilterProps(
      removeEmptySubFilters({
        type: subfilters ? subFiltersFromDetailSubFilters({ subfilters }) : defaultTypeFilters,
        group_type: hasTypes ? groupTypesToSubFilters(types) : [],
      }),
    ),
);
