/*
 * Turns subscription requests into API calls and their outcomes into actions for the store.
 * Loading the types can lead on to loading one type's list, because the list epic also listens to
 * the types' success. Following and leaving share one source of changes, which adds the group that
 * goes with a forum to what was asked for directly. Requests end at logout through untilLogout,
 * and errors are turned into failure actions inside the inner streams, so that one failed request
 * doesn't end an epic.
 */
import { concat, merge, of, type Observable } from 'rxjs';
import { catchError, filter as only, map, mergeMap, switchMap } from 'rxjs/operators';
import { getCountFromHeaders } from '@/api';
import type { Forum } from '@/api/records';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/urls';
import type { Action, ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { isPlatformSettingEnabled, Settings } from '@/store/config';
import { asObservable, createRequestEpic, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { pageAfterRemovals } from '@/store/lists';
import type { RootState } from '@/store/state';
import { subscriptionActions as actions } from './actions';
import { getNotificationSubscriptionsTypes, getSubscriptions } from './selectors';

/**
 * Also the test for the last page: fewer rows than this end the list. With exactly 40 rows page 2
 * is still full, so an empty page 3 is what ends it.
 */
const PER_PAGE = 20;
/** Their rows carry what they open, or lead to screens that ask for themselves. */
const builtInTypes = ['topic', 'forum', 'group'];

const loadNotificationSubscriptionTypes = createRequestEpic({
  ofType: ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_REQUESTED,
  // Tests that the fields are there, not that they are true, so a request with refreshList set to
  // false still passes.
  trigger: (action) => 'refresh' in action && 'refreshList' in action,
  loadingActionBuilder: ({ refreshList, filter }) =>
    actions.notificationSubscriptionTypesRequestLoading(refreshList, filter),
  requestPromiseBuilder: (_action, _state, api) => api.getNotificationSubscriptionTypes(),
  // Without a requested type the first one is taken, which is how the first list gets loaded. If
  // the site has no types this stays undefined, and the list epic then requests nothing.
  successActionBuilder: ({ refresh, filter, refreshList }, types) =>
    actions.notificationSubscriptionTypesRequestSuccess(types, refresh, filter || types[0]?.type, refreshList),
  // An error without a text still leaves a code behind, so the failure isn't blank.
  errorActionBuilder: (error) =>
    errorToAction(error, (text) => actions.notificationSubscriptionTypesRequestFailed(text || 'default')),
  afterModifications: untilLogout,
});

/**
 * Lists are loaded on direct request, or after the types have come with refreshList set and the
 * type among them. Through switchMap a newer request, even for another type, drops the outcome of
 * the one before. SubscriptionsList loads a list again if its loadingState isn't idle when its
 * type is selected.
 */
const loadNotificationSubscriptionsList: Epic = (action$, store, io) =>
  merge(
    action$.pipe(ofType(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_REQUESTED)),
    action$.pipe(
      ofType(ActionTypes.NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS),
      only(({ refreshList, response, filter }) => refreshList && response.some(({ type }) => type === filter)),
    ),
  ).pipe(
    mergeMap(({ refresh, filter }) => (filter ? [{ refresh, filter }] : [])),
    switchMap(({ refresh, filter }) => {
      const state = store.getState();
      const { lastLoadedPage, removedCount } = getSubscriptions(filter)(state);
      // Removed rows shift the later ones forward on the site. After 3 of the first 20 are
      // removed, rows 21 to 23 move onto page 1, and plainly asking for page 2 would miss them.
      const page = refresh ? 1 : pageAfterRemovals(lastLoadedPage, removedCount, PER_PAGE);
      const request = io
        .getApi(state.config)
        .getNotificationSubscriptionsByType({ per_page: PER_PAGE, page, type: filter });
      // For types that aren't built in, the links of the rows are joined with spaces and sent off
      // in one action, so that what they point to can be looked up together.
      const outcome$ = asObservable(request).pipe(
        mergeMap(({ data, headers }) => [
          actions.notificationSubscriptionsByTypeRequestSuccess(
            data,
            filter,
            page,
            data.length < PER_PAGE,
            refresh,
            getCountFromHeaders(headers),
          ),
          ...(builtInTypes.includes(filter) ? [] : [bulkRecourcesByUrlRequest(data.map(({ link }) => link).join(' '))]),
        ]),
        catchError((error: unknown) =>
          of(errorToAction(error, (text) => actions.notificationSubscriptionsByTypeRequestFailed(text, filter))),
        ),
      );
      return untilLogout(
        concat(of(actions.notificationSubscriptionsByTypeRequestLoading(refresh, filter)), outcome$),
        action$,
      );
    }),
  );

/** Following a group's forum goes together with following the group, for its members and where the site allows that. */
const coupledGroup = (forum: Forum, state: RootState) => {
  // A forum record without its embedded group counts as having none, so callers need to fetch it
  // with the embed for the coupling to work.
  const group = forum._embedded?.group?.[0];
  return group?.is_member && isPlatformSettingEnabled(state)(Settings.ENABLE_GROUP_SUBSCRIPTIONS) ? group : undefined;
};

type Direct = ActionOf<`NOTIFICATION_SUBSCRIPTION_ITEM_${'ADD' | 'REMOVE'}_REQUESTED`>;

/** `forumId` names the forum for whose sake a group is followed or left. Such a change isn't confirmed by a toast. */
type Change = Pick<Direct, 'id' | 'title' | 'filter'> & { forumId?: number };

/** The changes that are asked for directly, and those that follow from following or leaving a forum. */
const changesIn = (action$: Observable<Action>, getState: () => RootState, adds: boolean): Observable<Change> =>
  merge(
    action$.pipe(
      ofType(
        adds
          ? ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED
          : ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED,
      ),
    ),
    action$.pipe(
      ofType(adds ? ActionTypes.FORUM_SUBSCRIBE_REQUESTED : ActionTypes.FORUM_UNSUBSCRIBE_REQUESTED),
      mergeMap(({ forum }) => {
        const group = coupledGroup(forum, getState());
        // Nothing to do if the group is already as wanted: when following, is_subscribed true
        // equals adds true and the group is skipped; when leaving, a group that isn't followed is
        // skipped in the same way.
        if (!group || Boolean(group.is_subscribed) === adds) return [];
        // Following takes the id of the group, leaving takes the id of the subscription. A missing
        // one becomes 0, which the check at the end of the stream drops.
        return [
          {
            id: (adds ? group.id : group.subscribed_id) ?? 0,
            title: group.name ?? '',
            filter: 'group',
            forumId: forum.id,
          },
        ];
      }),
    ),
  ).pipe(only(({ id, filter }) => Boolean(id && filter)));

/**
 * Changes run side by side through mergeMap, so following a second item doesn't cancel the first.
 */
const addNewNotificationSubscription: Epic = (action$, { getState }, io) =>
  changesIn(action$, getState, true).pipe(
    mergeMap(({ id, title, filter, forumId = 0 }) => {
      const state = getState();
      // Gives a code just for a group that was followed directly. For other types, and for a group
      // followed along with a forum, it gives undefined.
      const toast = (code: string) => (filter === 'group' && !forumId ? code : undefined);
      const failed = (text: string) =>
        actions.newNotificationSubscriptionAddFailure(text, filter, toast('groupSubscribeFailed'));
      const isTypeKnown = getNotificationSubscriptionsTypes(state).filters.includes(filter);
      const request = io
        .getApi(state.config)
        .setNewSubscription({ type: filter, item_id: id, user_id: state.user.userObject?.id });

      // Loading is announced first. A type the member had nothing of so far isn't among the
      // filters yet, so the types are asked for again, without their list, before the outcome of
      // the request is passed on.
      const output$ = concat(
        of(actions.newNotificationSubscriptionAddLoading(id, title, filter)),
        isTypeKnown ? [] : [actions.requestNotificationSubscriptionTypes(true, filter, false)],
        asObservable(request).pipe(
          map((added) =>
            actions.newNotificationSubscriptionAddSuccess(filter, added ?? {}, forumId, toast('groupSubscribeSuccess')),
          ),
          // Also for a forum's sake, without a toast: else the group's button would spin for good.
          catchError((error: unknown) => of(errorToAction(error, failed))),
        ),
      );
      return untilLogout(output$, action$);
    }),
  );

/**
 * Here the id is that of the subscription, not of the followed item. The item's id and title come
 * from the record the site returns as previous. For a forum's sake the title is withheld, which
 * keeps the success quiet.
 */
const removeNotificationSubscription: Epic = (action$, { getState }, io) =>
  changesIn(action$, getState, false).pipe(
    mergeMap(({ id, title, filter, forumId = 0 }) => {
      const outcome$ = asObservable(io.getApi(getState().config).removeNotificationSubscription(id)).pipe(
        map(({ previous }) =>
          actions.notificationSubscriptionRemoveRequestSuccess(
            id,
            filter,
            forumId ? undefined : previous?.title,
            previous?.item_id,
            forumId,
          ),
        ),
        catchError((error: unknown) =>
          of(errorToAction(error, (text) => actions.notificationSubscriptionRemoveRequestFailed(text, filter, title))),
        ),
      );
      // The loading action carries the id, so that the row concerned can show its spinner before
      // the answer comes.
      return untilLogout(
        concat(of(actions.notificationSubscriptionRemoveRequestLoading(id, filter)), outcome$),
        action$,
      );
    }),
  );

export const subscriptionEpics = {
  loadNotificationSubscriptionTypes,
  loadNotificationSubscriptionsList,
  addNewNotificationSubscription,
  removeNotificationSubscription,
};
