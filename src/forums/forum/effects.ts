/*
 * Runs the side effects of the forums: loading the directory, loading and opening one forum,
 * subscribing, and saving topics. Each epic listens for an action, calls the API and answers with
 * the creators from the actions module. Loads of a single forum all go through forumLoader, which
 * knows the cached forums and reports success or failure in one way. They differ in what starts
 * them and in what cancels them.
 */
import { concat, EMPTY, of } from 'rxjs';
import { filter, groupBy, mergeMap, switchMap, takeUntil } from 'rxjs/operators';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { toForumSingleScreen } from '@/navigation';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings, Settings } from '@/store/config';
import {
  createItemEpic,
  createListEpic,
  createRecordLoader,
  createRequestEpic,
  endedBy,
  ofType,
  untilLogout,
  type Epic,
  type StoreAccess,
} from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { Forum } from '@/api/records';
import type { IoOptions } from '@/store/state';
import { defaultForumGetParam, withPageSize } from '../queries';
import { forumsList, singleForumActions, subscriptions } from './actions';
import { getForumsMap } from './selectors';

const loadForums = createListEpic({
  ...forumsList.rules,
  slice: 'forums',
  params: ({ subfilters, searchTerm, filter: list }, page, state) => {
    // The order of the spreads sets the precedence: the defaults come first and may be overridden,
    // while the member's subfilters come last and can replace even the sorting. An empty search
    // term becomes undefined.
    const query = {
      ...defaultForumGetParam,
      page,
      per_page: 15,
      _embed: true,
      search: searchTerm || undefined,
      orderby: 'date',
      order: 'desc',
      ...subfilters,
    };
    // Custom code sees the finished query and may change any of it. The chosen list is passed only
    // as context here, so it is up to the hook to put it into the query.
    const filtered = getExternalCodeSetup().forumsHooksApi.fetchParamsFilter(query, {
      provider: () => state,
      requiredPage: page,
      filter: list,
      search: searchTerm,
      embed: true,
    });
    // Runs after the hook, with the site's own setting for the page size.
    return withPageSize(filtered as typeof query, getPlatformSettings(state)[Settings.FORUMS_PER_PAGE]);
  },
  send: (api, params) => api.fetchForumsFull(params),
});

const subscriptionEpic = (name: keyof typeof subscriptions, wanted: boolean) =>
  createItemEpic<Forum>({
    family: subscriptions[name],
    // The endpoint is a toggle: it undoes what the member has done elsewhere since the forum was loaded.
    send: (api, { id }, { token, appId, appVersion }) => {
      // Kept as a function because each call sends a new request, and a second one may be needed.
      const toggle = () => api.subscribeForum(token, id, appId, appVersion);
      // Suppose the member wants to subscribe but has already done so on another device. The first
      // call then answers subscribed false, the opposite of what is wanted, and the second call
      // sets it to true. An answer without action_states is taken as it is. The second answer is
      // not checked, so there are two requests at most.
      return toggle().then((forum) => (forum?.action_states?.subscribed === !wanted ? toggle().promise : forum));
    },
    afterModifications: endedBy(ActionTypes.FORUMS_EXIT, ActionTypes.FORUM_SUBSCRIPTION_LOADING_STOPPED),
  });

/** One forum with its embedded records. */
export const forumLoader = createRecordLoader({
  // The map has string keys, so the ids 12 and '12' must both be looked up as '12'.
  cached: (state, id) => getForumsMap(state).get(String(id)),
  send: (api, forumId, { auth, config }) =>
    api.fetchForum(auth.token, { forumId, _embed: true }, config.app_id, config.app_version),
  success: singleForumActions.singleForumLoadingSuccess,
  failure: singleForumActions.singleForumLoadingFailure,
  hasToast: true,
});

export const singleForumRequestObservable = forumLoader.load;

/**
 * The loading action goes out first, since concat subscribes to the request only after it.
 */
const loadForum = (store: StoreAccess, forumId: Id, io: IoOptions) =>
  concat(of(singleForumActions.singleForumLoading(forumId)), singleForumRequestObservable(store.getState, forumId, io));

/**
 * Actions without a forumId are dropped, as when the joined group has no forum. Grouping by the id
 * as a string puts 12 and '12' together. Within one forum a newer request replaces the running
 * one, while different forums load side by side.
 */
const loadSingleForum: Epic = (action$, store, io) =>
  action$.pipe(
    // Joining a group changes what the member may do in its forum.
    ofType(ActionTypes.SINGLE_FORUM_REQUEST, ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS),
    mergeMap(({ forumId }) => (forumId ? [forumId] : [])),
    // A group and its parent group each ask for their own.
    groupBy(String),
    mergeMap((forumId$) => forumId$.pipe(switchMap((forumId) => loadForum(store, forumId, io)))),
  );

/**
 * Covers a screen opened from a sub-forum's row, when the full forum is not at hand and only the
 * sub-forum's id is known.
 */
const loadForumFromSubForum: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.SINGLE_FORUM_STARTED),
    mergeMap(({ forum, subForum }) => {
      // The id is compared with undefined, so an id of 0 would still count. A current forum in the
      // store also makes the request needless.
      if (forum || subForum?.id === undefined || store.getState().singleForum.currentForum) return EMPTY;
      // Matched by id, because another sub-forum's screen may stop while this one is still
      // loading.
      const left$ = action$.pipe(
        ofType(ActionTypes.SINGLE_FORUM_STOPPED),
        filter((left) => left.subForum?.id === subForum.id),
      );
      // Ends the request when its own screen closes, so a late answer cannot put a forum into the
      // state after the member has left.
      return loadForum(store, subForum.id, io).pipe(takeUntil(left$));
    }),
  );

/** Opens a forum's screen at once when the forum is cached, else after loading it. */
const navigateToForum: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.NAVIGATE_TO_FORUM),
    switchMap(({ forumId }) =>
      forumLoader.open(store.getState, forumId, io, {
        // The switchMap around this drops a load that is still under way when another forum is
        // asked for, so only the latest one opens.
        show: (forum) => toForumSingleScreen(io.navigationService, forum),
        whenCached: (forum) => makeAction('NAVIGATE_TO_FORUM_SUCCESS', { forum }),
      }),
    ),
  );

const newTopicEpic = createRequestEpic({
  ofType: ActionTypes.NEW_TOPIC_REQUESTED,
  loadingActionBuilder: singleForumActions.newTopicLoading,
  // Only 'edit' updates a topic. The other kinds, and a missing action, create one.
  requestPromiseBuilder: ({ args }, _state, api) =>
    args.action === 'edit' ? api.updateTopic(args) : api.newTopic(args),
  successActionBuilder: ({ args }, topic) => singleForumActions.newTopicSuccess(topic, args),
  errorActionBuilder: (error) => errorToAction(error, singleForumActions.newTopicFailure),
  // The site may have the topic already when its editor is left, so the answer is awaited.
  afterModifications: untilLogout,
});

/**
 * The objects that spread this one merge by key, and there a later spread replaces an equal key
 * without notice, so a new name must not clash with theirs.
 */
export const forumEpics = {
  loadForums,
  loadSingleForum,
  loadForumFromSubForum,
  navigateToSubforum: navigateToForum,
  subscribeForum: subscriptionEpic('subscribeForum', true),
  unsubscribeForum: subscriptionEpic('unsubscribeForum', false),
  newTopicEpic,
};
