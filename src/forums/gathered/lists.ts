/*
 * Defines the filters, reducers and persistence transforms of the three gathered lists. Both topic
 * lists come from one shared builder and differ in filters, parent field and action family. The
 * reply list is wired by hand to its own request actions. The filter arrays feed both the reducers
 * and the transforms, so a filter added to one of them reaches both.
 */
import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, nestedListsOf } from '@/store/lists';
import { combine } from '@/store/slice';
import { topicListsOf } from '../topic/lists';

// What a member or a tag gathers from all forums.

const subscriptions = [ActionTypes.TOPIC_SUBSCRIBE_SUCCESS, ActionTypes.TOPIC_UNSUBSCRIBE_SUCCESS];

export const profileTopicFilters = ['myTopics', 'favoriteTopics', 'subscribedTopics'] as const;
/**
 * Taken by position, so putting another filter first also changes the default, which is now
 * 'myTopics'.
 */
export const defaultProfileTopicFilter = profileTopicFilters[0];
export const profileTopics = combine(topicListsOf(profileTopicFilters, 'userId', 'PROFILE_TOPICS', subscriptions));

export const tagTopicFilters = ['recent', 'favoriteTags', 'subscribedTopics'] as const;
export const defaultTagTopicFilter = tagTopicFilters[0];
export const tagTopics = combine(topicListsOf(tagTopicFilters, 'tagId', 'TAG_TOPICS', subscriptions));

export const profileReplyFilters = ['allProfileReplies'] as const;
/**
 * Lists are kept per member, keyed by the userId that each action carries. A successful split is
 * passed as a reset.
 */
export const profileReplies = combine(
  nestedListsOf(profileReplyFilters, ({ userId }) => userId, {
    request: [ActionTypes.PROFILE_REPLIES_REQUEST],
    loading: [ActionTypes.PROFILE_REPLIES_REQUEST_LOADING],
    success: [ActionTypes.PROFILE_REPLIES_REQUEST_SUCCESS],
    failure: [ActionTypes.PROFILE_REPLIES_REQUEST_FAILURE],
    reset: [ActionTypes.TOPIC_SPLIT_SUCCESS],
  }),
);

/** The app itself doesn't keep these lists, but custom code may choose to. */
export const gatheredTransforms = {
  profileTopics: createListTransform(profileTopicFilters, false, true),
  tagTopics: createListTransform(tagTopicFilters, false, true),
  profileReplies: createListTransform(profileReplyFilters, false, true),
};
