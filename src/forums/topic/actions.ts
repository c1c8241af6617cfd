import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { creatorsOf, itemFamily, listFamily } from '@/store/families';
import type { ForumReply, ForumTopic } from '@/api/records';
import { normalize, repliesSchema, topicsSchema } from '@/store/records/schemas';

export const subscriptions = {
  subscribeTopic: itemFamily('TOPIC_SUBSCRIBE', 'topic'),
  unsubscribeTopic: itemFamily('TOPIC_UNSUBSCRIBE', 'topic'),
};

export const asTopics = (topics: ForumTopic[]) => normalize(topics, topicsSchema);

export const topicsList = listFamily('TOPICS', asTopics, 'forumId', 'errorMessage');

export const topicsActions = {
  /** Without a forum, the topics of all. */
  topicsLoadRequest: (filter: string, subfilters?: object, refresh?: boolean, searchTerm?: string, forumId: Id = 0) =>
    topicsList.requested(filter, subfilters, refresh, searchTerm, forumId),
  topicsLoading: topicsList.loading,
  topicsLoadingSuccess: topicsList.success,
  topicsLoadingFailure: topicsList.fail,
  ...creatorsOf(subscriptions),
  navigateToTopic: (topicId: Id, replyId?: Id) => makeAction(ActionTypes.NAVIGATE_TO_TOPIC, { topicId, replyId }),
  navigateToAddTopic: (topicId: Id, forumId: Id, onActionComplete?: () => void, action?: string) =>
    makeAction(ActionTypes.NAVIGATE_TO_ADD_TOPIC, { topicId, forumId, onActionComplete, action }),
};

/** What members and moderators do with a topic or a reply. */
export const itemActions = {
  favouriteTopic: itemFamily('TOPIC_FAVOURITE', 'topic'),
  unfavouriteTopic: itemFamily('TOPIC_UNFAVOURITE', 'topic'),
  openTopic: itemFamily('TOPIC_OPEN', 'topic'),
  closeTopic: itemFamily('TOPIC_CLOSE', 'topic'),
  stickTopic: itemFamily('TOPIC_STICK', 'topic'),
  unstickTopic: itemFamily('TOPIC_UNSTICK', 'topic'),
  superstickTopic: itemFamily('TOPIC_SUPERSTICK', 'topic'),
  spamTopic: itemFamily('TOPIC_SPAM', 'topic'),
  unspamTopic: itemFamily('TOPIC_UNSPAM', 'topic'),
  trashTopic: itemFamily('TOPIC_TRASH', 'topic'),
  spamReply: itemFamily('REPLY_SPAM', 'reply'),
  unspamReply: itemFamily('REPLY_UNSPAM', 'reply'),
  trashReply: itemFamily('REPLY_TRASH', 'reply'),
};

/** Towards the older replies above those that show, or the newer ones below. */
export type Direction = 'top' | 'bottom';
type TopicRef = Pick<ForumTopic, 'id'>;

/** What the reply editor hands over. */
export interface NewReply {
  topicId: Id;
  replyTo?: Id;
  content: string;
  tags?: string;
  edit?: boolean;
  edit_reply_id?: Id;
  [field: string]: unknown;
}

export const singleTopicActions = {
  singleTopicStarted: ({ topic }: { topic: ForumTopic }) => makeAction(ActionTypes.SINGLE_TOPIC_STARTED, { topic }),
  singleTopicStopped: (argument: object) => makeAction(ActionTypes.SINGLE_TOPIC_STOPPED, argument),
  repliesExit: () => makeAction(ActionTypes.SINGLE_TOPIC_EXIT),
  topicRequestSuccess: (topic: ForumTopic) => makeAction(ActionTypes.SINGLE_TOPIC_REQUEST_SUCCESS, { topic }),
  topicRequestFailure: (error: string) => makeAction(ActionTypes.SINGLE_TOPIC_REQUEST_FAILURE, { error }),
  repliesRequested: (currentTopic: TopicRef, direction: Direction = 'bottom') =>
    makeAction(ActionTypes.REPLIES_REQUESTED, { currentTopic, direction }),
  repliesRequestedWithPendingReply: (currentTopic: TopicRef, pendingReplyId: Id, replyPageNumber?: number) =>
    makeAction(ActionTypes.REPLIES_REQUESTED, { currentTopic, pendingReplyId, direction: 'bottom', replyPageNumber }),
  replyRefresh: (currentTopic: TopicRef) => makeAction(ActionTypes.REPLIES_REFRESH_REQUEST, { currentTopic }),
  repliesLoading: (direction: Direction = 'bottom', isRefresh = true, pendingReplyId?: Id) =>
    makeAction(ActionTypes.REPLIES_LOADING, { direction, isRefresh, pendingReplyId }),
  repliesLoadingSuccess: (
    replies: ForumReply[],
    isLastPage: boolean,
    page: number,
    direction: Direction = 'bottom',
    pendingReplyId?: Id,
    isRefresh?: boolean,
  ) =>
    makeAction(ActionTypes.REPLIES_LOADING_SUCCESS, {
      page,
      response: normalize(replies, repliesSchema),
      isLastPage,
      direction,
      pendingReplyId,
      isRefresh,
    }),
  repliesLoadingFailure: (errorCode = 'default', direction: Direction = 'bottom', isRefresh = true) =>
    makeAction(ActionTypes.REPLIES_LOADING_FAILURE, { errorCode, direction, isRefresh }),
  relatedTopicsRequested: (currentTopic: TopicRef) =>
    makeAction(ActionTypes.RELATED_TOPICS_REQUESTED, { currentTopic }),
  relatedTopicsLoading: () => makeAction(ActionTypes.RELATED_TOPICS_LOADING),
  relatedTopicsLoadingSuccess: (relatedTopics: ForumTopic[]) =>
    makeAction(ActionTypes.RELATED_TOPICS_LOADING_SUCCESS, { relatedTopics }),
  relatedTopicsLoadingFailure: (errorCode = 'default') =>
    makeAction(ActionTypes.RELATED_TOPICS_LOADING_FAILURE, { errorCode }),
  relatedTopicsClear: () => makeAction(ActionTypes.RELATED_TOPICS_CLEAR),
  newReply: (args: NewReply) => makeAction(ActionTypes.NEW_REPLY_REQUESTED, { args }),
  newReplyLoading: () => makeAction(ActionTypes.NEW_REPLY_IN_PROGRESS),
  newReplySuccess: (reply: ForumReply, args: NewReply) => makeAction(ActionTypes.NEW_REPLY_SUCCESS, { reply, args }),
  newReplyFailure: (errorCode = 'default') => makeAction(ActionTypes.NEW_REPLY_FAILURE, { errorCode }),
  newReplyStart: () => makeAction(ActionTypes.NEW_REPLY_START),
  newReplyExit: () => makeAction(ActionTypes.NEW_REPLY_EXIT),
  ...creatorsOf(itemActions),
};
