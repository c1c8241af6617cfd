/*
 * Answers the store's actions on topics and replies with requests to the site, and turns the
 * results into further actions. One record loader serves the epics that open or refresh a topic,
 * and small factories produce the epics that flip a single flag. Replies load page by page into
 * one window that belongs to a single topic, so a load is dropped as soon as that window is
 * cleared, replaced or taken over. A new reply or a changed topic feeds back into the same path by
 * asking for replies again.
 */
import { concat, forkJoin, merge, of } from 'rxjs';
import { catchError, filter, map, mergeMap, switchMap, takeUntil } from 'rxjs/operators';
import type { ForumTopic } from '@/api/records';
import { isSameId } from '@/lib/id';
import { toAddTopicScreen, toTopicSingleScreen } from '@/navigation';
import { isOfType, makeAction, type Action, type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { answerTo } from '@/store/answers';
import { getPlatformSettings, Settings } from '@/store/config';
import {
  asObservable,
  createItemEpic,
  createListEpic,
  createRecordLoader,
  createRequestEpic,
  endedBy,
  ofType,
  untilLogout,
  type Epic,
  type ListQuery,
} from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { ItemFamily } from '@/store/families';
import { pageAfterRemovals } from '@/store/lists';
import { isOutdated } from '@/store/records/byIdCache';
import type { RootState } from '@/store/state';
import { forumLoader } from '../forum/effects';
import { defaultReplyGetParam, getTopicsParamFactory, getTopicsRequestFactory, withPageSize } from '../queries';
import { lookUpLinksInReplies } from '../reply/links';
import { itemActions, singleTopicActions, subscriptions, topicsList, topicStateChanges } from './actions';
import { getRepliesCache, getTopicsMap, withTopicNews } from './selectors';
import { isLoadingAllowed, isWindowFree } from './singleTopic';

const loadTopics = createListEpic({
  ...topicsList.rules,
  slice: 'topics',
  withNews: withTopicNews,
  params: (action, page, state) =>
    withPageSize(getTopicsParamFactory(page, action), getPlatformSettings(state)[Settings.TOPICS_PER_PAGE]),
  send: getTopicsRequestFactory,
});

type Flag = keyof NonNullable<ForumTopic['action_states']>;
/**
 * The part that topics and replies share, so that one function can toggle either.
 */
type ItemState = Pick<ForumTopic, 'id' | 'action_states'>;

/** Toggles the flag that the site calls `action`. Closing sends the current state, not the wanted one. */
const toggle = ({ id, action_states }: ItemState, action: string, flag: Flag) => ({
  id,
  action,
  value: flag === 'open' ? Boolean(action_states?.open) : !action_states?.[flag],
});

/**
 * A topic with subscribed true sends false, so subscribing and unsubscribing use the same request.
 */
const subscribeTopicParamFactory = (topic: ForumTopic) => toggle(topic, 'subscribe', 'subscribed');

/**
 * Opposite actions pass the same arguments apart from the family, because the direction comes from
 * the topic's own flag: favorited true sends false, and false or missing sends true. A stale flag
 * would therefore send the wrong direction.
 */
const topicEpic = (family: ItemFamily<ForumTopic>, action: string, flag: Flag) =>
  createItemEpic({
    family,
    // The map is keyed by strings, so a numeric id has to be converted or it would never match.
    known: (state, id) => getTopicsMap(state).get(String(id)),
    send: (api, topic) => api.topicAction(toggle(topic, action, flag)),
  });

/**
 * For replies the site's action and the flag share one name, so it is passed twice to toggle.
 */
const replyEpic = (name: 'spamReply' | 'unspamReply' | 'trashReply', flag: 'spam' | 'trash') =>
  createItemEpic({
    family: itemActions[name],
    known: (state, id) => getRepliesCache(state).get(String(id)),
    send: (api, reply) => api.replyAction(toggle(reply, flag, flag)),
  });

/**
 * Gives no lookup in the cache, unlike the factories above.
 */
const subscriptionEpic = (name: keyof typeof subscriptions) =>
  createItemEpic({
    family: subscriptions[name],
    send: (api, topic) => api.topicAction(subscribeTopicParamFactory(topic)),
  });

/** One topic with its embedded records. */
const topicLoader = createRecordLoader({
  cached: (state, id) => getTopicsMap(state).get(String(id)),
  send: (api, topicId, { auth, config }) =>
    api.fetchTopic(auth.token, { topicId, _embed: true }, config.app_id, config.app_version),
  success: singleTopicActions.topicRequestSuccess,
  failure: singleTopicActions.topicRequestFailure,
});

/**
 * Also used outside the epics, by the thunk that needs the fetched topic as a result.
 */
export const singleTopicRequestObservable = topicLoader.load;

/** Fetches a topic again when it came without its embedded author, forum and group, or may be out of date. */
const fetchTopic: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.SINGLE_TOPIC_STARTED),
    filter(({ topic }) => !topic._embedded || isOutdated(store.getState().topicCache, topic.id)),
    mergeMap(({ topic }) => singleTopicRequestObservable(store.getState, topic.id, io)),
  );

/** Opens a topic's screen at once when the topic is cached, else after loading it. */
const navigateToTopic: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.NAVIGATE_TO_TOPIC),
    switchMap(({ topicId, replyId }) =>
      topicLoader.open(store.getState, topicId, io, {
        show: (topic) => toTopicSingleScreen(io.navigationService, topic, replyId),
        whenCached: (topic) => makeAction('NAVIGATE_TO_TOPIC_SUCCESS', { topic, replyId }),
      }),
    ),
  );

/** Opens the editor on a topic, once both the topic and its forum are loaded, unless somebody has gone on meanwhile. */
const navigateToAddTopic: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.NAVIGATE_TO_ADD_TOPIC),
    switchMap(({ topicId, forumId, onActionComplete, action }) => {
      // Has to be taken before loading starts, since it is compared with where the user is once
      // both records have arrived.
      const isStillThere = io.navigationService.rememberPlace();
      return forkJoin({
        topic: topicLoader.find(store.getState, topicId, io),
        forum: forumLoader.find(store.getState, forumId, io),
      }).pipe(
        map((found) => {
          // Only the navigation depends on the place. The success action is sent in either case,
          // so the records found still reach the store. If one of the two lookups ends without a
          // value, forkJoin emits nothing and neither happens.
          if (isStillThere()) toAddTopicScreen(io.navigationService, { ...found, onActionComplete, action });
          return makeAction('NAVIGATE_TO_ADD_TOPIC_SUCCESS', found);
        }),
      );
    }),
  );

/** How many replies a topic's screen starts with, and gets with each further page, unless the site sets a size. */
const PRE_PAGE = 15;

/**
 * Picks the page by priority: an explicit number, then the page of a pending reply, then page 1
 * for a refresh, and last the neighbour of what is loaded. A refresh with a page number thus loads
 * that page and not the first.
 */
const pageOf = (
  { singleTopic }: RootState,
  { type, direction, replyPageNumber, pendingReplyId }: ActionOf<'REPLIES_REQUESTED' | 'REPLIES_REFRESH_REQUEST'>,
  perPage: number,
) => {
  if (replyPageNumber) return { page: replyPageNumber };
  // The site looks for the page that holds the reply.
  if (pendingReplyId) return { reply_jump: pendingReplyId };
  if (type === ActionTypes.REPLIES_REFRESH_REQUEST) return { page: 1 };
  // Upwards, a window that starts at page 4 asks for page 3. Any other direction, a missing one
  // included, goes on from the last page and takes the removed replies into account, because
  // removals shift later replies across page bounds.
  return {
    page:
      direction === 'top'
        ? singleTopic.topLastLoadedReplyPage - 1
        : pageAfterRemovals(singleTopic.lastLoadedReplyPage, singleTopic.removedReplyCount, perPage),
  };
};

/**
 * Typed as plain strings, so that includes accepts the type of whatever action comes by.
 */
const endsReplies: string[] = [ActionTypes.LOGOUT, ActionTypes.SINGLE_TOPIC_CLEAR, ActionTypes.SINGLE_TOPIC_EXIT];

/**
 * Announces the loading, fetches one page, reports it and then looks up the links in its replies.
 * A refresh skips the check that otherwise turns down a load. Loads run side by side, so each
 * needs an end of its own.
 */
const loadRepliesForTopic: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.REPLIES_REQUESTED, ActionTypes.REPLIES_REFRESH_REQUEST),
    filter(
      ({ type, direction }) =>
        type === ActionTypes.REPLIES_REFRESH_REQUEST || isLoadingAllowed(store.getState().singleTopic, direction),
    ),
    mergeMap((action) => {
      // A snapshot from the time of the request, which the answer is later tied to. The link
      // lookup reads the state afresh instead.
      const state = store.getState();
      const { currentTopic, pendingReplyId, direction = 'bottom' } = action;
      const isRefresh = action.type === ActionTypes.REPLIES_REFRESH_REQUEST;
      const sized = withPageSize(
        { ...defaultReplyGetParam, per_page: PRE_PAGE },
        getPlatformSettings(state)[Settings.REPLIES_PER_PAGE],
      );
      // The result of pageOf comes last and brings either page or reply_jump, so page may be
      // missing from the finished query.
      const query: ListQuery = {
        ...sized,
        _embed: true,
        parent: currentTopic.id,
        order: 'asc',
        ...pageOf(state, action, sized.per_page),
      };
      const loaded$ = asObservable(io.getApi(state.config).fetchRepliesFull(query)).pipe(
        mergeMap(({ data: replies, headers }) => {
          // When a reply was jumped to, only the site knows the page, and the header tells it: "3"
          // gives 3. A missing or unreadable header gives 0.
          const page = Number(query['page'] ?? (Number.parseInt(headers['x-wp-page'], 10) || 0));
          // With 15 per page, 12 replies mean the end. Exactly 15 don't, even if no more exist;
          // the next page then comes back empty and settles it.
          const isLastPage = replies.length < query.per_page;
          const loaded = singleTopicActions.repliesLoadingSuccess(
            replies,
            isLastPage,
            page,
            direction,
            pendingReplyId,
            isRefresh,
          );
          // The replies are reported first, so they don't wait for their links.
          return concat(of(answerTo(state, loaded)), lookUpLinksInReplies(replies, store.getState()));
        }),
        catchError((error: unknown) =>
          of(errorToAction(error, (code) => singleTopicActions.repliesLoadingFailure(code, direction, isRefresh))),
        ),
      );
      // Drop a page if the replies were replaced while it was loading.
      const isRefreshed = (later: Action) =>
        isOfType(later, ActionTypes.REPLIES_LOADING_SUCCESS) && Boolean(later.isRefresh);
      // A new reply makes the page that holds it load again, so a page still under way for the
      // same topic is given up.
      const isAnswered = (later: Action) =>
        isOfType(later, ActionTypes.NEW_REPLY_SUCCESS) && isSameId(later.args.topicId, currentTopic.id);
      const isMergedAway = (later: Action) =>
        isOfType(later, ActionTypes.TOPIC_MERGE_SUCCESS) && later.topicId === currentTopic.id;
      // Reads the state and not the action, so whatever action comes next can end the load. The
      // window must belong to this topic by then.
      const isTakenOver = () => !isSameId(store.getState().singleTopic.windowTopicId, currentTopic.id);
      // A refresh is not ended by a finished refresh: its own success comes back through action$
      // and could cut off its link lookup.
      const ended$ = action$.pipe(
        filter(
          (later) =>
            endsReplies.includes(later.type) ||
            isTakenOver() ||
            isAnswered(later) ||
            isMergedAway(later) ||
            (!isRefresh && isRefreshed(later)),
        ),
      );
      // An early end is silent: neither success nor failure follows the loading action, so
      // whatever ends the load must also account for the loading state.
      return concat(of(singleTopicActions.repliesLoading(direction, isRefresh, pendingReplyId)), loaded$).pipe(
        takeUntil(ended$),
      );
    }),
  );

const loadRelatedTopicsForTopic = createRequestEpic({
  ofType: ActionTypes.RELATED_TOPICS_REQUESTED,
  // A request made while another is loading is ignored, not queued.
  trigger: (_action, { singleTopic }) => !singleTopic.isRelatedTopicsLoading,
  loadingActionBuilder: singleTopicActions.relatedTopicsLoading,
  requestPromiseBuilder: ({ currentTopic }, _state, api, token, appId, appVersion) =>
    api.getRelatedTopics(currentTopic.id, token, appId, appVersion),
  successActionBuilder: (_action, topics) => singleTopicActions.relatedTopicsLoadingSuccess(topics),
  errorActionBuilder: (error) => errorToAction(error, singleTopicActions.relatedTopicsLoadingFailure),
  afterModifications: endedBy(ActionTypes.TOPIC_MERGE_EXIT, ActionTypes.RELATED_TOPICS_CLEAR),
});

const newReply = createRequestEpic({
  ofType: ActionTypes.NEW_REPLY_REQUESTED,
  loadingActionBuilder: singleTopicActions.newReplyLoading,
  // Only an edit of exactly true updates; a missing flag creates a new reply.
  requestPromiseBuilder: ({ args }, _state, api) => (args.edit === true ? api.updateReply(args) : api.newReply(args)),
  // The arguments travel with the reply because the epics that follow up read the topic's id from
  // them.
  successActionBuilder: ({ args }, reply) => singleTopicActions.newReplySuccess(reply, args),
  errorActionBuilder: (error) => errorToAction(error, singleTopicActions.newReplyFailure),
  // The site may have the reply already when its editor is left, so the answer is awaited.
  afterModifications: untilLogout,
});

/**
 * Loads the page that holds the new reply, unless its author has gone on to another topic, and the first one again after
 * a change of the topic that is open.
 */
const refreshRepliesForTopic: Epic = (action$, store) =>
  merge(
    action$.pipe(
      ofType(ActionTypes.NEW_REPLY_SUCCESS),
      filter(({ args }) => isWindowFree(store.getState().singleTopic, args.topicId)),
      map(({ reply, args }) => singleTopicActions.repliesRequestedWithPendingReply({ id: args.topicId }, reply.id)),
    ),
    action$.pipe(
      ofType(...topicStateChanges),
      filter(({ topic }) => {
        // An empty list counts as loaded and is refreshed. Before the first page has arrived there
        // is nothing to replace, so no refresh is asked for.
        const { windowTopicId, replies } = store.getState().singleTopic;
        return Boolean(replies) && isSameId(windowTopicId, topic.id);
      }),
      map(({ topic }) => singleTopicActions.replyRefresh(topic)),
    ),
  );

/** A topic that came with a post or a link is in no cache, so a reply would leave its count and tags as they were. */
const fetchAnsweredTopic: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.NEW_REPLY_SUCCESS),
    filter(({ args }) => !getTopicsMap(store.getState()).has(String(args.topicId))),
    mergeMap(({ args }) => untilLogout(singleTopicRequestObservable(store.getState, args.topicId, io), action$)),
  );

/**
 * Paired entries such as openTopic and closeTopic differ only in their family. Both send the
 * current open flag: true closes the topic, and false opens it.
 */
export const topicEpics = {
  loadTopics,
  fetchTopic,
  navigateToTopic,
  navigateToAddTopic,
  subscribeTopic: subscriptionEpic('subscribeTopic'),
  unsubscribeTopic: subscriptionEpic('unsubscribeTopic'),
  loadRepliesForTopic,
  loadRelatedTopicsForTopic,
  newReply,
  refreshRepliesForTopic,
  fetchAnsweredTopic,
  favoriteTopic: topicEpic(itemActions.favouriteTopic, 'favorite', 'favorited'),
  unfavoriteTopic: topicEpic(itemActions.unfavouriteTopic, 'favorite', 'favorited'),
  openTopic: topicEpic(itemActions.openTopic, 'close', 'open'),
  closeTopic: topicEpic(itemActions.closeTopic, 'close', 'open'),
  stickTopic: topicEpic(itemActions.stickTopic, 'sticky', 'sticky'),
  unstickTopic: topicEpic(itemActions.unstickTopic, 'sticky', 'sticky'),
  superstickTopic: topicEpic(itemActions.superstickTopic, 'super_sticky', 'super_sticky'),
  spamTopic: topicEpic(itemActions.spamTopic, 'spam', 'spam'),
  unspamTopic: topicEpic(itemActions.unspamTopic, 'spam', 'spam'),
  trashTopic: topicEpic(itemActions.trashTopic, 'trash', 'trash'),
  spamReply: replyEpic('spamReply', 'spam'),
  unspamReply: replyEpic('unspamReply', 'spam'),
  trashReply: replyEpic('trashReply', 'trash'),
};
