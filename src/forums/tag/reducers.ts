import { createListTransform } from '@/store/lists';
import { combine } from '@/store/slice';
import { subscriptionChanges, topicListsOf } from '../topic/reducers';

export const tagTopicFilters = ['recent', 'favoriteTags', 'subscribedTopics'] as const;
export const defaultTagTopicFilter = tagTopicFilters[0];
export const tagTopics = combine(topicListsOf(tagTopicFilters, 'TAG_TOPICS', 'tagId', subscriptionChanges));

/** The app doesn't persist this list, but custom code may choose to. */
export const tagTransforms = { tagTopics: createListTransform(tagTopicFilters, false, true) };
