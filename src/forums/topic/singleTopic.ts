/*
 * Holds the state behind an open topic: a window of reply ids, the related topics, and a loading
 * flag, result and error code for each request in `outcomes`. A request for replies first passes
 * `turnWindowTo`, which empties the window if it belongs to another topic; `repliesLoaded` then
 * adds the page that came to one of its ends. The rows for the other requests are generated from
 * `outcomes`, so a new entry there brings its fields and reducers along. `isLoadingAllowed` reads
 * the same window to tell whether another page may be asked for.
 */
import { List } from 'immutable';
import { isSameId, type Id } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import { ActionTypes, familyOf, type Family } from '@/store/actionTypes';
import { appendIds, type LoadingState } from '@/store/lists';
import type { ForumReply, ForumTopic } from '@/api/records';
import { on, slice, type Rows } from '@/store/slice';
import type { Direction } from './actions';

/** The requests on the open topic and its replies. Each key is the prefix of that request's state fields. */
const outcomes = {
  favourite: 'TOPIC_FAVOURITE',
  unfavourite: 'TOPIC_UNFAVOURITE',
  open: 'TOPIC_OPEN',
  close: 'TOPIC_CLOSE',
  stick: 'TOPIC_STICK',
  unstick: 'TOPIC_UNSTICK',
  superstick: 'TOPIC_SUPERSTICK',
  spamTopic: 'TOPIC_SPAM',
  unspamTopic: 'TOPIC_UNSPAM',
  trashTopic: 'TOPIC_TRASH',
  spamReply: 'REPLY_SPAM',
  unspamReply: 'REPLY_UNSPAM',
  trashReply: 'REPLY_TRASH',
  newReply: 'NEW_REPLY',
} as const satisfies Record<string, Family>;

export type Outcome = keyof typeof outcomes;

/**
 * The entry `open` gives `openLoading`, `openResult` and `openErrorMessageCode`. `outcome` and
 * `onOutcome` build the same keys from plain strings, so a suffix has to be changed in all three
 * places.
 */
type Outcomes = { [Name in Outcome as `${Name}Loading`]: boolean } & {
  [Name in Outcome as `${Name}Result`]: ForumTopic | ForumReply | null;
} & { [Name in Outcome as `${Name}ErrorMessageCode`]: string | null };

/** The site pages replies oldest first; the screen shows a window of pages that grows at both ends. */
interface Window {
  /**
   * Both page numbers are 0 while no page is held. With pages 3 to 5 loaded, this one is 3 and the
   * next is 5.
   */
  topLastLoadedReplyPage: number;
  lastLoadedReplyPage: number;
  isLastPage: boolean;
  /**
   * Null means that no page has come yet, and an empty list that a page came without replies.
   * `useReplies` asks for the first page only while this is null.
   */
  replies: List<Id> | null;
  /** Of its rows, those that were trashed or marked as spam since the last page came. The later ones move up by as many. */
  removedReplyCount: number;
  repliesLoadingErrorCode: string | null;
  topLoadingState: LoadingState;
  bottomLoadingState: LoadingState;
}

interface RelatedTopics {
  isRelatedTopicsLoading: boolean;
  relatedTopics: List<ForumTopic> | null;
  relatedTopicsLoadingErrorCode: string | null;
}

export type SingleTopicState = Window &
  RelatedTopics &
  Outcomes & {
    /** The topic whose replies the window holds. Several topic screens may be open, and they take turns. */
    windowTopicId?: Id;
    /**
     * The reply that the latest page was asked for with. A page loaded without one sets it back to
     * undefined, which is why `usePendingReply` remembers it.
     */
    resultForPendingId?: Id;
  };

const emptyWindow: Window = {
  topLastLoadedReplyPage: 0,
  lastLoadedReplyPage: 0,
  isLastPage: false,
  replies: null,
  removedReplyCount: 0,
  repliesLoadingErrorCode: null,
  topLoadingState: 'idle',
  bottomLoadingState: 'idle',
};

const noRelatedTopics: RelatedTopics = {
  isRelatedTopicsLoading: false,
  relatedTopics: null,
  relatedTopicsLoadingErrorCode: null,
};

/** Whether no other topic's replies are shown. */
export const isWindowFree = ({ windowTopicId }: SingleTopicState, topicId?: Id) =>
  windowTopicId === undefined || isSameId(windowTopicId, topicId);

/**
 * Starting a request also clears the result and error of the one before.
 */
const outcome = (name: string, isLoading = false) => ({
  [`${name}Loading`]: isLoading,
  [`${name}Result`]: null,
  [`${name}ErrorMessageCode`]: null,
});

const names = Object.keys(outcomes) as Outcome[];

const initialState = {
  ...emptyWindow,
  ...noRelatedTopics,
  ...Object.assign({}, ...names.map((name) => outcome(name))),
} as SingleTopicState;

/**
 * Only replies in the window count, since others do not shift what follows it. With 10 rows loaded
 * and 2 of them trashed, the site's eleventh reply becomes its ninth, and the next page must allow
 * for that.
 */
const withRemoved = ({ replies, removedReplyCount }: SingleTopicState, { id }: ForumReply) =>
  replies?.some((held) => isSameId(held, id)) ? { removedReplyCount: removedReplyCount + 1 } : {};

/**
 * Makes the three rows of one request. A new reply also empties the window if no other topic holds
 * it; `windowTopicId` stays, so `useReplies` finds its own window without replies and loads again.
 * The result is the reply if the action has one, otherwise the topic.
 */
const onOutcome = (name: Outcome): Rows<SingleTopicState> => {
  const { loading, success, failure } = familyOf(outcomes[name]);
  return {
    ...on([loading], (state) => ({ ...state, ...outcome(name, true) })),
    ...on([success], (state, { topic, reply, args }) => ({
      ...state,
      ...(name === 'newReply' && isWindowFree(state, args?.topicId) && emptyWindow),
      ...((name === 'trashReply' || name === 'spamReply') && reply && withRemoved(state, reply)),
      [`${name}Loading`]: false,
      [`${name}Result`]: reply ?? topic,
    })),
    ...on([failure], (state, { errorCode }) => ({
      ...state,
      [`${name}Loading`]: false,
      [`${name}ErrorMessageCode`]: errorCode,
    })),
  };
};

/**
 * Sets the named requests back to idle. `Object.assign` writes into a fresh copy, so the old state
 * is not touched.
 */
const forget = (types: string[], ...forgotten: Outcome[]) =>
  on(types, (state: SingleTopicState) => Object.assign({ ...state }, ...forgotten.map((name) => outcome(name))));

const stateOf = (direction: Direction) => (direction === 'bottom' ? 'bottomLoadingState' : 'topLoadingState');

/**
 * A page for the top says nothing about the end of the topic, so `isLastPage` is taken over only
 * from the bottom.
 */
const repliesLoaded = (state: SingleTopicState, action: ActionOf<'REPLIES_LOADING_SUCCESS'>): SingleTopicState => {
  const { page, response, isLastPage, direction, pendingReplyId, isRefresh } = action;
  const ids = response.result;
  const next: SingleTopicState = {
    ...state,
    repliesLoadingErrorCode: null,
    resultForPendingId: pendingReplyId,
    [stateOf(direction)]: 'idle',
    isLastPage: direction === 'bottom' ? isLastPage : state.isLastPage,
  };
  // A refresh replaces the whole window with one page. If pages 1 to 4 were held and page 1 comes,
  // both page numbers become 1 and the top is idle as well.
  if (isRefresh) {
    return {
      ...next,
      replies: List(ids),
      removedReplyCount: 0,
      topLastLoadedReplyPage: page,
      lastLoadedReplyPage: page,
      topLoadingState: 'idle',
    };
  }
  const held = state.replies ?? List<Id>();
  // Each page moves only its own end: 11 and 12 held, with 9 and 10 coming at the top, give 9, 10,
  // 11, 12. As 0 stands for no page, `||` lets the first page set both ends. The removed replies
  // are forgotten only at the bottom, because a page at the top does not make up for them.
  return direction === 'top'
    ? {
        ...next,
        replies: held.unshift(...ids),
        topLastLoadedReplyPage: page,
        lastLoadedReplyPage: state.lastLoadedReplyPage || page,
      }
    : {
        ...next,
        replies: appendIds(held, ids),
        removedReplyCount: 0,
        lastLoadedReplyPage: page,
        topLastLoadedReplyPage: state.topLastLoadedReplyPage || page,
      };
};

/**
 * For the same topic the state is returned unchanged, so asking for more keeps the loaded pages.
 * For another topic the replies and the pending id go, while request outcomes and related topics
 * stay.
 */
const turnWindowTo = (state: SingleTopicState, { currentTopic }: { currentTopic: { id: Id } }): SingleTopicState =>
  isSameId(state.windowTopicId, currentTopic.id)
    ? state
    : { ...state, ...emptyWindow, windowTopicId: currentTopic.id, resultForPendingId: undefined };

/** The open topic: its replies, and the state of the requests on them. */
export const singleTopic = slice(initialState, {
  ...on([ActionTypes.CHANGE_URL, ActionTypes.LOGOUT, ActionTypes.SINGLE_TOPIC_EXIT], () => initialState),
  ...on([ActionTypes.REPLIES_REQUESTED, ActionTypes.REPLIES_REFRESH_REQUEST], turnWindowTo),
  [ActionTypes.REPLIES_LOADING]: (state, { direction, isRefresh }) => ({
    ...state,
    [stateOf(direction)]: isRefresh ? 'refreshing' : 'loading',
  }),
  // The replies and page numbers stay, so a retry can go on from where the window ends.
  [ActionTypes.REPLIES_LOADING_FAILURE]: (state, { errorCode, direction }) => ({
    ...state,
    repliesLoadingErrorCode: errorCode,
    [stateOf(direction)]: 'idle',
  }),
  [ActionTypes.REPLIES_LOADING_SUCCESS]: repliesLoaded,
  ...names.map(onOutcome).reduce((all, rows) => ({ ...all, ...rows })),
  ...forget([ActionTypes.TOPIC_FAVOURITE_LOADING_STOPPED], 'favourite', 'unfavourite'),
  ...forget([ActionTypes.TOPIC_OPEN_LOADING_STOPPED], 'open', 'close'),
  ...forget([ActionTypes.TOPIC_STICK_LOADING_STOPPED], 'stick', 'unstick'),
  ...forget([ActionTypes.TOPIC_SUPERSTICK_LOADING_STOPPED], 'superstick'),
  ...forget([ActionTypes.TOPIC_SPAM_LOADING_STOPPED], 'spamTopic', 'unspamTopic'),
  ...forget([ActionTypes.TOPIC_TRASH_LOADING_STOPPED], 'trashTopic'),
  ...forget([ActionTypes.REPLY_SPAM_LOADING_STOPPED], 'spamReply', 'unspamReply'),
  ...forget([ActionTypes.REPLY_TRASH_LOADING_STOPPED], 'trashReply'),
  ...forget([ActionTypes.NEW_REPLY_START, ActionTypes.NEW_REPLY_LOADING_STOPPED], 'newReply'),
  [ActionTypes.RELATED_TOPICS_LOADING]: (state) => ({ ...state, isRelatedTopicsLoading: true }),
  [ActionTypes.RELATED_TOPICS_LOADING_FAILURE]: (state, { errorCode }) => ({
    ...state,
    isRelatedTopicsLoading: false,
    relatedTopicsLoadingErrorCode: errorCode,
  }),
  // Adds to the topics already there. `RELATED_TOPICS_CLEAR` has to come before those of another
  // topic, or the two sets would mix.
  [ActionTypes.RELATED_TOPICS_LOADING_SUCCESS]: (state, { relatedTopics }) => ({
    ...state,
    isRelatedTopicsLoading: false,
    relatedTopicsLoadingErrorCode: null,
    relatedTopics: (state.relatedTopics ?? List<ForumTopic>()).push(...relatedTopics),
  }),
  [ActionTypes.RELATED_TOPICS_CLEAR]: (state) => ({ ...state, ...noRelatedTopics }),
});

/** One load at a time for each end of the window, and none past its last page. */
export const isLoadingAllowed = (topic: SingleTopicState, direction: Direction) =>
  direction === 'bottom'
    ? topic.bottomLoadingState === 'idle' && !topic.isLastPage
    : direction === 'top' && topic.topLoadingState === 'idle' && topic.topLastLoadedReplyPage > 1;
