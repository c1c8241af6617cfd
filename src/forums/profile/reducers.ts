import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, nestedListsOf } from '@/store/lists';
import { combine } from '@/store/slice';
import { subscriptionChanges, topicListsOf } from '../topic/reducers';

// The topics and replies on a member's profile, from all forums.

export const profileTopicFilters = ['myTopics', 'favoriteTopics', 'subscribedTopics'] as const;
export const defaultProfileTopicFilter = profileTopicFilters[0];
export const profileTopics = combine(
  topicListsOf(profileTopicFilters, 'userId', 'PROFILE_TOPICS', subscriptionChanges),
);

export const profileReplyFilters = ['allProfileReplies'] as const;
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
export const profileTransforms = {
  profileTopics: createListTransform(profileTopicFilters, false, true),
  profileReplies: createListTransform(profileReplyFilters, false, true),
};
