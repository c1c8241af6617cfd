import { concat, EMPTY, from, merge, Observable, of } from 'rxjs';
import { catchError, filter, ignoreElements, mergeMap, take, takeUntil } from 'rxjs/operators';
import { wasAnsweredAsGuest } from '@/api';
import { viewAsRestoreRequest } from '@/auth/viewAs/actions';
import { isOneself } from '@/auth/viewAs/oneself';
import { isSomebodyWriting } from '@/content/writing';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { bulkRecourcesByUrlSuccess, deepLinking, navigateToLinkedProfile, openExternal } from '@/navigation';
import { isAppOpen, outcomeOf } from '@/navigation/links/outcome';
import { isKnownLink } from '@/navigation/links/siteLinks';
import { setWaitingLink } from '@/navigation/links/waitingLink';
import { alert } from '@/platform/alert';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, selectLinkHandlingSetting, shouldFeatureBeEnabled } from '@/store/config';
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
  const wasWriting = isSomebodyWriting();
  const opened = (marks: boolean) => {
    const isOvertaken = !wasWriting && isSomebodyWriting();
    return notificationOpenedActions({ ...notification, ...(isOvertaken && { isOvertaken }) }, marks && !isOvertaken);
  };
  return concat(
    of(pushActions.onLoadingNotification(notification)),
    asObservable(io.getApi(state.config).bulkResources([link])).pipe(
      mergeMap((links) => {
        // Without a new token in time, the site has said where a guest would get to.
        if (wasAnsweredAsGuest()) return opened(false);
        return [bulkRecourcesByUrlSuccess(links), ...opened(true)];
      }),
      catchError(() => opened(false)),
    ),
  );
};

/** The phone gets the administrator's own messages also while they see the app as somebody else. */
const switchBackFirst = (notification: ReceivedNotification, ...epic: Parameters<Epic>): Observable<Action> => {
  const [action$, store, { t }] = epic;
  const name = titleTrim(store.getState().user.restoreUser?.name);
  const isWanted$ = new Observable<void>((answer) =>
    alert(notification.title ?? '', t('viewAs:notificationMessage', { name }), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('viewAs:switchBack'), onPress: () => answer.next() },
    ]),
  );
  const isBack$ = action$.pipe(
    ofType(ActionTypes.APP_INITIALISATION_FINISHED),
    filter(() => isOneself(store.getState())),
    take(1),
    takeUntil(action$.pipe(ofType(ActionTypes.VIEW_AS_RESTORE_FAILURE))),
  );
  return isWanted$.pipe(
    take(1),
    mergeMap(() =>
      merge(isBack$.pipe(mergeMap(() => openNotification(notification, ...epic))), of(viewAsRestoreRequest())),
    ),
  );
};

/** A tap on another site's notification only switches to that site. */
export const openNotification = (notification: ReceivedNotification, ...epic: Parameters<Epic>): Observable<Action> => {
  const [, store, io] = epic;
  const state = store.getState();
  const { auth, sites, firebase, network } = state;
  if (!isOneself(state)) return switchBackFirst(notification, ...epic);
  const siteId = notification.data?.site_id;
  if (!shouldFeatureBeEnabled(Features.MULTISITE, state) || !siteId || isSameId(siteId, sites.selectedSite?.blog_id)) {
    return resolveNotificationLink(notification, state, io);
  }
  const selectedSite = sites.sites?.find(({ blog_id }) => isSameId(blog_id, siteId));
  // Without a network the other site couldn't open, and what the phone holds of this one would be gone.
  if (selectedSite && network.online)
    changeMultiSiteSite({ authState: auth, sitesState: sites, selectedSite, firebase });
  return EMPTY;
};

const routeNotificationTap = async (
  { data }: ReceivedNotification,
  { dispatch, getState }: StoreAccess,
  { navigationService: service }: IoOptions,
) => {
  const state = getState();
  const link = data?.link ?? '';
  // Where the site has ended the session in place of an answer, the logout lets the link wait for the next login.
  if (state.auth.isLoggingOut) return setWaitingLink(link ? { url: link, forceRefresh: true } : undefined);
  const record = state.urls.byUrl.get(link);
  if (record && outcomeOf(link, record, isAppOpen(service, state)) === 'waits')
    return setWaitingLink({ url: link, forceRefresh: true, until: 'app is open' });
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
    filter(({ notification }) => !notification.isOvertaken),
    mergeMap(({ notification }) => routeNotificationTap(notification, store, io).catch(() => undefined)),
    ignoreElements(),
  );
