import { concat, EMPTY, from, of, type Observable } from 'rxjs';
import { catchError, ignoreElements, mergeMap } from 'rxjs/operators';
import { isSameId } from '@/lib/id';
import { bulkRecourcesByUrlSuccess, deepLinking, navigateToLinkedProfile, openExternal } from '@/navigation';
import { isKnownLink } from '@/navigation/links/siteLinks';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, isFeatureEnabled, selectLinkHandlingSetting } from '@/store/config';
import { asObservable, ofType, type Epic, type StoreAccess } from '@/store/effects';
import { changeMultiSiteSite } from '@/store/lifecycle/restart';
import type { ReceivedNotification } from '@/store/lists';
import type { IoOptions, RootState } from '@/store/state';
import { notificationActions } from '../list/actions';
import { pushActions } from './actions';
import { whileLoggedIn } from './gate';

const notificationOpenedActions = (notification: ReceivedNotification, marks: boolean): Action[] => {
  const opened = pushActions.onNotificationLoadedAfterClick(notification);
  const id = notification.data?.notification_id;
  return marks && id ? [opened, notificationActions.notificationMark('read', id, 'read')] : [opened];
};

/** Asks the site what the link leads to, unless that is known. */
const resolveNotificationLink = (
  notification: ReceivedNotification,
  state: RootState,
  io: IoOptions,
): Observable<Action> => {
  const link = notification.data?.link;
  if (typeof link !== 'string' || !link) return from(notificationOpenedActions(notification, false));
  if (isKnownLink(state, link)) return from(notificationOpenedActions(notification, true));
  return concat(
    of(pushActions.onLoadingNotification(notification)),
    asObservable(io.getApi(state.config).bulkResources([link])).pipe(
      mergeMap((links) => [bulkRecourcesByUrlSuccess(links), ...notificationOpenedActions(notification, true)]),
      catchError(() => notificationOpenedActions(notification, false)),
    ),
  );
};

/** A tap on another site's notification only switches to that site. */
export const openNotification = (notification: ReceivedNotification, state: RootState, io: IoOptions) => {
  const { auth, sites, firebase } = state;
  const siteId = notification.data?.site_id;
  if (!isFeatureEnabled(state)(Features.MULTISITE) || !siteId || isSameId(siteId, sites.selectedSite?.blog_id)) {
    return resolveNotificationLink(notification, state, io);
  }
  const selectedSite = sites.sites?.find(({ blog_id }) => isSameId(blog_id, siteId));
  if (selectedSite) changeMultiSiteSite({ authState: auth, sitesState: sites, selectedSite, firebase });
  return EMPTY;
};

const routeNotificationTap = async (
  { data }: ReceivedNotification,
  { dispatch, getState }: StoreAccess,
  { navigationService: service }: IoOptions,
) => {
  const state = getState();
  const link = data?.link ?? '';
  const record = state.urls.byUrl.get(link);
  if (
    record &&
    deepLinking(
      record,
      (...profile) => dispatch(navigateToLinkedProfile(service, ...profile)),
      service,
      () => true,
      true,
      undefined,
      undefined,
      // Only members get here: what is restricted opens for them, and its screen says why.
      true,
    )
  )
    return;
  if (record?.namespace === 'core') {
    await openExternal(link, service, selectLinkHandlingSetting(state), state.urls.byUrl);
  } else if (service.getCurrentRoute()?.name !== 'NotificationsScreen') {
    // At a launch the screens may not be there yet.
    service.navigate({ name: 'HomeNotificationsScreen', waitForNavigator: true });
  }
};

export const notificationClickHandler: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.ON_LOAD_NOTIFICATION_AFTER_CLICK),
    whileLoggedIn(store),
    mergeMap(({ notification }) => routeNotificationTap(notification, store, io).catch(() => undefined)),
    ignoreElements(),
  );
