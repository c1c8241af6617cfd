import type { SiteApiClient } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import type { ActionOf } from '@/store/action';
import type { ListQuery } from '@/store/effects';

/** The default query parameters for forums, topics and replies. */
export const defaultForumGetParam: ListQuery = { _embed: false, per_page: 10, search: '', page: 1 };

export const defaultTopicGetParam: ListQuery = {
  _embed: false,
  per_page: 10,
  search: '',
  page: 1,
  orderby: 'activity',
  order: 'desc',
  parent: 0,
  advance_filter: 'none',
  show_stickies: true,
  'filter[post_status]': ['publish', 'closed'],
};

export const defaultReplyGetParam: ListQuery = {
  _embed: false,
  per_page: 10,
  search: '',
  order: 'desc',
  orderby: 'date',
  parent: [],
  advance_filter: 'none',
};

/** The site's settings may set the page size. WordPress refuses a larger one than 100. */
export const withPageSize = (query: ListQuery, setting: unknown): ListQuery =>
  setting ? { ...query, per_page: Math.min(Number(setting), 100) } : query;

/** The extra query parameters of the filters for a member's subscribed and favourite topics. */
const onlyMine: Record<string, object> = { subscribedTopics: { subscriptions: 1 }, favoriteTopics: { favorites: 1 } };

/** The query of every list of topics: of a forum, a member or a tag. */
export const getTopicsParamFactory = (
  page: number,
  {
    filter,
    searchTerm,
    forumId,
    userId,
    tagId,
    subfilters,
  }: ActionOf<'TOPICS_REQUESTED' | 'PROFILE_TOPICS_REQUEST' | 'TAG_TOPICS_REQUEST'>,
): ListQuery =>
  getExternalCodeSetup().topicsApi.fetchParamsFilter({
    ...defaultTopicGetParam,
    page,
    per_page: 15,
    _embed: true,
    search: searchTerm || undefined,
    parent: forumId || 0,
    author: userId || 0,
    tag: tagId || undefined,
    ...onlyMine[filter],
    ...subfilters,
  }) as ListQuery;

export const getTopicsRequestFactory = (api: SiteApiClient, query: ListQuery) => api.fetchTopicsFull(query);
