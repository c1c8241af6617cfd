/*
 * Keeps topic lists nested by forum id, beside separate request entries for subscribing,
 * favouriting and their opposites; the persistence transform is built from the same filter names.
 */
import { createListTransform, nestedListsOf, requestOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const topicFilters = ['all'] as const;

export const topics = combine({
  ...nestedListsOf(topicFilters, ({ forumId }) => forumId, 'TOPICS'),
  subscribe: requestOf('TOPIC_SUBSCRIBE'),
  unsubscribe: requestOf('TOPIC_UNSUBSCRIBE'),
  favorite: requestOf('TOPIC_FAVOURITE'),
  unfavorite: requestOf('TOPIC_UNFAVOURITE'),
});

export const persistorTransform = createListTransform(topicFilters, false, true);
