/*
 * Defines the actions for the directory of forums, for a single forum with its topics, and for the
 * topic editor. The directory's and the subscriptions' creators come from shared families, whose
 * rules the epics also use, so both sides agree on the action types. The single forum's creators
 * are written out by hand and wrap their arguments as named fields. The module declaration at the
 * end feeds the fields of both sets into the store's action type.
 */
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { creatorsOf, itemFamily, listFamily } from '@/store/families';
import type { Forum, SubForum, ForumTopic } from '@/api/records';
import { forumsSchema, normalize } from '@/store/records/schemas';

const forumFamily = itemFamily<Forum, 'forum'>('forum');

/**
 * The epics look these up by key and the creators are derived from the same keys, so renaming one
 * changes both.
 */
export const subscriptions = {
  subscribeForum: forumFamily('FORUM_SUBSCRIBE'),
  unsubscribeForum: forumFamily('FORUM_UNSUBSCRIBE'),
};

/**
 * Turns an array of forums into a map by id plus the list of ids, which keeps the order that the
 * map alone would not promise.
 */
const asPage = (forums: Forum[]) => {
  const { entities, result } = normalize(forums, forumsSchema);
  return { byId: entities.forums, ids: result };
};

export const forumsList = listFamily('FORUMS', asPage, { errorField: 'errorMessage' });

/**
 * The parameters of forumsList.success after the first one. Deriving them keeps
 * forumsLoadingSuccess in step when the family's signature changes.
 */
type Paging = Parameters<typeof forumsList.success> extends [unknown, ...infer Rest] ? Rest : never;

/**
 * In forumsLoadingSuccess the ids decide the order and the content. An id without a forum is
 * dropped, because flatMap flattens the empty array: ids 3 and 9 with only forum 3 in the map give
 * a list of one.
 */
export const forumsActions = {
  forumsLoadRequest: forumsList.requested,
  forumsLoading: forumsList.loading,
  /** For custom code, which hands the forums over by id. */
  forumsLoadingSuccess: (byId: Record<string, Forum>, ids: Id[], ...paging: Paging) =>
    forumsList.success(
      ids.flatMap((id) => byId[id] ?? []),
      ...paging,
    ),
  forumsLoadingFailure: forumsList.fail,
  ...creatorsOf(subscriptions),
  navigateToForum: (forumId: Id) => makeAction(ActionTypes.NAVIGATE_TO_FORUM, { forumId }),
};

/** What a forum's screen dispatches when it opens and closes. */
export interface ForumScreenArgument {
  forumId: Id;
  /**
   * When it is present, loadForumFromSubForum does not fetch anything on start.
   */
  forum?: Forum;
  /**
   * Its id is what gets fetched when no forum is given. The stop action must carry the same id to
   * cancel that fetch.
   */
  subForum?: SubForum;
}

/** What the topic editor submits. */
export type NewTopicArgs = ({ action: 'edit'; id: Id } | { action?: 'new' | 'newTopics' | 'newForum'; id?: Id }) & {
  forumId: Id;
  title: string;
  content: string;
  /**
   * The epic hands the whole object to the API, so extra fields of the editor travel with it.
   */
  [field: string]: unknown;
};

/**
 * The generic parameter keeps the literal type of each action, so the four screen actions stay
 * distinguishable by their type.
 */
const screenAction =
  <Type extends string>(type: Type) =>
  (argument: ForumScreenArgument) =>
    makeAction(type, argument);

export const singleForumActions = {
  singleForumRequest: (forumId: Id) => makeAction(ActionTypes.SINGLE_FORUM_REQUEST, { forumId }),
  singleForumLoading: (forumId: Id) => makeAction(ActionTypes.SINGLE_FORUM_LOADING, { forumId }),
  singleForumLoadingSuccess: (forum: Forum) => makeAction(ActionTypes.SINGLE_FORUM_LOADING_SUCCESS, { forum }),
  // The default code replaces only undefined, and the forum's id may be left out.
  singleForumLoadingFailure: (errorCode = 'default', forumId?: Id) =>
    makeAction(ActionTypes.SINGLE_FORUM_LOADING_FAILURE, { errorCode, forumId }),
  singleForumWillMount: screenAction(ActionTypes.SINGLE_FORUM_WILL_MOUNT),
  singleForumStarted: screenAction(ActionTypes.SINGLE_FORUM_STARTED),
  singleForumStopped: screenAction(ActionTypes.SINGLE_FORUM_STOPPED),
  singleForumUnmount: screenAction(ActionTypes.SINGLE_FORUM_UNMOUNT),
  // Carries the whole forum rather than its id, unlike the request for a single forum.
  topicsRequested: (currentForum: Forum, isRefresh = false) =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_REQUESTED, { currentForum, isRefresh }),
  topicsLoading: (page: number, isRefresh = false) =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_LOADING, { page, isRefresh }),
  topicsLoadingSuccess: (topics: ForumTopic[], isLastPage: boolean, page: number, isRefresh = false) =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_LOADING_SUCCESS, { page, topics, isLastPage, isRefresh }),
  topicsLoadingFailure: (errorCode = 'default') =>
    makeAction(ActionTypes.SINGLE_FORUM_TOPICS_LOADING_FAILURE, { errorCode }),
  topicsReset: () => makeAction(ActionTypes.SINGLE_FORUM_TOPICS_RESET),
  // An edit must name the id of its topic, while for the other kinds the id is optional.
  newTopic: (args: NewTopicArgs) => makeAction(ActionTypes.NEW_TOPIC_REQUESTED, { args }),
  newTopicLoading: () => makeAction(ActionTypes.NEW_TOPIC_IN_PROGRESS),
  // The submitted arguments go along with the topic, so a handler can tell an edited topic from a
  // new one.
  newTopicSuccess: (topic: ForumTopic, args: NewTopicArgs) =>
    makeAction(ActionTypes.NEW_TOPIC_SUCCESS, { topic, args }),
  newTopicFailure: (errorCode = 'default') => makeAction(ActionTypes.NEW_TOPIC_FAILURE, { errorCode }),
  newTopicStart: () => makeAction(ActionTypes.NEW_TOPIC_START),
  newTopicExit: () => makeAction(ActionTypes.NEW_TOPIC_EXIT),
};

/**
 * Declaration merging adds the fields to the store's own interface. A creator added to either
 * object is picked up here without further typing.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof forumsActions | typeof singleForumActions> {}
}
