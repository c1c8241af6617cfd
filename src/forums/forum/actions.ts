import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { creatorsOf, itemFamily } from '@/store/families';
import type { Forum, SubForum, ForumTopic } from '@/api/records';

export const subscriptions = {
  subscribeForum: itemFamily('FORUM_SUBSCRIBE', 'forum'),
  unsubscribeForum: itemFamily('FORUM_UNSUBSCRIBE', 'forum'),
};

export const forumsActions = {
  forumsLoadRequest: (filter: string, subfilters?: object, refresh?: boolean, searchTerm?: string) =>
    makeAction(ActionTypes.FORUMS_REQUESTED, { filter, subfilters, refresh, searchTerm }),
  forumsLoading: (filter: string, refresh?: boolean) => makeAction(ActionTypes.FORUMS_LOADING, { filter, refresh }),
  forumsLoadingSuccess: (
    byId: Record<string, Forum>,
    ids: Id[],
    filter: string,
    page: number,
    isLastPage: boolean,
    refresh?: boolean,
    count?: number,
    searchTerm?: string,
  ) =>
    makeAction(ActionTypes.FORUMS_LOADING_SUCCESS, {
      byId,
      ids,
      filter,
      page,
      isLastPage,
      refresh,
      count,
      searchTerm,
    }),
  forumsLoadingFailure: (errorMessage: string, filter: string) =>
    makeAction(ActionTypes.FORUMS_LOADING_FAILURE, { filter, errorMessage }),
  ...creatorsOf(subscriptions),
  navigateToForum: (forumId: Id) => makeAction(ActionTypes.NAVIGATE_TO_FORUM, { forumId }),
};

/** What a forum's screen tells of itself. */
export interface ForumScreenArgument {
  forumId: Id;
  forum?: Forum;
  subForum?: SubForum;
}

/** What the topic editor hands over. */
export interface NewTopic {
  /** "edit" changes the topic of this id; anything else makes a new one. */
  action?: string;
  id?: Id;
  forumId: Id;
  title: string;
  content: string;
  [field: string]: unknown;
}

const screenAction = (type: string) => (argument: ForumScreenArgument) => makeAction(type, argument);

export const singleForumActions = {
  singleForumRequest: (forumId: Id) => makeAction(ActionTypes.SINGLE_FORUM_REQUEST, { forumId }),
  singleForumLoading: (forumId: Id) => makeAction(ActionTypes.SINGLE_FORUM_LOADING, { forumId }),
  singleForumLoadingSuccess: (forum: Forum) => makeAction(ActionTypes.SINGLE_FORUM_LOADING_SUCCESS, { forum }),
  singleForumLoadingFailure: (errorCode = 'default', forumId?: Id) =>
    makeAction(ActionTypes.SINGLE_FORUM_LOADING_FAILURE, { errorCode, forumId }),
  singleForumWillMount: screenAction(ActionTypes.SINGLE_FORUM_WILL_MOUNT),
  singleForumStarted: screenAction(ActionTypes.SINGLE_FORUM_STARTED),
  singleForumStopped: screenAction(ActionTypes.SINGLE_FORUM_STOPPED),
  singleForumUnmount: screenAction(ActionTypes.SINGLE_FORUM_UNMOUNT),
  topicsRequested: (currentForum: Forum, isRefresh = false) =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_REQUESTED, { currentForum, isRefresh }),
  topicsLoading: (page: number, isRefresh = false) =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_LOADING, { page, isRefresh }),
  topicsLoadingSuccess: (topics: ForumTopic[], isLastPage: boolean, page: number, isRefresh = false) =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_LOADING_SUCCESS, { page, topics, isLastPage, isRefresh }),
  topicsLoadingFailure: (errorCode = 'default') =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_LOADING_FAILURE, { errorCode }),
  topicsReset: () => makeAction(ActionTypes.SINGLE_FORUM_TOPICS_RESET),
  newTopic: (args: NewTopic) => makeAction(ActionTypes.NEW_TOPIC_REQUESTED, { args }),
  newTopicLoading: () => makeAction(ActionTypes.NEW_TOPIC_IN_PROGRESS),
  newTopicSuccess: (topic: ForumTopic, args: NewTopic) => makeAction(ActionTypes.NEW_TOPIC_SUCCESS, { topic, args }),
  newTopicFailure: (errorCode = 'default') => makeAction(ActionTypes.NEW_TOPIC_FAILURE, { errorCode }),
  newTopicStart: () => makeAction(ActionTypes.NEW_TOPIC_START),
  newTopicExit: () => makeAction(ActionTypes.NEW_TOPIC_EXIT),
};
