/*
 * Creates the actions by which topics and replies are listed, opened, changed and answered.
 * `itemFamily` and `listFamily` build groups of related creators from an action name, `creatorsOf`
 * turns a table of such groups into creators, and `makeAction` covers the rest. `topicsActions`
 * serves the lists and the navigation, while `singleTopicActions` serves the open topic and takes
 * in `itemActions`. The module declaration at the end adds the fields of both tables to the
 * store's action type.
 */
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { creatorsOf, itemFamily, listFamily } from '@/store/families';
import type { ForumReply, ForumTopic } from '@/api/records';
import { normalize, normalized, repliesSchema, topicsSchema } from '@/store/records/schemas';

const topicFamily = itemFamily<ForumTopic, 'topic'>('topic');
const replyFamily = itemFamily<ForumReply, 'reply'>('reply');

/**
 * Kept apart from `itemActions` because these creators go into `topicsActions`, and the buttons
 * read their errors from the `topics` slice.
 */
export const subscriptions = {
  subscribeTopic: topicFamily('TOPIC_SUBSCRIBE'),
  unsubscribeTopic: topicFamily('TOPIC_UNSUBSCRIBE'),
};

/**
 * `parent` names the field for the forum's id, which `topicsLoadRequest` passes last, with 0 for
 * all forums.
 */
export const topicsList = listFamily('TOPICS', normalized(topicsSchema), {
  parent: 'forumId',
  errorField: 'errorMessage',
});

export const topicsActions = {
  /** Without a forum id, requests the topics of all forums. */
  topicsLoadRequest: (filter: string, subfilters?: object, refresh?: boolean, searchTerm?: string, forumId: Id = 0) =>
    topicsList.requested(filter, subfilters, refresh, searchTerm, forumId),
  topicsLoading: topicsList.loading,
  topicsLoadingSuccess: topicsList.success,
  topicsLoadingFailure: topicsList.fail,
  ...creatorsOf(subscriptions),
  navigateToTopic: (topicId: Id, replyId?: Id) => makeAction(ActionTypes.NAVIGATE_TO_TOPIC, { topicId, replyId }),
  // The action carries a function, so it can't be serialized as it is.
  navigateToAddTopic: (topicId: Id, forumId: Id, onActionComplete?: (topic: ForumTopic) => void, action?: string) =>
    makeAction(ActionTypes.NAVIGATE_TO_ADD_TOPIC, { topicId, forumId, onActionComplete, action }),
};

/** What members and moderators do with a topic or a reply. */
export const itemActions = {
  favouriteTopic: topicFamily('TOPIC_FAVOURITE'),
  unfavouriteTopic: topicFamily('TOPIC_UNFAVOURITE'),
  openTopic: topicFamily('TOPIC_OPEN'),
  closeTopic: topicFamily('TOPIC_CLOSE'),
  stickTopic: topicFamily('TOPIC_STICK'),
  unstickTopic: topicFamily('TOPIC_UNSTICK'),
  superstickTopic: topicFamily('TOPIC_SUPERSTICK'),
  spamTopic: topicFamily('TOPIC_SPAM'),
  unspamTopic: topicFamily('TOPIC_UNSPAM'),
  trashTopic: topicFamily('TOPIC_TRASH'),
  spamReply: replyFamily('REPLY_SPAM'),
  unspamReply: replyFamily('REPLY_UNSPAM'),
  trashReply: replyFamily('REPLY_TRASH'),
};

/** The successes that bring a topic with another state. */
export const topicStateChanges = [
  ActionTypes.TOPIC_OPEN_SUCCESS,
  ActionTypes.TOPIC_CLOSE_SUCCESS,
  ActionTypes.TOPIC_STICK_SUCCESS,
  ActionTypes.TOPIC_UNSTICK_SUCCESS,
  ActionTypes.TOPIC_SUPERSTICK_SUCCESS,
  ActionTypes.TOPIC_SPAM_SUCCESS,
  ActionTypes.TOPIC_UNSPAM_SUCCESS,
  ActionTypes.TOPIC_FAVOURITE_SUCCESS,
  ActionTypes.TOPIC_UNFAVOURITE_SUCCESS,
  ActionTypes.TOPIC_SUBSCRIBE_SUCCESS,
  ActionTypes.TOPIC_UNSUBSCRIBE_SUCCESS,
] as const;

/** Which way to page: to the older replies above the loaded ones, or the newer ones below. */
export type Direction = 'top' | 'bottom';
/**
 * An id is enough, so replies can be requested before the caller holds the full topic.
 */
type TopicRef = { id: Id };

/** What the reply editor submits. */
export type NewReplyArgs = ({ edit: true; edit_reply_id: Id } | { edit?: false }) & {
  /**
   * These fields are common to both kinds. An edit must also have `edit: true` and
   * `edit_reply_id`; a new reply needs neither.
   */
  topicId: Id;
  replyTo?: Id;
  content: string;
  tags?: string;
  subscribe?: boolean;
  /**
   * Lets extra fields through to the request's arguments. It also means that a misspelt optional
   * name, such as `subscibe`, still compiles.
   */
  [field: string]: unknown;
};

/**
 * Loading replies takes separate actions: a request, then `repliesLoading`, then success or
 * failure. Related topics and new replies follow the same pattern under their own types.
 */
export const singleTopicActions = {
  singleTopicStarted: ({ topic }: { topic: ForumTopic }) => makeAction(ActionTypes.SINGLE_TOPIC_STARTED, { topic }),
  // The argument is the payload itself, not wrapped in a named field as in the creators around it.
  singleTopicStopped: (argument: object) => makeAction(ActionTypes.SINGLE_TOPIC_STOPPED, argument),
  repliesExit: () => makeAction(ActionTypes.SINGLE_TOPIC_EXIT),
  topicRequestSuccess: (topic: ForumTopic) => makeAction(ActionTypes.SINGLE_TOPIC_REQUEST_SUCCESS, { topic }),
  topicRequestFailure: (error: string) => makeAction(ActionTypes.SINGLE_TOPIC_REQUEST_FAILURE, { error }),
  repliesRequested: (currentTopic: TopicRef, direction: Direction = 'bottom') =>
    makeAction(ActionTypes.REPLIES_REQUESTED, { currentTopic, direction }),
  // Sends the same action type as `repliesRequested`, so whatever handles one handles both.
  // `pendingReplyId` tells them apart, and the direction is fixed to 'bottom'.
  repliesRequestedWithPendingReply: (currentTopic: TopicRef, pendingReplyId: Id, replyPageNumber?: number) =>
    makeAction(ActionTypes.REPLIES_REQUESTED, {
      currentTopic,
      pendingReplyId,
      direction: 'bottom' as Direction,
      replyPageNumber,
    }),
  replyRefresh: (currentTopic: TopicRef) => makeAction(ActionTypes.REPLIES_REFRESH_REQUEST, { currentTopic }),
  // `isRefresh` is true unless given, so a call that loads a further page has to pass false. The
  // failure creator has the same default, but the success creator has none and leaves it
  // undefined.
  repliesLoading: (direction: Direction = 'bottom', isRefresh = true, pendingReplyId?: Id) =>
    makeAction(ActionTypes.REPLIES_LOADING, { direction, isRefresh, pendingReplyId }),
  // Normalizes the replies here, so callers pass plain records and reducers find the result under
  // `response`.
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
  // The default applies to undefined alone; a null or an empty code would be passed on as it is.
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
  newReply: (args: NewReplyArgs) => makeAction(ActionTypes.NEW_REPLY_REQUESTED, { args }),
  newReplyLoading: () => makeAction(ActionTypes.NEW_REPLY_IN_PROGRESS),
  // Carries the submitted `args` too, whose `edit` field tells a changed reply from a new one.
  newReplySuccess: (reply: ForumReply, args: NewReplyArgs) =>
    makeAction(ActionTypes.NEW_REPLY_SUCCESS, { reply, args }),
  newReplyFailure: (errorCode = 'default') => makeAction(ActionTypes.NEW_REPLY_FAILURE, { errorCode }),
  newReplyStart: () => makeAction(ActionTypes.NEW_REPLY_START),
  newReplyExit: () => makeAction(ActionTypes.NEW_REPLY_EXIT),
  ...creatorsOf(itemActions),
};

/**
 * Merges into the store's own interface, so a creator added to either table gets its payload
 * fields typed without a further change here.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof topicsActions | typeof singleTopicActions> {}
}
