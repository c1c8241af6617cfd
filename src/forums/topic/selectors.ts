import { List } from 'immutable';
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { entitiesFromCache, mapDefaultSubFilters, type NestedListState } from '@/store/lists';
import type { RootState } from '@/store/state';

export const topicOrderbySubfilters = mapDefaultSubFilters(
  getExternalCodeSetup().topicsApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
  'topics',
);
const subFilters = { orderby: topicOrderbySubfilters };
export const getTopicSubFilters = () => subFilters;

export const getTopicsMap = ({ topicCache }: RootState) => topicCache.byId;
export const getRepliesCache = ({ repliesCache }: RootState) => repliesCache.byId;

const none = List<Id>();

/** Selects the ids for a filter and a parent (forum, member or tag) from a slice of nested lists. */
export const idsUnder =
  (slice: 'topics' | 'profileTopics' | 'profileReplies' | 'tagTopics') =>
  (state: RootState, filter: string, parentId: Id): List<Id> =>
    (state[slice] as unknown as Record<string, NestedListState>)[filter]?.ids.get(String(parentId)) ?? none;

export const getTopics = createSelector([idsUnder('topics'), getTopicsMap], entitiesFromCache);

export const getReplies = createSelector(
  [({ singleTopic }: RootState) => singleTopic.replies ?? none, getRepliesCache],
  entitiesFromCache,
);
