import { concat, forkJoin, of, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap, switchMap, takeUntil, tap } from 'rxjs/operators';
import type { ForumTopic } from '@/api/records';
import type { Id } from '@/lib/id';
import { toAddTopicScreen, toTopicSingleScreen } from '@/navigation';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings, Settings } from '@/store/config';
import {
  asObservable,
  createItemEpic,
  createListEpic,
  createRequestEpic,
  endedBy,
  type Epic,
  type StoreAccess,
} from '@/store/effects';
import { errorToAction, getErrorMessage } from '@/store/effects/errors';
import type { ItemFamily } from '@/store/families';
import type { IoOptions, RootState } from '@/store/state';
import { singleForumRequestObservable } from '../forum/effects';
import { getForumsMap } from '../forum/selectors';
import { defaultReplyGetParam, getTopicsParamFactory, getTopicsRequestFactory, withPageSize } from '../queries';
import { lookUpLinksInReplies } from '../reply/links';
import { itemActions, singleTopicActions, subscriptions, topicsList } from './actions';
import { getTopicsMap } from './selectors';
import { isLoadingAllowed, type Outcome } from './singleTopic';

const loadTopics = createListEpic<ForumTopic>({
  ...topicsList.rules,
  slice: 'topics',
  params: (action, page, state) =>
    withPageSize(getTopicsParamFactory(page, action), getPlatformSettings(state)[Settings.TOPICS_PER_PAGE]),
  send: getTopicsRequestFactory,
});

type Flag = keyof NonNullable<ForumTopic['action_states']>;
type Item = Pick<ForumTopic, 'id' | 'action_states'>;

interface Change {
  family: ItemFamily;
  isBusy: (state: RootState) => boolean | undefined;
  /** The word for it on the wire, and the state that it turns over. */
  action: string;
  flag: Flag;
  isReply?: boolean;
}

/** Asks the site to turn a state over. Closing is told with whether the topic is open now, not with what is wanted. */
const changeEpic = ({ family, isBusy, action, flag, isReply }: Change) =>
  createItemEpic<Item>({
    family,
    isBusy,
    send: (api, { id, action_states }) => {
      const value = flag === 'open' ? Boolean(action_states?.open) : !action_states?.[flag];
      return (isReply ? api.replyAction : api.topicAction)({ id, action, value });
    },
  });

const outcomeEpic = (name: keyof typeof itemActions, outcome: Outcome, action: string, flag: Flag) =>
  changeEpic({
    family: itemActions[name],
    isBusy: ({ singleTopic }) => singleTopic[`${outcome}Loading`],
    action,
    flag,
    isReply: name.endsWith('Reply'),
  });

const subscriptionEpic = (name: keyof typeof subscriptions, list: 'subscribe' | 'unsubscribe') =>
  changeEpic({
    family: subscriptions[name],
    isBusy: ({ topics }) => topics[list].loading,
    action: 'subscribe',
    flag: 'subscribed',
  });

/** One topic with what belongs to it, as the one action that tells of it. */
export const singleTopicRequestObservable = (
  getState: StoreAccess['getState'],
  topicId: Id,
  io: IoOptions,
): Observable<Action> => {
  const { auth, config } = getState();
  const request = io
    .getApi(config)
    .fetchTopic(auth.token, { topicId, _embed: true }, config.app_id, config.app_version);
  return asObservable(request).pipe(
    map((topic) => singleTopicActions.topicRequestSuccess(topic)),
    catchError((error: unknown) => of(singleTopicActions.topicRequestFailure(getErrorMessage(error)))),
  );
};

/** A topic that came without its author, forum and group is completed. */
const fetchTopic: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.SINGLE_TOPIC_STARTED),
    switchMap(({ topic }) => (topic._embedded ? [] : singleTopicRequestObservable(store.getState, topic.id, io))),
  );

/** Opens a topic's screen at once when the topic is known, else as soon as it is. */
const navigateToTopic: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.NAVIGATE_TO_TOPIC),
    switchMap(({ topicId, replyId }) => {
      const known = getTopicsMap(store.getState()).get(String(topicId));
      if (known) {
        toTopicSingleScreen(io.navigationService, known, replyId);
        return of(makeAction('NAVIGATE_TO_TOPIC_SUCCESS', { topic: known, replyId }));
      }
      return singleTopicRequestObservable(store.getState, topicId, io).pipe(
        tap(({ topic }) => topic && toTopicSingleScreen(io.navigationService, topic, replyId)),
      );
    }),
  );

/** Opens the editor on a topic, once both the topic and its forum are at hand. */
const navigateToAddTopic: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.NAVIGATE_TO_ADD_TOPIC),
    switchMap(({ topicId, forumId, onActionComplete, action }) => {
      const state = store.getState();
      const topic = getTopicsMap(state).get(String(topicId));
      const forum = getForumsMap(state).get(String(forumId));
      return forkJoin([
        topic ? of({ topic }) : singleTopicRequestObservable(store.getState, topicId, io),
        forum ? of({ forum }) : singleForumRequestObservable(store.getState, forumId, io),
      ]).pipe(
        filter(([loadedTopic, loadedForum]) => Boolean(loadedTopic.topic && loadedForum.forum)),
        map(([loadedTopic, loadedForum]) => {
          const found = { topic: loadedTopic.topic, forum: loadedForum.forum };
          toAddTopicScreen(io.navigationService, { ...found, onActionComplete, action });
          return makeAction('NAVIGATE_TO_ADD_TOPIC_SUCCESS', found);
        }),
      );
    }),
  );

const pageOf = ({ singleTopic }: RootState, { type, direction, replyPageNumber, pendingReplyId }: Action) => {
  if (replyPageNumber) return { page: replyPageNumber };
  // The site looks for the page that holds the reply.
  if (pendingReplyId) return { reply_jump: pendingReplyId };
  if (type === ActionTypes.REPLIES_REFRESH_REQUEST) return { page: 1 };
  return {
    page: direction === 'top' ? singleTopic.topLastLoadedReplyPage - 1 : singleTopic.lastLoadedReplyPage + 1,
  };
};

const endsReplies: string[] = [
  ActionTypes.LOGOUT,
  ActionTypes.SINGLE_TOPIC_CLEAR,
  ActionTypes.SINGLE_TOPIC_EXIT,
  ActionTypes.NEW_REPLY_SUCCESS,
];

const loadRepliesForTopic: Epic = (action$, store, io) =>
  action$.pipe(
    filter(
      ({ type, direction }) =>
        type === ActionTypes.REPLIES_REFRESH_REQUEST ||
        (type === ActionTypes.REPLIES_REQUESTED && isLoadingAllowed(store.getState().singleTopic, direction)),
    ),
    mergeMap((action) => {
      const state = store.getState();
      const { currentTopic, pendingReplyId, direction = 'bottom' } = action;
      const isRefresh = action.type === ActionTypes.REPLIES_REFRESH_REQUEST;
      const query = withPageSize(
        {
          ...defaultReplyGetParam,
          _embed: true,
          per_page: 15,
          parent: currentTopic.id,
          order: 'asc',
          ...pageOf(state, action),
        },
        getPlatformSettings(state)[Settings.REPLIES_PER_PAGE],
      );
      const loaded$ = asObservable(io.getApi(state.config).fetchRepliesFull(query)).pipe(
        mergeMap(({ data: replies, headers }) => {
          const page = Number(query['page'] ?? (Number.parseInt(headers['x-wp-page'], 10) || 0));
          const isLastPage = replies.length < query.per_page;
          const loaded = singleTopicActions.repliesLoadingSuccess(
            replies,
            isLastPage,
            page,
            direction,
            pendingReplyId,
            isRefresh,
          );
          return concat(of(loaded), lookUpLinksInReplies(replies, store.getState()));
        }),
        catchError((error: unknown) =>
          of(errorToAction(error, (code) => singleTopicActions.repliesLoadingFailure(code, direction, isRefresh))),
        ),
      );
      // A page can't join replies that others have taken the place of since it was asked for.
      const isRefreshed = (later: Action) => later.type === ActionTypes.REPLIES_LOADING_SUCCESS && later.isRefresh;
      const isMergedAway = ({ type, topicId }: Action) =>
        type === ActionTypes.TOPIC_MERGE_SUCCESS && topicId === currentTopic.id;
      const ended$ = action$.pipe(
        filter(
          (later) => endsReplies.includes(later.type) || isMergedAway(later) || (!isRefresh && isRefreshed(later)),
        ),
      );
      return concat(of(singleTopicActions.repliesLoading(direction, isRefresh, pendingReplyId)), loaded$).pipe(
        takeUntil(ended$),
      );
    }),
  );

const loadRelatedTopicsForTopic = createRequestEpic({
  trigger: ({ type }, { singleTopic }) =>
    type === ActionTypes.RELATED_TOPICS_REQUESTED && !singleTopic.isRelatedTopicsLoading,
  loadingActionBuilder: singleTopicActions.relatedTopicsLoading,
  requestPromiseBuilder: ({ currentTopic }, _state, api, token, appId, appVersion) =>
    api.getRelatedTopics(currentTopic.id, token, appId, appVersion),
  successActionBuilder: (_action, topics) => singleTopicActions.relatedTopicsLoadingSuccess(topics),
  errorActionBuilder: (error) => errorToAction(error, singleTopicActions.relatedTopicsLoadingFailure),
  afterModifications: endedBy(ActionTypes.TOPIC_MERGE_EXIT, ActionTypes.RELATED_TOPICS_CLEAR),
});

const newReply = createRequestEpic({
  trigger: ({ type }, { singleTopic }) => type === ActionTypes.NEW_REPLY_REQUESTED && !singleTopic.newReplyLoading,
  loadingActionBuilder: singleTopicActions.newReplyLoading,
  requestPromiseBuilder: ({ args }, _state, api) => (args.edit === true ? api.updateReply(args) : api.newReply(args)),
  successActionBuilder: ({ args }, reply) => singleTopicActions.newReplySuccess(reply, args),
  errorActionBuilder: (error) => errorToAction(error, singleTopicActions.newReplyFailure),
  afterModifications: endedBy(ActionTypes.NEW_REPLY_EXIT, ActionTypes.NEW_REPLY_LOADING_STOPPED),
});

/** Shows the page on which the new reply stands. */
const refreshRepliesForTopic: Epic = (action$) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.NEW_REPLY_SUCCESS),
    map(({ reply, args }) => singleTopicActions.repliesRequestedWithPendingReply({ id: args.topicId }, reply.id)),
  );

export const topicEpics = {
  loadTopics,
  fetchTopic,
  navigateToTopic,
  navigateToAddTopic,
  subscribeTopic: subscriptionEpic('subscribeTopic', 'subscribe'),
  unsubscribeTopic: subscriptionEpic('unsubscribeTopic', 'unsubscribe'),
  loadRepliesForTopic,
  loadRelatedTopicsForTopic,
  newReply,
  refreshRepliesForTopic,
  favoriteTopic: outcomeEpic('favouriteTopic', 'favourite', 'favorite', 'favorited'),
  unfavoriteTopic: outcomeEpic('unfavouriteTopic', 'unfavourite', 'favorite', 'favorited'),
  openTopic: outcomeEpic('openTopic', 'open', 'close', 'open'),
  closeTopic: outcomeEpic('closeTopic', 'close', 'close', 'open'),
  stickTopic: outcomeEpic('stickTopic', 'stick', 'sticky', 'sticky'),
  unstickTopic: outcomeEpic('unstickTopic', 'unstick', 'sticky', 'sticky'),
  superstickTopic: outcomeEpic('superstickTopic', 'superstick', 'super_sticky', 'super_sticky'),
  spamTopic: outcomeEpic('spamTopic', 'spamTopic', 'spam', 'spam'),
  unspamTopic: outcomeEpic('unspamTopic', 'unspamTopic', 'spam', 'spam'),
  trashTopic: outcomeEpic('trashTopic', 'trashTopic', 'trash', 'trash'),
  spamReply: outcomeEpic('spamReply', 'spamReply', 'spam', 'spam'),
  unspamReply: outcomeEpic('unspamReply', 'unspamReply', 'spam', 'spam'),
  trashReply: outcomeEpic('trashReply', 'trashReply', 'trash', 'trash'),
};
