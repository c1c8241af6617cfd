/*
 * Reads forums and their sort orders for the screens. The lists hold only ids, so getForums joins
 * them with the cached records, and memoizing keeps its result until the ids or the cache change.
 */
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import { entitiesFromCache, idsIn, mapDefaultSubFilters } from '@/store/lists';
import type { RootState } from '@/store/state';

const { forumsHooksApi } = getExternalCodeSetup();

export const defaultForumFilter = forumsHooksApi.defaultFilter;

export const forumOrderbySubfilters = mapDefaultSubFilters(
  forumsHooksApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
  'forums',
);
/**
 * Kept outside the getter so that each call returns the same object.
 */
const subFilters = { orderby: forumOrderbySubfilters };
export const getForumSubFilters = () => subFilters;

export const getForumsMap = ({ forumsCache }: RootState) => forumsCache.byId;

export const getForums = createSelector([idsIn('forums'), getForumsMap], entitiesFromCache);
