/*
 * Turns the ids held in the store into records by looking them up in the topic and reply caches.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { entitiesFromCache, idsUnder, mapDefaultSubFilters, withoutDeleted } from '@/store/lists';
import type { RootState } from '@/store/state';

/**
 * Computed once, when the module loads; a filter that custom code registers afterwards is not
 * applied.
 */
export const topicOrderbySubfilters = mapDefaultSubFilters(
  getExternalCodeSetup().topicsApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
  'topics',
);
const subFilters = { orderby: topicOrderbySubfilters };
export const getTopicSubFilters = () => subFilters;

export const getTopicsMap = ({ topicCache }: RootState) => topicCache.byId;
/** For lists, to which no topic comes back that was trashed or merged while the site answered. */
export const withTopicNews = withoutDeleted(getTopicsMap);
export const getRepliesCache = ({ repliesCache }: RootState) => repliesCache.byId;

const none = List<Id>();

export const getTopics = createSelector([idsUnder('topics'), getTopicsMap], entitiesFromCache);

/**
 * Takes whatever replies the window holds, without asking whose they are. `useReplies` compares
 * the window's topic first.
 */
export const getReplies = createSelector(
  [({ singleTopic }: RootState) => singleTopic.replies ?? none, getRepliesCache],
  entitiesFromCache,
);
