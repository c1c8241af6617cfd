import { concat, of, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap, switchMap, takeUntil, tap } from 'rxjs/operators';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { toForumSingleScreen } from '@/navigation';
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
import { errorToAction } from '@/store/effects/errors';
import type { Forum } from '@/api/records';
import type { IoOptions } from '@/store/state';
import { defaultForumGetParam, withPageSize } from '../queries';
import { forumsActions, singleForumActions, subscriptions } from './actions';
import { getForumsMap } from './selectors';

const loadForums = createListEpic<Forum>({
  request: ActionTypes.FORUMS_REQUESTED,
  slice: 'forums',
  params: ({ subfilters, searchTerm, filter: list }, page, state) => {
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
    const filtered = getExternalCodeSetup().forumsHooksApi.fetchParamsFilter(query, {
      provider: () => state,
      requiredPage: page,
      filter: list,
      search: searchTerm,
      embed: true,
    });
    return withPageSize(filtered as typeof query, getPlatformSettings(state)[Settings.FORUMS_PER_PAGE]);
  },
  send: (api, params) => api.fetchForumsFull(params),
  loading: ({ filter: list, refresh }) => forumsActions.forumsLoading(list, refresh),
  success: ({ items, page, isLastPage, count }, { filter: list, refresh, searchTerm }) => {
    const byId = Object.fromEntries(items.map((forum) => [forum.id, forum]));
    const ids = items.map(({ id }) => id);
    return forumsActions.forumsLoadingSuccess(byId, ids, list, page, isLastPage, refresh, count, searchTerm);
  },
  failure: (message, { filter: list }) => forumsActions.forumsLoadingFailure(message, list),
});

/** The site turns a subscription over: the same request subscribes and unsubscribes. */
const subscriptionEpic = (name: keyof typeof subscriptions, flag: 'subscribe' | 'unsubscribe') =>
  createItemEpic<Forum>({
    family: subscriptions[name],
    isBusy: ({ forums }) => forums[flag].loading,
    send: (api, { id }, { token, appId, appVersion }) => api.subscribeForum(token, id, appId, appVersion),
  });

/** One forum with what belongs to it, as the one action that tells of it. */
export const singleForumRequestObservable = (
  getState: StoreAccess['getState'],
  forumId: Id,
  io: IoOptions,
): Observable<Action> => {
  const { auth, config } = getState();
  const request = io
    .getApi(config)
    .fetchForum(auth.token, { forumId, _embed: true }, config.app_id, config.app_version);
  return asObservable(request).pipe(
    map((forum) => singleForumActions.singleForumLoadingSuccess(forum)),
    catchError((error: unknown) =>
      of(errorToAction(error, (code) => singleForumActions.singleForumLoadingFailure(code, forumId))),
    ),
  );
};

const loadForum = (store: StoreAccess, forumId: Id, io: IoOptions) =>
  concat(of(singleForumActions.singleForumLoading(forumId)), singleForumRequestObservable(store.getState, forumId, io));

const loadSingleForum: Epic = (action$, store, io) =>
  action$.pipe(
    // Who joins a group may do more in its forum.
    filter(
      ({ type, forumId }) =>
        type === ActionTypes.SINGLE_FORUM_REQUEST ||
        (type === ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS && Boolean(forumId)),
    ),
    switchMap(({ forumId }) => loadForum(store, forumId, io)),
  );

const loadForumFromSubForum: Epic = (action$, store, io) =>
  action$.pipe(
    filter(
      ({ type, forum }) =>
        type === ActionTypes.SINGLE_FORUM_STARTED && !forum && !store.getState().singleForum.currentForum,
    ),
    mergeMap(({ subForum }) => {
      const left$ = action$.pipe(
        filter(({ type, subForum: left }) => type === ActionTypes.SINGLE_FORUM_STOPPED && left?.id === subForum.id),
      );
      return loadForum(store, subForum.id, io).pipe(takeUntil(left$));
    }),
  );

/** Opens a forum's screen at once when the forum is known, else as soon as it is. */
const navigateToForum: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.NAVIGATE_TO_FORUM),
    switchMap(({ forumId }) => {
      const known = getForumsMap(store.getState()).get(String(forumId));
      if (known) {
        toForumSingleScreen(io.navigationService, known);
        return of(makeAction('NAVIGATE_TO_FORUM_SUCCESS', { forum: known }));
      }
      return singleForumRequestObservable(store.getState, forumId, io).pipe(
        tap(({ forum }) => forum && toForumSingleScreen(io.navigationService, forum)),
      );
    }),
  );

const newTopicEpic = createRequestEpic({
  trigger: ({ type }, { singleForum }) => type === ActionTypes.NEW_TOPIC_REQUESTED && !singleForum.newTopicLoading,
  loadingActionBuilder: singleForumActions.newTopicLoading,
  requestPromiseBuilder: ({ args }, _state, api) =>
    args.action === 'edit' ? api.updateTopic(args) : api.newTopic(args),
  successActionBuilder: ({ args }, topic) => singleForumActions.newTopicSuccess(topic, args),
  errorActionBuilder: (error) => errorToAction(error, singleForumActions.newTopicFailure),
  afterModifications: endedBy(ActionTypes.NEW_TOPIC_EXIT, ActionTypes.NEW_TOPIC_LOADING_STOPPED),
});

export const forumEpics = {
  loadForums,
  loadSingleForum,
  loadForumFromSubForum,
  navigateToSubforum: navigateToForum,
  subscribeForum: subscriptionEpic('subscribeForum', 'subscribe'),
  unsubscribeForum: subscriptionEpic('unsubscribeForum', 'unsubscribe'),
  newTopicEpic,
};
