import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, nestedListsOf } from '@/store/lists';
import { combine } from '@/store/slice';
import { subscriptionChanges, topicListsOf } from '../topic/reducers';

// The topics and replies on a member's profile, from all forums.

export const profileTopicFilters = ['myTopics', 'favoriteTopics', 'subscribedTopics'] as const;
export const defaultProfileTopicFilter = profileTopicFilters[0];
export const profileTopics = combine(
  topicListsOf(profileTopicFilters, 'PROFILE_TOPICS', 'userId', subscriptionChanges),
);

export const profileReplyFilters = ['allProfileReplies'] as const;
export const profileReplies = combine(
  nestedListsOf(profileReplyFilters, 'PROFILE_REPLIES', 'userId', { resetOn: [ActionTypes.TOPIC_SPLIT_SUCCESS] }),
);

/** The app doesn't persist these lists, but custom code may choose to. */
export const profileTransforms = {
  profileTopics: createListTransform(profileTopicFilters, false, true),
  profileReplies: createListTransform(profileReplyFilters, false, true),
};
