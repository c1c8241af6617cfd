import { List } from 'immutable';
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { entitiesFromCache, mapDefaultSubFilters, type ListState } from '@/store/lists';
import type { RootState } from '@/store/state';

const { forumsHooksApi } = getExternalCodeSetup();

export const defaultForumFilter = forumsHooksApi.defaultFilter;

export const forumOrderbySubfilters = mapDefaultSubFilters(
  forumsHooksApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
  'forums',
);
const subFilters = { orderby: forumOrderbySubfilters };
export const getForumSubFilters = () => subFilters;

export const getForumsMap = ({ forumsCache }: RootState) => forumsCache.byId;

const none = List<Id>();

export const getForums = createSelector(
  [
    ({ forums }: RootState, filter: string) => (forums as unknown as Record<string, ListState>)[filter]?.ids ?? none,
    getForumsMap,
  ],
  entitiesFromCache,
);
