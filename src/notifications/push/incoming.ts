import { defer, EMPTY, merge, of, type Observable } from 'rxjs';
import {
  catchError,
  distinctUntilChanged,
  filter,
  ignoreElements,
  map,
  mergeMap,
  switchMap,
  tap,
} from 'rxjs/operators';
import { notifySilentNotificationReceived } from '@/navigation/access/silentNotifications';
import { setWaitingLink } from '@/navigation/links/waitingLink';
import { showNotification } from '@/platform/localNotifications';
import { isIos } from '@/platform/os';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import type { ReceivedNotification } from '@/store/lists';
import type { RootState } from '@/store/state';
import { notificationActions } from '../list/actions';
import { pushActions } from './actions';
import { whileSiteStays } from './gate';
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
  ...epic: Parameters<Epic>
): Observable<Action> => {
  const { data, showLocal, fromBackgroundHandler } = notification;
  if (data?.component === 'access_control') {
    notifySilentNotificationReceived(JSON.parse(data.access_object ?? 'null'));
    return EMPTY;
  }
  if (showLocal) showLocalNotification(notification);
  if (showLocal || fromBackgroundHandler) return of(pushActions.onReceiveNotification(notification));
  return openNotification(notification, ...epic);
};

/** Neither a broken message nor a service that can't start keeps other messages from arriving. */
const handled = (source$: Observable<ReceivedNotification>, ...epic: Parameters<Epic>) =>
  source$.pipe(
    mergeMap((notification) =>
      defer(() => onReceiveNewNotification(notification, ...epic)).pipe(catchError(() => EMPTY)),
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
    ].map((source$) => handled(source$, action$, store, io)),
  );
  return action$.pipe(
    whileSiteStays(store),
    map(() => store.getState().auth.isLoggedIn),
    distinctUntilChanged(),
    switchMap((isLoggedIn) => (isLoggedIn ? messages$ : EMPTY)),
  );
};

/** A start with the kept settings and menu ends so where the site can't be asked: nothing says that it is under way. */
const isStartWithoutSite = ({ type }: Action, { appInitialisation }: RootState) =>
  type === ActionTypes.APP_INITIALISATION_DATA_LOADED && !appInitialisation.isLoading;

/** The session may have ended before the member tapped it. */
const openAfterLogin = ({ data }: ReceivedNotification) => {
  if (data?.link) setWaitingLink({ url: data.link, forceRefresh: true, until: 'app is open', isGuests: true });
};

export const manageFirstNotification: Epic = (action$, store, io) =>
  action$.pipe(
    filter(
      (action) =>
        action.type === ActionTypes.APP_INITIALISATION_DATA_SYNC_SUCCESS ||
        isStartWithoutSite(action, store.getState()),
    ),
    whileSiteStays(store),
    // A second start, with a renewed session, must not end what the first one has begun.
    mergeMap(() =>
      store.getState().auth.isLoggedIn
        ? handled(sources.initialNotificationObservable, action$, store, io)
        : sources.initialNotificationObservable.pipe(tap(openAfterLogin), ignoreElements()),
    ),
  );

export const loadNotificationsOnReceive: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.ON_RECEIVE_NOTIFICATION),
    // In the background the phone may halt the app before the answer: the list asks once it is seen.
    filter(({ notification }) => !notification.fromBackgroundHandler),
    map(() => notificationActions.notificationsRequested('unread', true)),
  );
