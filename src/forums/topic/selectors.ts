import { List } from 'immutable';
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import {
  entitiesFromCache,
  idsUnder,
  keepNewer,
  mapDefaultSubFilters,
  withoutDeleted,
  type WithNews,
} from '@/store/lists';
import type { RootState } from '@/store/state';

export const topicOrderbySubfilters = mapDefaultSubFilters(
  getExternalCodeSetup().topicsApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
  'topics',
);
const subFilters = { orderby: topicOrderbySubfilters };
export const getTopicSubFilters = () => subFilters;

export const getTopicsMap = ({ topicCache }: RootState) => topicCache.byId;
/** For records that the site answers: what the member has done to them meanwhile stays. */
export const keepNewerTopicChanges = keepNewer(
  getTopicsMap,
  'action_states',
  'title',
  'content',
  'content_native',
  'topic_tags',
);
/** The same for a list, to which no topic comes back that was trashed or merged meanwhile. */
export const withTopicNews = <Item extends { id: Id }>(...[answered, asked, now]: Parameters<WithNews<Item>>) =>
  withoutDeleted(getTopicsMap)(keepNewerTopicChanges(answered, asked, now), asked, now);
export const getRepliesCache = ({ repliesCache }: RootState) => repliesCache.byId;

const none = List<Id>();

export const getTopics = createSelector([idsUnder('topics'), getTopicsMap], entitiesFromCache);

export const getReplies = createSelector(
  [({ singleTopic }: RootState) => singleTopic.replies ?? none, getRepliesCache],
  entitiesFromCache,
);
