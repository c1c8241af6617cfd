/*
 * Bundles what a start needs from the site into one batch and turns each part of the answer into
 * actions. The requests are chosen from the state held at that moment, and parts are matched to
 * entries by position alone, so sending and reading have to use the same list. Parts are handled
 * in turn, and only then come the actions on which the loaded data is applied. Once the start has
 * finished, a second batch fetches a logged-in member's own data, after a token renewal if one is
 * pending.
 */
import { concat, defer, EMPTY, from, merge, of, throwError, type Observable } from 'rxjs';
import { catchError, concatMap, filter, mergeMap, retryWhen, switchMap, take, takeUntil } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { AppSettings, Batch, BatchPart, Menu } from '@/api/records';
import { menuReply, object, objects, readPart, record, settingsReply, type Reply } from '@/api/replies';
import { awaitsRenewal } from '@/auth/session/tokens';
import { getUserFailure, getUserSuccess } from '@/auth/session/user';
import { permissionsRequestFailure, permissionsRequestSuccess } from '@/members/permissions';
import { pusherSettingsFetchSuccess } from '@/messages/realtime/actions';
import { hasPusherConfigChanged } from '@/messages/realtimeOptions';
import { bothLists, hasTabs, menuSettingsLoadingSuccess } from '@/navigation/menuSettings';
import { pushSettingsActions } from '@/notifications/pushSettings/actions';
import { syncInAppPurchases } from '@/purchases/sync';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import {
  Features,
  getPlatformSettings,
  hasValidData,
  isEnabledForPlatform,
  isFeatureEnabled,
  platformSettings,
  settingsLoadedFromCache,
  settingsLoadingSuccess,
  shouldSettingsResetState,
} from '@/store/config';
import {
  asAnswerTo,
  asObservable,
  createColdObservable,
  ofType,
  retryWithDelay,
  type Epic,
  type StoreAccess,
} from '@/store/effects';
import { isEqual } from '@/lib/equality';
import { getErrorMessage, isTechnical } from '@/store/effects/errors';
import { reportToSender } from '@/store/effects/follow';
import type { IoOptions, RootState } from '@/store/state';
import { isInitialisationError, startFailed } from './appInitialisation';
import { loadFontsDynamic } from './fonts';
import { rtlLayoutCheck } from './layout';
import { legalPages, legalPagesFailed } from './legalPages';
import { menuIconsToPrefetch, prefetchHomeScreen, prefetchImages, prefetchImagesFromSettings } from './prefetch';

interface Entry {
  path: string;
  onPart: (part?: BatchPart | null) => Observable<Action>;
}

interface EntryRules<Body> {
  path: string;
  reply: Reply<Body>;
  onResponse: (body: Body) => Observable<Action>;
  /** The start can't do without it, and nothing of an earlier start is held. */
  isMissing?: boolean;
}

/** A part that is refused or malformed changes nothing, unless the start can't do without it. */
const startUpEntry = <Body>({ path, reply, onResponse, isMissing }: EntryRules<Body>): Entry => ({
  path,
  // `defer` turns a throw of `readPart` into an error of the stream. The `catchError` stands
  // before `onResponse` and so covers the reading alone: an error while a good part is being
  // handled, such as fonts that fail to load, still ends the start.
  onPart: (part) =>
    defer(() => of(readPart(part, reply))).pipe(
      catchError((error: unknown) => (isMissing ? throwError(() => error) : EMPTY)),
      mergeMap(onResponse),
    ),
});

const toRequests = (entries: readonly { path: string }[]) => ({
  requests: entries.map(({ path }) => ({ method: 'GET', path })),
});

/**
 * A client handed in through `io` goes before one built from the present config.
 */
export const clientOf = (store: StoreAccess, io: IoOptions): SiteApiClient =>
  (io.api as SiteApiClient | undefined) ?? io.getApi(store.getState().config);

/** Sent at most twice. */
export const withSecondTry = <Result>(request: () => Observable<Result>) =>
  createColdObservable(request).pipe(retryWhen((errors) => retryWithDelay(errors, 2, 500)));

export const iapEnabled = ({ features }: AppSettings) => isEnabledForPlatform(features?.in_app_purchases);

const typographyOf = ({ branding }: AppSettings) => [branding?.styles?.typography, branding?.fonts];
/**
 * Whatever is in the branding besides styles and fonts counts here, so a change to any other
 * branding field fetches the pictures again.
 */
const imagesOf = ({ branding }: AppSettings) => ({ ...branding, styles: undefined, fonts: undefined });

/**
 * Only what changed against the held settings is prepared anew, before they take their place. A login or logout may have
 * brought another language since the last start, so the layout is checked against what the phone shows.
 */
const prepareSettings = async (held: AppSettings, settings: AppSettings) => {
  await rtlLayoutCheck(settings);
  if (!isEqual(typographyOf(held), typographyOf(settings))) await loadFontsDynamic(settings);
  // Pictures can be done without, so a failed prefetch is swallowed. The layout check and the
  // fonts above have no such catch: if they reject, the new settings never reach the store.
  if (!isEqual(imagesOf(held), imagesOf(settings))) await prefetchImagesFromSettings(settings).catch(() => undefined);
};

export const loadSettingsOnResponse = (settings: AppSettings, store: StoreAccess): Observable<Action> => {
  const held = store.getState().settings.settings;
  return from(prepareSettings(held, settings)).pipe(
    mergeMap(() =>
      merge(
        of(
          isEqual(held, settings)
            ? settingsLoadedFromCache(held)
            : settingsLoadingSuccess(settings, shouldSettingsResetState(held, settings)),
        ),
        settings.app_auth?.enable_signup === true ? EMPTY : of(makeAction(ActionTypes.SIGNUP_FIELDS_FETCH_REQUEST)),
      ),
    ),
  );
};

const onMenu = (store: StoreAccess) => (menu: Menu) => {
  // An unchanged menu gives no action and no prefetch.
  if (isEqual(bothLists(menu), store.getState().menuSettings.menu)) return EMPTY;
  // Not awaited, so slow icons don't hold up the start.
  void prefetchImages(menuIconsToPrefetch(menu), { timeout: 0, withFastImage: true });
  return of(menuSettingsLoadingSuccess(menu, true), ...prefetchHomeScreen(menu));
};

const startUpEntries = (store: StoreAccess): Entry[] => {
  const state = store.getState();
  const { app_id } = state.config;
  const pages = legalPages(getPlatformSettings(state));
  // Judged by the settings held before this batch, as the new ones come only with its answer.
  const hasNewRealtimeSettings =
    state.auth.isLoggedIn &&
    platformSettings(state.settings.settings)?.platform?.pusher_app_key &&
    hasPusherConfigChanged(state);

  const entries: (Entry | false | undefined)[] = [
    startUpEntry({
      path: `/tessarine-app/core/v1/settings/${app_id}?_embed=true`,
      reply: settingsReply,
      onResponse: (settings) => loadSettingsOnResponse(settings, store),
      isMissing: !hasValidData(state.settings),
    }),
    startUpEntry({
      path: `/tessarine-app/core/v1/menu/${app_id}?_embed=true`,
      reply: menuReply,
      onResponse: onMenu(store),
      isMissing: !hasTabs(state),
    }),
    hasNewRealtimeSettings &&
      startUpEntry({
        path: '/tessarine/v1/pusher/data',
        reply: object('PusherSettings'),
        onResponse: (pusherSettings) => of(pusherSettingsFetchSuccess(pusherSettings)),
      }),
    pages.isWanted &&
      startUpEntry({
        path: `/wp/v2/pages?${pages.query}`,
        reply: objects('Page'),
        // `defer` also catches what `toActions` throws outright, so both kinds of failure reach
        // `legalPagesFailed` first.
        onResponse: (body) => defer(() => pages.toActions(body)).pipe(catchError(legalPagesFailed)),
      }),
  ];
  // Gaps are dropped before the list is used, which keeps positions in step. Without the realtime
  // entry, for example, the pages move from index 3 to index 2 in the requests and in the answer
  // alike.
  return entries.filter((entry) => !!entry);
};

/** What becomes of the answer, which `read` turns into actions. */
export type Follow = (answer$: Observable<Batch>, read: (answer: Batch) => Observable<Action>) => Observable<Action>;

/** Everything that a start needs from the site, in one request. */
export const appInitialisationBatchRequest = (
  store: StoreAccess,
  io: IoOptions,
  fromCache: boolean,
  follow: Follow = (answer$, read) => answer$.pipe(switchMap(read)),
): Observable<Action> =>
  defer(() => {
    const api = clientOf(store, io);
    // Built once for each subscription; the second try sends this same list, even if the state has
    // changed in between.
    const entries = startUpEntries(store);
    // `concatMap` finishes one entry before it reads the next, so the settings' actions go out
    // ahead of the menu's, and both ahead of the closing ones. If the answer has fewer parts than
    // there are entries, the rest get undefined. The purchase switch is read last, inside `defer`,
    // so that it can follow the new settings.
    const read = ({ responses }: Batch) =>
      concat(
        from(entries).pipe(concatMap(({ onPart }, at) => onPart(responses?.[at]))),
        fromCache
          ? of(
              makeAction(ActionTypes.APP_INITIALISATION_DATA_SYNC_SUCCESS),
              makeAction(ActionTypes.APP_INITIALISATION_DATA_LOADED_FROM_CACHE),
            )
          : of(makeAction(ActionTypes.APP_INITIALISATION_DATA_LOADED)),
        // The app opens without waiting for the phone's store and the site's orders.
        defer(() => (iapEnabled(store.getState().settings.settings) ? syncInAppPurchases(api, store, io) : EMPTY)),
      );
    // The second try wraps the request alone: an answer that arrives but can't be read is not
    // asked for again.
    return follow(
      withSecondTry(() => asObservable(api.batchRequest(toRequests(entries)))),
      read,
    );
  }).pipe(
    // The crash reporter gets a technical failure with its own text.
    catchError((error: unknown) =>
      of(startFailed(isInitialisationError(error) || isTechnical(error) ? error : getErrorMessage(error))),
    ),
  );

interface FollowUpEntry {
  laodingAction: string;
  path: string;
  /** Throws when the part is refused or malformed. */
  onSuccess: (part?: BatchPart | null) => Action;
  onError: (message: string) => Action;
}

const followUpEntries = (state: RootState): FollowUpEntry[] => {
  const { auth, appInitialisation } = state;
  const entries: FollowUpEntry[] = [
    {
      laodingAction: ActionTypes.GET_USER_IN_PROCESS,
      path: `/wp/v2/users/${auth.user?.user_id}`,
      // `platform_user` is spread last, so a field found in both records takes its value from
      // there; null or undefined adds nothing.
      onSuccess: (part) => {
        const { platform_user, ...user } = readPart(part, record('User'));
        return getUserSuccess({ ...user, ...platform_user });
      },
      onError: (message) => getUserFailure(message || 'default'),
    },
    {
      laodingAction: ActionTypes.PERMISSIONS_REQUEST,
      path: '/tessarine/v1/members/me/permissions',
      onSuccess: (part) => permissionsRequestSuccess(readPart(part, object('MemberPermissions'))),
      onError: permissionsRequestFailure,
    },
  ];
  // The config may have changed during the wait for a renewal, which sets `isLoaded` back to
  // false, so it is looked at again here.
  if (isFeatureEnabled(state)(Features.PUSH_NOTIFICATIONS) && appInitialisation.isLoaded)
    entries.push({
      laodingAction: ActionTypes.NOTIFICATION_SUBSCRIPTIONS_IN_PROGRESS,
      path: '/tessarine-app/core/v1/notification/settings',
      onSuccess: (part) => pushSettingsActions.loaded(readPart(part, objects('PushSettingsSection'))),
      onError: pushSettingsActions.failed,
    });
  return entries;
};

const loadForMember = (store: StoreAccess, io: IoOptions): Observable<Action> => {
  // One snapshot serves the entries, the client and `asAnswerTo`, so that all three speak of the
  // same session.
  const state = store.getState();
  const entries = followUpEntries(state);
  return concat(
    entries.map(({ laodingAction }) => makeAction(laodingAction)),
    asObservable(io.getApi(state.config).batchRequest(toRequests(entries))).pipe(
      mergeMap(({ responses }) =>
        entries.map(({ onSuccess, onError }, at) => {
          // Each part is judged by itself: refused permissions give their own failure action while
          // the user is still stored. If the whole request fails, each entry gets its `onError`,
          // so no loading action is left without an end.
          try {
            return onSuccess(responses?.[at]);
          } catch (error) {
            return onError(getErrorMessage(error));
          }
        }),
      ),
      catchError((error: unknown) => entries.map(({ onError }) => onError(getErrorMessage(error)))),
      asAnswerTo(state),
    ),
  );
};

/** What a member needs once the app is open: their record, their permissions and their notification settings. */
export const loadLoggendinByBatchRequest: Epic = (action$, store, io) => {
  // Until then the site would answer as to a guest.
  const renewed$ = action$.pipe(
    ofType(ActionTypes.VALIDATE_TOKEN_SUCCESS),
    filter(() => !awaitsRenewal(store.getState())),
    take(1),
  );
  // A logout ends both the wait for a renewal and an answer still under way. A newer finished
  // start replaces the earlier one, so its member data is loaded afresh.
  return action$.pipe(
    filter(({ type }) => type === ActionTypes.APP_INITIALISATION_FINISHED && store.getState().auth.isLoggedIn),
    switchMap((finished) =>
      (awaitsRenewal(store.getState()) ? renewed$ : of(finished)).pipe(
        switchMap(() => loadForMember(store, io)),
        takeUntil(action$.pipe(ofType(ActionTypes.LOGOUT))),
      ),
    ),
  );
};

/** Custom code relies on this spelling. */
export const manualySyncPurchases: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.IAP_SYNC_REQUEST),
    mergeMap(() => reportToSender(syncInAppPurchases(clientOf(store, io), store, io, true))),
  );
