/*
 * Connects the REST client's module-wide hooks with the current store. In one direction, followers
 * push the asker, the headers and the viewed user into the client, at once and after each store
 * change. In the other, listeners turn what the client reports into actions. The subscriptions are
 * kept in one list for the module, and connecting a store first ends those of the store before it.
 */
import {
  getApi,
  headersSelector,
  isViewingAsUserIdSelector,
  setAsker,
  setCustomHeaders,
  setIsViewingUserId,
  setMaintenanceModeDisabledListener,
  setMaintenanceModeListener,
  setOnExpireListener,
  setOnMessageChangeListener,
  setOnNewPushLiveListener,
  setOnNotificationChangeListener,
  setOnViewAsSwitchListener,
  setRestNoRouteListener,
  setTokenKeeper,
} from '@/api';
import { goOnWithoutRenewal, isRenewalDue, renewSession } from '@/auth/session/tokens';
import { viewAsSessionChanged } from '@/auth/viewAs/actions';
import { messagesCountChange } from '@/messages/actions';
import { notificationActions } from '@/notifications/list/actions';
import { onNewPushLive } from '@/notifications/pushLive/pushLive';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, isFeatureEnabled, type BuildConfig } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import type { BadgeNumbers } from '@/store/lists';
import { defaultSiteId } from '@/store/slices/sites';
import type { RootState } from '@/store/state';
import { IntercomProvider } from './supportChat';

/**
 * The unsubscribe functions of the connected store; follow adds to them and disconnectSiteSignals
 * empties the list.
 */
let stopFollowing: (() => void)[] = [];

/** Calls with the present state, then after every change, as long as the store is the current one. */
const follow = (store: AppStore, effect: (state: RootState) => void) => {
  // Reads the state anew on each run. The effect runs after every dispatch, whichever slice
  // changed, so it must bear being repeated with the same values.
  const run = () => effect(store.getState());
  run();
  stopFollowing.push(store.subscribe(run));
};

/** The site whose unread counts a reply carries; none while a member of a network has chosen no sub-site. */
const countedSite = (state: RootState) =>
  isFeatureEnabled(state)(Features.MULTISITE) ? state.sites.selectedSite?.blog_id : defaultSiteId;

const onCount =
  (
    store: AppStore,
    held: (state: RootState) => BadgeNumbers,
    change: (count: number, apiUrl: string, siteId: string) => Action,
    isWanted: (state: RootState) => boolean = () => true,
  ) =>
  (count: number, url: string) => {
    // A reply changes the store only when its count is news. With 5 held for site 3, another 5 is
    // dropped, while 6 is dispatched for '3'. A site with nothing held yet compares as undefined,
    // so even a first 0 gets through.
    const state = store.getState();
    const site = countedSite(state);
    if (site === undefined || !isWanted(state) || held(state)?.[site]?.value === count) return;
    store.dispatch(change(count, url, String(site)));
  };

/** Nothing reaches a dropped store, and what still happens in it reaches nobody. */
export const disconnectSiteSignals = () => {
  stopFollowing.forEach((stop) => stop());
  stopFollowing = [];
  setOnNotificationChangeListener(undefined);
  setOnMessageChangeListener(undefined);
  setOnExpireListener(undefined);
  setTokenKeeper(undefined);
  setAsker(undefined);
};

/** Joins the REST client with a new store: what the store knows goes into requests, what replies tell into the store. */
export const connectSiteSignals = (store: AppStore, buildConfig: BuildConfig, userAgent: string) => {
  // Must come first, or the old store's followers would go on writing their asker and headers over
  // the new ones.
  disconnectSiteSignals();
  const isInMaintenance = () => store.getState().maintenanceMode.isMaintenanceModeOn;

  follow(store, (state) => IntercomProvider(buildConfig, state));
  follow(store, ({ auth }) => setAsker(auth.isLoggedIn ? auth.user?.user_id : undefined));
  // Headers and address are set together from the same state. initStore connects after choosing
  // the site and before followMovedSite sends its request, so they are in place by then.
  follow(store, (state) => setCustomHeaders(headersSelector(state, userAgent), state.config.server_url));
  setOnExpireListener(() => store.dispatch(makeAction(ActionTypes.VALIDATE_TOKEN)));
  // Each function reads the state when it is called, so a renewal uses the config of that moment.
  // goOn gives false when no renewal is due.
  setTokenKeeper({
    hasExpired: () => isRenewalDue(store.getState()),
    renew: (token) => renewSession(token, getApi(store.getState().config), store),
    goOn: () => isRenewalDue(store.getState()) && goOnWithoutRenewal(store.getState()),
  });
  // The checks here and below let a run of equal reports dispatch once, on the change, rather than
  // for each one.
  setMaintenanceModeDisabledListener(() => {
    if (isInMaintenance()) store.dispatch(makeAction(ActionTypes.DISABLE_MAINTENANCE_MODE));
  });
  setMaintenanceModeListener(() => {
    if (!isInMaintenance()) store.dispatch(makeAction(ActionTypes.ENABLE_MAINTENANCE_MODE));
  });
  setOnNewPushLiveListener((version, url) => onNewPushLive(version, url));
  setRestNoRouteListener(() => store.dispatch(makeAction('HANDLE_REST_NO_ROUTE')));
  follow(store, (state) => setIsViewingUserId(isViewingAsUserIdSelector(state)));
  setOnViewAsSwitchListener((userId) => store.dispatch(viewAsSessionChanged(userId)));
  // Notification counts are taken only while someone is logged in; the message counts below have
  // no such condition.
  setOnNotificationChangeListener(
    onCount(
      store,
      ({ firebase }) => firebase.badgeNumbers,
      notificationActions.notificationsCountChange,
      ({ auth }) => auth.isLoggedIn,
    ),
  );
  setOnMessageChangeListener(onCount(store, ({ messages }) => messages.badgeNumbers, messagesCountChange));
};
