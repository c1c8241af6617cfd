/*
 * Maps tab ids to the calls that fetch their items, so that one effect can serve them all. The
 * effect looks up the tab and passes `send` the client and one `Asked` object, from which each
 * entry takes what its call needs. A tab without an entry isn't requested.
 */
import type { CancelableRequest, SiteApiClient } from '@/api';
import { defaultReplyGetParam, defaultTopicGetParam } from '@/forums/queries';

interface Asked {
  id: number;
  paging: { page: number; per_page: number };
  token: string | undefined;
  appId: string;
  appVersion: string;
}

/**
 * Without `isUnpaged`, an answer of 20 or more items would look like a full page with another to
 * follow.
 */
interface TabRequest {
  send: (api: SiteApiClient, asked: Asked) => CancelableRequest<unknown[]>;
  /** The site answers with everything at once. */
  isUnpaged?: boolean;
}

const gamification = (plugin: 'gamipress' | 'badgeos'): Record<string, TabRequest> => ({
  [`${plugin}_ranks`]: {
    send: (api, { id, paging, token, appId, appVersion }) =>
      api.fetchRanks(token, { user_id: id, ...paging }, appId, appVersion, plugin),
  },
  [`${plugin}_achievements`]: {
    send: (api, { id, paging }) => api.getAchievements({ ...paging, user_id: id }, plugin),
  },
  [`${plugin}_points`]: { send: (api, { id }) => api.fetchPoints({ user_id: id }, plugin), isUnpaged: true },
});

/**
 * `field` is the query name that carries the member's id, so `filter_fav` for member 7 sends
 * `filter_fav: 7`.
 */
const topicsBy = (field: string): TabRequest => ({
  // Paging follows the defaults and so replaces theirs; the member's id comes last.
  send: (api, { id, paging }) => api.fetchTopics({ ...defaultTopicGetParam, _embed: true, ...paging, [field]: id }),
});

/** How each tab's items are asked for. Courses, results and blocks are always those of the member who is logged in. */
export const tabRequests: Record<string, TabRequest> = {
  ...gamification('gamipress'),
  ...gamification('badgeos'),
  replies: {
    send: (api, { id, paging }) =>
      api.fetchReplies({ ...defaultReplyGetParam, _embed: true, order: 'asc', ...paging, author: String(id) }),
  },
  topics: topicsBy('author'),
  favourites: topicsBy('filter_fav'),
  subscribed: topicsBy('filter_subscribe'),
  courses: { send: (api, { paging, token, appId, appVersion }) => api.getMyCourses(token, paging, appId, appVersion) },
  certificates: {
    send: (api, { id, paging, token, appId, appVersion }) =>
      api.getMyCertificates(token, { ...paging, user_id: id }, appId, appVersion),
  },
  results: { send: (api) => api.getResults(), isUnpaged: true },
  blocked_users: { send: (api, { paging }) => api.getBlockedUsers(paging) },
};
