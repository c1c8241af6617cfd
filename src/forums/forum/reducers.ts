/*
 * Keeps forum state in two slices: the lists with their subscription requests, and a cache of
 * forum records by id. Answers from the site fill the cache, while subscription, topic and report
 * actions change single records in it. Counts and flags thus stay current without another request,
 * provided each action that adds or removes a topic is handled here.
 */
import type { Forum, ForumTopic } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { siteNow } from '@/lib/siteClock';
import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord, createListTransform, keepEmbedded, listsOf, onReport, onToggle, requestOf } from '@/store/lists';
import { createByIdCache, type ByIdCache, type Pressed } from '@/store/records/byIdCache';
import { BlockTypes } from '@/store/records/contentBlocks';
import { combine, on } from '@/store/slice';

export const forumFilters = getExternalCodeSetup().forumsHooksApi.forumsFiltersFilter(['all']);

export const forums = combine({
  // Custom code may add filters; the slice's type names the app's own.
  ...listsOf(forumFilters as 'all'[], 'FORUMS'),
  subscribe: requestOf('FORUM_SUBSCRIBE', ActionTypes.FORUM_SUBSCRIPTION_LOADING_STOPPED),
  unsubscribe: requestOf('FORUM_UNSUBSCRIBE', ActionTypes.FORUM_SUBSCRIPTION_LOADING_STOPPED),
});

export const persistorTransform = createListTransform(forumFilters);

type Forums = ByIdCache<Forum>['byId'];

/**
 * Makes the reducer for group subscriptions. The record to change is found by parent_id, and any
 * filter other than 'group' returns the same map.
 */
const withGroupSubscription =
  (is_subscribed: boolean) =>
  (
    forums: Forums,
    { filter, parent_id, subscription }: ActionOf<`NOTIFICATION_SUBSCRIPTION_ITEM_${'ADD' | 'REMOVE'}_SUCCESS`>,
  ): Forums =>
    filter === 'group'
      ? changeRecord(forums, parent_id, (forum) => {
          // Spreading undefined adds nothing, so a forum without an embedded group still gets one
          // with these two fields. If the action has no subscription, subscribed_id becomes 0.
          const group = { ...forum._embedded?.group?.[0], is_subscribed, subscribed_id: subscription?.id ?? 0 };
          return { ...forum, _embedded: { ...forum._embedded, group: [group] } };
        })
      : forums;

/**
 * Number keeps a count that is held as text from being joined as text: '3' and 1 give 4, not '31'.
 * The result stops at 0, and a missing count starts there.
 */
const countTopics = (forum: Forum, more: number): Forum => ({
  ...forum,
  total_topic_count: Math.max(0, Number(forum.total_topic_count ?? 0) + more),
});

/** A forum's count leaves it out already. */
const isRemoved = ({ action_states }: ForumTopic) => Boolean(action_states?.spam || action_states?.trash);

export const forumCreator = keepEmbedded<Forum>;

/** The cache of forums by id. Lists hold only ids. */
export const forumsCache = createByIdCache<Forum>('forumsCache', ['action_states'], (answered) => ({
  ...answered([ActionTypes.FORUMS_LOADING_SUCCESS], ({ byId }) => byId, {
    // A refresh drops the forums that its answer doesn't hold, while a further page joins those
    // already cached.
    beside: (forums, { refresh }) => (refresh ? forums.clear() : forums),
  }),
  ...answered(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }) => (block?.type === BlockTypes.PLEXARN_FORUMS ? response.entities.forums : undefined),
  ),
  ...answered([ActionTypes.SINGLE_FORUM_LOADING_SUCCESS], ({ forum }) => [forum], { join: keepEmbedded }),
  ...onToggle<Forum>('forum', 'subscribed', 'FORUM_SUBSCRIBE', 'FORUM_UNSUBSCRIBE'),
  ...on(
    [ActionTypes.FORUM_SUBSCRIBE_SUCCESS, ActionTypes.FORUM_UNSUBSCRIBE_SUCCESS],
    (forums: Forums, { forum: answered }) =>
      changeRecord(forums, answered.id, (forum) => ({
        ...forum,
        action_states: { ...forum.action_states, ...answered.action_states },
        told: undefined,
      })),
  ),
  // No answer comes any more, so the next list tells.
  [ActionTypes.FORUM_SUBSCRIPTION_LOADING_STOPPED]: (forums) =>
    forums.map((forum: Pressed<Forum>) => (forum.told ? { ...forum, told: undefined } : forum)),
  // An edit adds no topic, so it must leave both the count and the time of last activity alone.
  [ActionTypes.NEW_TOPIC_SUCCESS]: (forums, { topic, args }) =>
    args.action === 'edit'
      ? forums
      : changeRecord(forums, topic.forum_id, (forum) => ({
          ...countTopics(forum, 1),
          last_active_time: new Date(siteNow()).toISOString(),
        })),
  ...on([ActionTypes.TOPIC_TRASH_SUCCESS, ActionTypes.TOPIC_SPAM_SUCCESS], (forums: Forums, { topic, before }) =>
    before && isRemoved(before) ? forums : changeRecord(forums, topic.forum_id, (forum) => countTopics(forum, -1)),
  ),
  // The reverse of the step above: a topic that was counted before isn't counted twice. From a
  // count of 5, spam gives 4, trashing that same topic leaves 4, and without before the change is
  // applied regardless.
  [ActionTypes.TOPIC_UNSPAM_SUCCESS]: (forums, { topic, before }) =>
    before && !isRemoved(before) ? forums : changeRecord(forums, topic.forum_id, (forum) => countTopics(forum, 1)),
  // Only discussions of one forum can be merged.
  [ActionTypes.TOPIC_MERGE_SUCCESS]: (forums, { destinationTopic }) =>
    changeRecord(forums, destinationTopic.forum_id, (forum) => countTopics(forum, -1)),
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS]: withGroupSubscription(true),
  // Ending a forum's subscription clears the flag at that forum itself. Other filters go on to the
  // group reducer, which ignores all but 'group'.
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS]: (forums, action) =>
    action.filter === 'forum'
      ? changeRecord(forums, action.item_id, (forum) => ({
          ...forum,
          action_states: { ...forum.action_states, subscribed: false },
        }))
      : withGroupSubscription(false)(forums, action),
  ...onReport<Forum>('forum', 'forum'),
}));
