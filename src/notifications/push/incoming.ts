import { defer, EMPTY, merge, of, type Observable } from 'rxjs';
import { catchError, distinctUntilChanged, map, mergeMap, switchMap } from 'rxjs/operators';
import { notifySilentNotificationReceived } from '@/navigation/access/silentNotifications';
import { showNotification } from '@/platform/localNotifications';
import { isIos } from '@/platform/os';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic, type StoreAccess } from '@/store/effects';
import type { ReceivedNotification } from '@/store/lists';
import type { IoOptions } from '@/store/state';
import { notificationActions } from '../list/actions';
import { pushActions } from './actions';
import { whileLoggedIn, whileSiteStays } from './gate';
import { LOCAL_NOTIFICATION_CHANNEL } from './registration';
import * as sources from './sources';
import { openNotification } from './taps';

/** While the app is in front, the system shows no push message itself. */
const showLocalNotification = ({ title, message, data }: ReceivedNotification) => {
  if (!message) return;
  showNotification({
    title,
    message,
    data: { ...data, localNotification: true },
    channelId: LOCAL_NOTIFICATION_CHANNEL,
    // On Android each notification counts as one by itself; a number would overwrite the icon's badge.
    badge: isIos ? Number(data?.badge_count || 1) : undefined,
  }).catch(() => undefined);
};

export const onReceiveNewNotification = (
  notification: ReceivedNotification,
  store: StoreAccess,
  io: IoOptions,
): Observable<Action> => {
  const { data, showLocal, fromBackgroundHandler } = notification;
  if (data?.component === 'access_control') {
    notifySilentNotificationReceived(JSON.parse(data.access_object ?? 'null'));
    return EMPTY;
  }
  if (showLocal) showLocalNotification(notification);
  if (showLocal || fromBackgroundHandler) return of(pushActions.onReceiveNotification(notification));
  return openNotification(notification, store.getState(), io);
};

/** Neither a broken message nor a service that can't start keeps other messages from arriving. */
const handled = (source$: Observable<ReceivedNotification>, store: StoreAccess, io: IoOptions) =>
  source$.pipe(
    mergeMap((notification) =>
      defer(() => onReceiveNewNotification(notification, store, io)).pipe(catchError(() => EMPTY)),
    ),
    catchError(() => EMPTY),
  );

export const manageNotifications: Epic = (action$, store, io) => {
  const messages$ = merge(
    ...[
      sources.foregroundNotificationObservable,
      sources.foregroundNotificationClickedObservable,
      sources.backgroundNotificationObservable,
      sources.backgroundNotificationHandlerObservable,
    ].map((source$) => handled(source$, store, io)),
  );
  return action$.pipe(
    whileSiteStays(store),
    map(() => store.getState().auth.isLoggedIn),
    distinctUntilChanged(),
    switchMap((isLoggedIn) => (isLoggedIn ? messages$ : EMPTY)),
  );
};

export const manageFirstNotification: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.APP_INITIALISATION_DATA_SYNC_SUCCESS),
    whileLoggedIn(store),
    whileSiteStays(store),
    switchMap(() => handled(sources.initialNotificationObservable, store, io)),
  );

export const loadNotificationsOnReceive: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.ON_RECEIVE_NOTIFICATION),
    map(() => notificationActions.notificationsRequested('unread', true)),
  );
