/*
 * Keeps topics in two places that answer the same actions: lists of ids under a parent, and a
 * cache of full records by id. A merge or trash therefore has to act on both, taking the id out of
 * the lists and the record out of the cache. Records from list, block and single requests meet in
 * the cache, where replies later adjust their count. Every change returns a new value and leaves
 * the old one as it was.
 */
import type { ForumTopic } from '@/api/records';
import { siteNow } from '@/lib/siteClock';
import { ActionTypes, type Family } from '@/store/actionTypes';
import {
  changeRecord,
  createListTransform,
  keepEmbedded,
  nestedListsOf,
  onReport,
  onToggle,
  requestOf,
  storeRecord,
  type NestedListState,
  type ParentField,
} from '@/store/lists';
import { createByIdCache, type ByIdCache } from '@/store/records/byIdCache';
import { BlockTypes } from '@/store/records/contentBlocks';
import { combine, on } from '@/store/slice';
import { topicStateChanges } from './actions';

type IdLists = NestedListState['ids'];

/** A topic that was merged away, trashed or marked as spam leaves every list at once. */
const withoutRemoved = on(
  [ActionTypes.TOPIC_MERGE_SUCCESS, ActionTypes.TOPIC_TRASH_SUCCESS, ActionTypes.TOPIC_SPAM_SUCCESS],
  (lists: IdLists, { topicId, topic }) => {
    // Some actions carry only an id and others the whole record. Comparing as strings makes 12 and
    // "12" the same topic.
    const removed = String(topicId ?? topic?.id);
    const isKept = (id: unknown) => String(id) !== removed;
    // A list without the topic is returned as it is, so whatever compares lists by reference sees
    // no change there.
    return lists.map((ids) => (ids.every(isKept) ? ids : ids.filter(isKept)));
  },
);

/** Topic lists keyed by forum, member or tag. Actions that change their order reset the paging. */
export const topicListsOf = <const Filter extends string, const Stem extends Family>(
  filters: readonly Filter[],
  family: Stem,
  parent: NoInfer<ParentField<Stem>>,
  resetOn: string[] = [],
) =>
  nestedListsOf(filters, family, parent, {
    resetOn: [
      ActionTypes.NEW_TOPIC_SUCCESS,
      ActionTypes.TOPIC_MERGE_SUCCESS,
      ActionTypes.TOPIC_SPLIT_SUCCESS,
      ActionTypes.TOPIC_MOVE_SUCCESS,
      ActionTypes.TOPIC_UNSPAM_SUCCESS,
      ...resetOn,
    ],
    changeIds: () => withoutRemoved,
  });

export const subscriptionChanges = [ActionTypes.TOPIC_SUBSCRIBE_SUCCESS, ActionTypes.TOPIC_UNSUBSCRIBE_SUCCESS];

/**
 * The store's lists, the persistor transform and the screen of all topics share this tuple. Its
 * literal type is what `topicListsOf` infers as `Filter`.
 */
export const topicFilters = ['all'] as const;

export const topics = combine({
  ...topicListsOf(topicFilters, 'TOPICS', 'forumId'),
  subscribe: requestOf('TOPIC_SUBSCRIBE'),
  unsubscribe: requestOf('TOPIC_UNSUBSCRIBE'),
  favorite: requestOf('TOPIC_FAVOURITE'),
  unfavorite: requestOf('TOPIC_UNFAVOURITE'),
  createNew: requestOf('NEW_TOPIC'),
});

export const persistorTransform = createListTransform(topicFilters, false, true);

type Topics = ByIdCache<ForumTopic>['byId'];

/** The site sends reply counts as strings. */
const countReplies = (topics: Topics, topicId: number | undefined, change: number): Topics =>
  changeRecord(topics, topicId, (topic) => ({
    ...topic,
    total_reply_count: String((Number.parseInt(String(topic.total_reply_count), 10) || 0) + change),
  }));

/** A destination that could not be fetched is a partial record, which must not replace a full one. */
const storeDestination = (topics: Topics, { destinationTopic }: { destinationTopic: ForumTopic }): Topics =>
  storeRecord(topics, { ...topics.get(String(destinationTopic.id)), ...destinationTopic });

/**
 * The same function with its type parameter fixed; nothing is called here.
 */
export const topicCreator = keepEmbedded<ForumTopic>;

const ownFields = ['action_states', 'title', 'content', 'content_native', 'topic_tags'] as const;

/** The cache of topics by id. Lists hold only ids. */
export const topicCache = createByIdCache<ForumTopic>('topicCache', ownFields, (answered) => ({
  ...answered(
    [
      ActionTypes.TOPICS_LOADING_SUCCESS,
      ActionTypes.PROFILE_TOPICS_REQUEST_SUCCESS,
      ActionTypes.TAG_TOPICS_REQUEST_SUCCESS,
    ],
    ({ response }) => response.entities.topics,
  ),
  ...answered(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }) => (block?.type === BlockTypes.PLEXARN_TOPICS ? response.entities.topics : undefined),
  ),
  ...answered([ActionTypes.SINGLE_TOPIC_REQUEST_SUCCESS], ({ topic }) => [topic], { join: keepEmbedded }),
  ...onToggle<ForumTopic>('topic', 'favorited', 'TOPIC_FAVOURITE', 'TOPIC_UNFAVOURITE'),
  ...onToggle<ForumTopic>('topic', 'subscribed', 'TOPIC_SUBSCRIBE', 'TOPIC_UNSUBSCRIBE'),
  ...on([...topicStateChanges, ActionTypes.NEW_TOPIC_SUCCESS], (topics: Topics, { topic }) =>
    storeRecord(topics, topic),
  ),
  // The cache is keyed by strings, so a numeric id has to be converted or nothing would be found
  // to delete.
  [ActionTypes.TOPIC_TRASH_SUCCESS]: (topics, { topic }) => topics.delete(String(topic.id)),
  // The source goes first, and the destination is stored in the map that results. Starting from
  // the old map again would bring the source back.
  [ActionTypes.TOPIC_MERGE_SUCCESS]: (topics, { topicId, destinationTopic }) =>
    storeDestination(topics.delete(String(topicId)), { destinationTopic }),
  ...on([ActionTypes.TOPIC_SPLIT_SUCCESS, ActionTypes.TOPIC_MOVE_SUCCESS], storeDestination),
  // A new reply turns a count of "4" into "5", and a missing count into "1". An edit adds 0 and
  // leaves the time of last activity alone. Tags and subscription change only if they were sent:
  // undefined keeps the old value, while false or an empty value replaces it.
  [ActionTypes.NEW_REPLY_SUCCESS]: (topics, { reply, args }) =>
    changeRecord(countReplies(topics, reply.parent, args.edit === true ? 0 : 1), reply.parent, (topic) => ({
      ...topic,
      ...(args.tags !== undefined && { topic_tags: args.tags }),
      ...(args.edit !== true && { last_active_time: new Date(siteNow()).toISOString() }),
      // The next reply starts with this choice; a stale one would undo it.
      ...(args.subscribe !== undefined && { action_states: { ...topic.action_states, subscribed: args.subscribe } }),
    })),
  // This request restores a trashed reply, too.
  [ActionTypes.REPLY_TRASH_SUCCESS]: (topics, { reply, before }) => {
    // Only an explicit false means restored. An answer without action states counts as trashed.
    const isTrashed = reply.action_states?.trash !== false;
    // If the reply was already in this state before the request, the count includes it. With a
    // count of "2", trashing takes it to "1"; a second answer whose `before` was trashed too
    // leaves it at "1". Without `before` the change is counted.
    const isCountedSo = before && Boolean(before.action_states?.trash) === isTrashed;
    return isCountedSo ? topics : countReplies(topics, reply.parent, isTrashed ? -1 : 1);
  },
  ...onReport<ForumTopic>('forum_topic', 'topic'),
}));
