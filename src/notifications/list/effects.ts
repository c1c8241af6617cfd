/*
 * Carries out the network side of the notification lists: loading pages, marking, deleting and
 * answering requests. The epics read the store, call the site and turn the outcome or the error
 * into actions. Marked and deleted rows leave before the site answers, which is why loading has to
 * allow for removed rows and drop those that an older answer brings back. A failure is caught
 * inside the stream of its own request, which keeps the epic listening for further actions.
 */
import { concat, merge, of, timer, type Observable } from 'rxjs';
import { catchError, filter as only, map, mergeMap, takeUntil } from 'rxjs/operators';
import { isGone, type CancelableRequest, type SiteApiClient } from '@/api';
import type { NotificationRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { getAnyUserRequested } from '@/members/users/actions';
import { getCachedUser } from '@/members/users/selectors';
import type { Action, ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { shouldSettingsResetState } from '@/store/config';
import { asObservable, ofType, untilPersonChanges, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { pageAfterRemovals } from '@/store/lists';
import { personChanges } from '@/store/slices/reset';
import type { RootState } from '@/store/state';
import { notificationActions as actions } from './actions';
import { pre_page, queryFor } from './queries';
import { getIsLastPages, getLastLoadedPages, getLoading, getNotifications, getRemovedCounts } from './selectors';

type Asked = ReturnType<typeof actions.notificationsRequested>;

/**
 * markAllAsRead is checked first, since such a request can carry refresh as well. For a plain
 * load, rows that were removed have moved the rest forward on the site: with 15 per page and 4
 * gone from page 1, rows 16 to 19 now sit on page 1, and asking for page 2 would skip them.
 */
const pageToLoad = (state: RootState, { filter, refresh, markAllAsRead }: Asked) => {
  const lastLoaded = getLastLoadedPages(state)(filter);
  if (markAllAsRead) return lastLoaded + 1;
  if (refresh) return 1;
  // pre_page steps in when per_page is absent, 0 or not a number.
  const perPage = Number(queryFor(filter, lastLoaded + 1, false).per_page) || pre_page;
  return pageAfterRemovals(lastLoaded, getRemovedCounts(state)(filter), perPage);
};

const loadNotifications: Epic = (action$, store, io) => {
  const requests$ = action$.pipe(ofType(ActionTypes.NOTIFICATIONS_REQUESTED));
  // A plain load is dropped while its list is busy or at its end. A refresh passes both checks.
  const hasMore = (filter: string) =>
    getLoading(store.getState())(filter) === 'idle' && !getIsLastPages(store.getState())(filter);

  return requests$.pipe(
    only(({ filter, refresh }) => refresh || hasMore(filter)),
    mergeMap((request) => {
      const { filter, refresh, markAllAsRead } = request;
      // The state before the request. goneMeanwhile compares its list with the one at the time of
      // the answer.
      const state = store.getState();
      const api = io.getApi(state.config);
      const page = pageToLoad(state, request);
      const storedAs = markAllAsRead ? 1 : page;
      const query = queryFor(filter, page, markAllAsRead);
      // A page that isn't full is taken for the last: 14 rows of 15 end the list, while exactly 15
      // leave it open for one more load.
      const loaded = (rows: NotificationRecord[]) =>
        actions.notificationsLoadingSuccess(
          rows,
          filter,
          storedAs,
          rows.length < Number(query.per_page),
          refresh,
          markAllAsRead,
        );

      /** The site may have been asked before some rows were marked or deleted. They leave the list again. */
      const goneMeanwhile = (rows: NotificationRecord[]) => {
        // Read before loaded(rows) reaches the store, since the whole array of actions is built
        // first. Afterwards the returned rows would be in the list again and none would look
        // removed.
        const current = store.getState();
        // A change of the site's features empties the lists.
        if (shouldSettingsResetState(state.settings.settings, current.settings.settings)) return [];
        const [before, now] = [state, current].map((one) => getNotifications(one)(filter));
        const isIn = (list: typeof now, id: Id) => list?.some((row) => isSameId(row.id, id));
        // A row that wasn't in the list before is new and stays. One that was there and has left
        // since is removed again. Marking all as read empties the list on purpose, so nothing is
        // compared then.
        return rows
          .filter(({ id }) => !markAllAsRead && isIn(before, id) && !isIn(now, id))
          .map(({ id }) => actions.notificationRemove(id, filter));
      };

      // Either of these drops the answer of this load. A later plain load, or a refresh of another
      // filter, doesn't.
      const overtaken$ = merge(
        requests$.pipe(only((later) => later.filter === filter && later.refresh)),
        // These empty the lists, so the page would no longer follow the one before it.
        action$.pipe(ofType(ActionTypes.ON_RECEIVE_NOTIFICATION, ActionTypes.CHANGE_URL, ...personChanges)),
      );
      return concat(
        of(actions.notificationsLoading(filter, storedAs, undefined, refresh)),
        asObservable(markAllAsRead ? api.bulkReadNotifications(query) : api.fetchNotifications(query)).pipe(
          mergeMap((rows) => [loaded(rows), ...goneMeanwhile(rows)]),
          catchError((error: unknown) =>
            of(errorToAction(error, (text) => actions.notificationsLoadingFailure(filter, page, text, refresh))),
          ),
        ),
      ).pipe(takeUntil(overtaken$));
    }),
  );
};

type Change = ActionOf<'NOTIFICATION_MARK' | 'NOTIFICATION_DELETE'>;

/**
 * row and index describe the list before the change, so that failure can put the row back where it
 * was.
 */
interface ChangeRules<Reply> {
  type: Change['type'];
  send: (api: SiteApiClient, change: Change) => CancelableRequest<Reply>;
  success: (change: Change, reply: Reply, row?: NotificationRecord) => Action;
  failure: (errorCode: string, row: NotificationRecord | undefined, index: number, filter: string) => Action;
}

/** The row leaves its list at once, and returns to its place if the site refuses. Changes run side by side. */
const optimisticChange =
  <Reply>({ type, send, success, failure }: ChangeRules<Reply>): Epic =>
  (action$, store, io) =>
    action$.pipe(
      ofType(type),
      mergeMap((change) => {
        const { id, filter } = change;
        const state = store.getState();
        // Looked up before the removal is emitted, as the row can't be found afterwards. In [1000,
        // 1001, 1002] the id 1001 gives index 1; an id that isn't in the list gives -1 and no row.
        const [index = -1, row] = getNotifications(state)(filter).findEntry((one) => isSameId(one.id, id)) ?? [];
        const outcome$ = asObservable(send(io.getApi(state.config), change)).pipe(
          map((reply) => success(change, reply, row)),
          catchError((error: unknown) =>
            of(
              // It was deleted on another phone.
              isGone(error)
                ? actions.notificationDeleteSuccess(filter, id)
                : errorToAction(error, (text) => failure(text, row, index, filter)),
            ),
          ),
        );
        return untilPersonChanges(concat(of(actions.notificationRemove(id, filter)), outcome$), action$);
      }),
    );

const markNotification = optimisticChange({
  type: ActionTypes.NOTIFICATION_MARK,
  // An action other than 'unread', or none, marks as read, which agrees with the default in
  // success.
  send: (api, { id, action }) => api.markNotification({ is_new: action === 'unread' ? 1 : 0, id }),
  // The reply embeds nothing, and a manual push would lose its sender.
  success: ({ filter, action = 'read' }, marked, row) =>
    actions.notificationMarkSuccess(filter, action, [{ _embedded: row?._embedded, ...marked }]),
  failure: actions.notificationMarkFailure,
});

const deleteNotification = optimisticChange({
  type: ActionTypes.NOTIFICATION_DELETE,
  send: (api, { id }) => api.deleteNotification(id),
  success: ({ filter, id }) => actions.notificationDeleteSuccess(filter, id),
  failure: actions.notificationDeleteFailure,
});

/** How long an answered request shows its outcome among the unread ones. */
const OUTCOME_TIME = 2000;

const notificationAction: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.NOTIFICATION_ACTION_REQUEST),
    mergeMap(({ id, request, filter }) => {
      const api = io.getApi(store.getState().config);
      // The timer starts when concat reaches it, after the success action, so the time counts from
      // the moment the outcome shows. For other filters the empty array adds nothing.
      const leaving$ =
        filter === 'unread' ? timer(OUTCOME_TIME).pipe(map(() => actions.notificationRemove(id, filter))) : [];
      // Starting from of(request) also brings errors that are thrown while the call is being built
      // to catchError.
      const output$: Observable<Action> = of(request).pipe(
        mergeMap(({ endpoint, method }) =>
          asObservable(
            api.customRequest(endpoint, method, {}, undefined, undefined, true).catch((error) => {
              // It was answered on another phone.
              if (!isGone(error)) throw error;
            }),
          ),
        ),
        mergeMap(() => {
          // It is done, also when its notification can't be loaded again: then only its buttons go.
          const row = getNotifications(store.getState())(filter).find((one) => isSameId(one.id, id));
          // The id in the row wins over Number(id), which serves when the row has already left the
          // list. rest_actions comes last, so the buttons go in both cases.
          const done: NotificationRecord = { id: Number(id), ...row, rest_actions: undefined };
          return asObservable(api.fetchNotification({ id }).catch(() => done));
        }),
        mergeMap((notification) => {
          // Else their profile would go on asking for the answer.
          const asker = getCachedUser(store.getState(), notification.user?.id);
          const refresh = asker ? [getAnyUserRequested(asker.id)] : [];
          return concat(of(actions.notificationActionSuccess(notification, filter)), refresh, leaving$);
        }),
        catchError((error: unknown) => of(errorToAction(error, (text) => actions.notificationActionFailure(id, text)))),
      );
      return untilPersonChanges(output$, action$);
    }),
  );

export const listEpics = { loadNotifications, markNotification, deleteNotification, notificationAction };
