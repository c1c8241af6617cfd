/*
 * Holds the state of the open forum: its record or sub-forum, the topics loaded page by page, and
 * the outcome of writing a topic. A start action names the forum, loading actions fill in its
 * record and topics, and the unmount clears everything if that forum is still the open one. The
 * constants initialState, noTopics and noNewTopic reset the whole state or one part of it, so a
 * new field belongs in the matching constant.
 */
import { List, Set } from 'immutable';
import { isSameId, type Id } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { LoadingState } from '@/store/lists';
import type { Forum, SubForum, ForumTopic } from '@/api/records';
import { on, slice } from '@/store/slice';
import { topicCreator } from '../topic/reducers';
import { forumCreator } from './reducers';

interface TopicPaging {
  /**
   * Stays 0 until a first page has loaded.
   */
  lastLoadedTopicPage: number;
  isLastPage: boolean;
  /**
   * Null means that no page has arrived, while an empty list is an answer without topics.
   */
  topics: List<ForumTopic> | null;
  topicsLoadingState: LoadingState;
  topicLoadingErrorCode: string | null;
}

/** The forum whose screen is open, and the topic that is being written there. */
export interface SingleForumState extends TopicPaging {
  /**
   * Null while only a sub-forum is known, in which case currentSubForum says which forum is open.
   */
  currentForum: Forum | null;
  currentSubForum: SubForum | null;
  /**
   * A set, since requests for several forums can be under way at once.
   */
  loadingForum: Set<Id>;
  errorCode: string | null;
  newTopicLoading?: boolean;
  newTopicResult?: ForumTopic | null;
  newTopicErrorMessageCode?: string | null;
}

const noTopics: TopicPaging = {
  lastLoadedTopicPage: 0,
  isLastPage: false,
  topics: null,
  topicsLoadingState: 'idle',
  topicLoadingErrorCode: null,
};

const initialState: SingleForumState = {
  currentForum: null,
  currentSubForum: null,
  loadingForum: Set(),
  errorCode: null,
  ...noTopics,
};

const noNewTopic = { newTopicLoading: false, newTopicResult: null, newTopicErrorMessageCode: null };

/**
 * Compares through isSameId because the set's own delete is strict and tells 201 from '201'.
 */
const withoutId = (ids: Set<Id>, forumId?: Id) => ids.filter((id) => !isSameId(id, forumId));

const started = (
  state: SingleForumState,
  { forumId, forum, subForum }: ActionOf<'SINGLE_FORUM_STARTED'>,
): SingleForumState => {
  // Starting the open forum again keeps its topics and paging, while another forum must not
  // inherit them. Without a record in the action, the present one stays only if its id matches.
  const isOpen = isSameId((state.currentForum ?? state.currentSubForum)?.id, forumId);
  return {
    ...state,
    ...(isOpen ? {} : { ...noTopics, loadingForum: withoutId(state.loadingForum, forumId) }),
    currentSubForum: subForum ?? null,
    currentForum: forum ?? (isSameId(state.currentForum?.id, forumId) ? state.currentForum : null),
  };
};

const withTopic = (state: SingleForumState, { topic }: { topic: ForumTopic }): SingleForumState => {
  // Missing topics also give -1, so the update below runs only with a list. The answered topic is
  // joined with the listed one and keeps its place.
  const at = state.topics?.findIndex(({ id }) => id === topic.id) ?? -1;
  return at < 0
    ? state
    : { ...state, topics: state.topics!.update(at, topic, (listed) => topicCreator(listed, topic)) };
};

/**
 * A count held as text is converted first, so '7' becomes 8 and not '71'.
 */
const countUp = (forum: Forum, field: 'total_topic_count' | 'total_reply_count'): Forum => ({
  ...forum,
  [field]: Number(forum[field] ?? 0) + 1,
});

export const singleForum = slice<SingleForumState>(initialState, {
  ...on([ActionTypes.CHANGE_URL, ActionTypes.LOGOUT], () => initialState),
  [ActionTypes.SINGLE_FORUM_STARTED]: started,
  // Each press has its toast, also if the forum fails as it did before. It doesn't count as loading, since a press on
  // another forum ends that without an answer.
  [ActionTypes.NAVIGATE_TO_FORUM]: (state) => ({ ...state, errorCode: null }),
  // Adding an id twice leaves one entry, so a single answer is enough to end the loading mark.
  [ActionTypes.SINGLE_FORUM_LOADING]: (state, { forumId }) => ({
    ...state,
    errorCode: null,
    loadingForum: state.loadingForum.add(forumId),
  }),
  [ActionTypes.SINGLE_FORUM_LOADING_SUCCESS]: (state, { forum }) => ({
    ...state,
    currentForum: forum,
    loadingForum: withoutId(state.loadingForum, forum.id),
  }),
  [ActionTypes.SINGLE_FORUM_LOADING_FAILURE]: (state, { errorCode, forumId }) => ({
    ...state,
    errorCode,
    loadingForum: withoutId(state.loadingForum, forumId),
  }),
  ...on(
    [ActionTypes.FORUM_SUBSCRIBE_SUCCESS, ActionTypes.FORUM_UNSUBSCRIBE_SUCCESS],
    (state: SingleForumState, { forum }) =>
      state.currentForum && state.currentForum.id === forum.id
        ? { ...state, currentForum: forumCreator(state.currentForum, forum) }
        : state,
  ),
  ...on(
    [
      ActionTypes.TOPIC_STICK_SUCCESS,
      ActionTypes.TOPIC_UNSTICK_SUCCESS,
      ActionTypes.TOPIC_SUBSCRIBE_SUCCESS,
      ActionTypes.TOPIC_UNSUBSCRIBE_SUCCESS,
      ActionTypes.TOPIC_FAVOURITE_SUCCESS,
      ActionTypes.TOPIC_UNFAVOURITE_SUCCESS,
    ],
    withTopic,
  ),
  [ActionTypes.SINGLE_FORUM_TOPICS_LOADING]: (state, { isRefresh }) => ({
    ...state,
    topicsLoadingState: isRefresh ? 'refreshing' : 'loading',
  }),
  [ActionTypes.SINGLE_FORUM_TOPICS_LOADING_FAILURE]: (state, { errorCode }) => ({
    ...state,
    topicsLoadingState: 'idle',
    topicLoadingErrorCode: errorCode,
  }),
  // A refresh starts from an empty list, and a further page goes to the end: 20 topics and a page
  // of 20 make 40, but 20 after a refresh.
  [ActionTypes.SINGLE_FORUM_TOPICS_LOADING_SUCCESS]: (state, { page, topics, isLastPage, isRefresh }) => ({
    ...state,
    topicsLoadingState: 'idle',
    topicLoadingErrorCode: null,
    isLastPage,
    lastLoadedTopicPage: page,
    topics: ((!isRefresh && state.topics) || List<ForumTopic>()).push(...topics),
  }),
  // The next forum may have started before the last screen unmounts. Comparing ids keeps that late
  // unmount from wiping the new forum's state.
  [ActionTypes.SINGLE_FORUM_UNMOUNT]: (state, { forumId }) =>
    isSameId(state.currentForum?.id, forumId) || isSameId(state.currentSubForum?.id, forumId) ? initialState : state,
  // The loading flag must come after the spread, which sets it to false while clearing the last
  // result and error.
  [ActionTypes.NEW_TOPIC_IN_PROGRESS]: (state) => ({ ...state, ...noNewTopic, newTopicLoading: true }),
  [ActionTypes.NEW_TOPIC_FAILURE]: (state, { errorCode }) => ({
    ...state,
    newTopicLoading: false,
    newTopicErrorMessageCode: errorCode,
  }),
  // The loaded topics are dropped after an edit too, so the list has to start again from its first
  // page. Only a new topic raises the count.
  [ActionTypes.NEW_TOPIC_SUCCESS]: (state, { topic, args }) => ({
    ...state,
    ...noTopics,
    newTopicLoading: false,
    newTopicResult: topic,
    currentForum:
      state.currentForum && args.action !== 'edit'
        ? countUp(state.currentForum, 'total_topic_count')
        : state.currentForum,
  }),
  [ActionTypes.NEW_REPLY_SUCCESS]: (state, { args }) =>
    state.currentForum && args.edit !== true
      ? { ...state, currentForum: countUp(state.currentForum, 'total_reply_count') }
      : state,
  // The record goes along with the topics, so the count from before the merge isn't shown any
  // longer.
  [ActionTypes.TOPIC_MERGE_SUCCESS]: (state) => ({ ...state, ...noTopics, currentForum: null }),
  ...on([ActionTypes.NEW_TOPIC_START, ActionTypes.NEW_TOPIC_LOADING_STOPPED], (state: SingleForumState) => ({
    ...state,
    ...noNewTopic,
  })),
});
