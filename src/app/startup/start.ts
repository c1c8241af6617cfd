/*
 * Turns the actions that begin a start into the loading of settings, menu and fonts. Offline, a
 * start opens with the copy in the store or fails for want of one. Online, it sends a batch
 * request, after the renewal of an access token that has expired; a usable copy steps in when the
 * app is not open yet and the answer is late or lost. Errors of a start become a startFailed
 * action, so the epic lives on for the next one. Other epics load settings alone, legal pages, and
 * the batch when a route is missing.
 */
import { concat, defer, EMPTY, from, merge, of, throwError, timer, Observable } from 'rxjs';
import {
  catchError,
  delayWhen,
  endWith,
  filter,
  ignoreElements,
  map,
  mergeMap,
  share,
  startWith,
  switchMap,
  take,
  takeUntil,
} from 'rxjs/operators';
import { isRefused } from '@/api';
import { awaitsRenewal, checkForTokenValidation, goOnWithoutRenewal, isAccessExpired } from '@/auth/session/tokens';
import { hasValidData as hasValidMenu, sessionChanges } from '@/navigation/menuSettings';
import { getNetworkState } from '@/platform/network';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import {
  getPlatformSettings,
  hasValidData,
  settingsLoading,
  settingsLoadingFailure,
  settingsLoadingSuccess,
  shouldSettingsResetState,
} from '@/store/config';
import { asObservable, ofType, stoppedBy, type Epic, type StoreAccess, type Thunk } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import type { IoOptions, RootState } from '@/store/state';
import { startFailed, type InitialisationError } from './appInitialisation';
import { appInitialisationBatchRequest, clientOf, withSecondTry, type Follow } from './batch';
import { loadFontsDynamic } from './fonts';
import { legalPages, legalPagesFailed } from './legalPages';

export const isDeviceOffline = async () => !(await getNetworkState()).isConnected;

const hasUsableCopy = ({ settings, menuSettings }: RootState) => hasValidData(settings) && hasValidMenu(menuSettings);

const noContent: InitialisationError = {
  errorType: 'noData',
  error: 'You have no offline content. Connect to the internet.',
};

/**
 * The loaded action goes out after the fonts are there; if they fail, the stream errors in its
 * place.
 */
const startOffline = (state: RootState): Observable<Action> =>
  hasUsableCopy(state)
    ? from(loadFontsDynamic(state.settings.settings)).pipe(
        map(() => makeAction(ActionTypes.APP_INITIALISATION_DATA_LOADED)),
      )
    : throwError(() => noContent);

/** How long the launch screen waits for an answer of the site, in milliseconds, while the app could open without it. */
const PATIENCE = 5000;

/** With an expired token the site would send the menu and the settings of a guest. Until it is renewed, those held stay. */
const onceRenewed = (
  load$: Observable<Action>,
  otherwise: () => Observable<Action>,
  store: StoreAccess,
  io: IoOptions,
): Observable<Action | Thunk> => {
  const { token } = store.getState().auth;
  const session$ = checkForTokenValidation(clientOf(store, io), store);
  // The batch waits until the renewal completes. With a copy at hand that wait ends after 5000 ms;
  // without one there is nothing to open, so it has no limit here.
  return concat(
    hasUsableCopy(store.getState()) ? session$.pipe(takeUntil(timer(PATIENCE))) : session$,
    defer(() => {
      // Read again, since the renewal may have changed it. Another token, or none awaited any
      // more, lets the batch go; otherwise the caller's fallback runs.
      const state = store.getState();
      if (state.auth.token !== token || !awaitsRenewal(state)) return load$;
      goOnWithoutRenewal(state);
      return otherwise();
    }),
  );
};

/** Another menu makes all screens anew, so it waits until nobody is in one that was opened meanwhile. */
const screensLeft = ({ navigationService }: IoOptions) =>
  new Observable<void>((subscriber) => {
    const check = () => {
      if (!navigationService.getNavigator()?.canGoBack()) subscriber.next();
    };
    // Listens before the first check, so no change slips through between. A missing navigator
    // counts as nobody being in a screen.
    subscriber.add(navigationService.onScreensChange(check));
    check();
  });

/** These bring newer settings, or those of somebody else or of another site. */
const overtaking: string[] = [...sessionChanges, ActionTypes.SETTINGS_REQUEST, STORE_CLOSED];

/** On a weak line the app opens with what it holds, and takes the answer when it comes. */
const openWithout =
  (startWithCopy: () => Observable<Action>, action$: Observable<Action>, io: IoOptions): Follow =>
  (answer$, read) => {
    // Splits the answer's path: before the copy is open it is read at once, afterwards it waits
    // for the screens to be left and can be overtaken.
    let isOpen = false;
    const open = () => {
      isOpen = true;
      return startWithCopy();
    };
    // A refusal stays an error; other failures just complete without a value. Shared, because the
    // three subscriptions below must not send three requests.
    const answered$ = answer$.pipe(
      catchError((error: unknown) => (isRefused(error) ? throwError(() => error) : EMPTY)),
      share(),
    );
    // An answer after 3 s stops the second branch, and the copy stays shut. With one after 8 s,
    // the copy has opened at 5 s and the answer follows. If the answer completes empty, endWith
    // opens the copy without waiting out the time.
    return merge(
      answered$.pipe(
        delayWhen(() => (isOpen ? screensLeft(io) : of(undefined))),
        takeUntil(action$.pipe(filter(({ type }) => isOpen && overtaking.includes(type)))),
        switchMap(read),
      ),
      merge(timer(PATIENCE), answered$.pipe(ignoreElements(), endWith(undefined))).pipe(
        takeUntil(answered$),
        take(1),
        mergeMap(open),
      ),
    );
  };

const startOnline = (
  action$: Observable<Action>,
  store: StoreAccess,
  io: IoOptions,
  mayUseCopy: boolean,
): Observable<Action | Thunk> => {
  const state = store.getState();
  const fromCache = mayUseCopy && hasUsableCopy(state);
  // An app that is open already needs no copy to open with, so the answer is then read without
  // this detour.
  const isOpening = fromCache && !state.appInitialisation.isLoaded;
  const load$ = merge(
    appInitialisationBatchRequest(
      store,
      io,
      fromCache,
      isOpening ? openWithout(() => startOffline(state), action$, io) : undefined,
    ),
    fromCache ? from(loadFontsDynamic(state.settings.settings)).pipe(ignoreElements()) : EMPTY,
  );
  const startWithCopy = () =>
    hasUsableCopy(state) ? startOffline(state) : throwError(() => 'The site did not renew the session.');
  // The progress action is left out with a copy. A valid token is checked beside the load, an
  // expired one before it.
  return concat(
    fromCache ? EMPTY : of(makeAction(ActionTypes.APP_INITIALISATION_IN_PROGRESS)),
    isAccessExpired(state)
      ? onceRenewed(load$, startWithCopy, store, io)
      : merge(load$, checkForTokenValidation(clientOf(store, io), store)),
  );
};

/** These begin without the copy, which was made for somebody else. */
const afterSwitch: string[] = [ActionTypes.VIEW_AS_SWITCH_SUCCESS, ActionTypes.VIEW_AS_RESTORE_SUCCESS];
const fullStarts = [ActionTypes.APP_INITIALISATION_REQUESTED, ActionTypes.SESSION_RESUMED, ...afterSwitch];

/** The newest start alone goes on. */
export const loadDataForAppInitialisation: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => fullStarts.includes(type)),
    switchMap(({ type }) =>
      defer(io.isDeviceOffline ?? isDeviceOffline).pipe(
        mergeMap((isOffline) =>
          isOffline ? startOffline(store.getState()) : startOnline(action$, store, io, !afterSwitch.includes(type)),
        ),
        catchError((error: unknown) => of(startFailed(error))),
      ),
    ),
  );

/** The site's routes have changed: its settings may tell of others. */
export const restNoRouteHandler: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => type === 'HANDLE_REST_NO_ROUTE'),
    switchMap(() => {
      const batch$ = appInitialisationBatchRequest(store, io, false);
      // If the token cannot be renewed, EMPTY leaves the held settings and menu as they are.
      const load$ = isAccessExpired(store.getState()) ? onceRenewed(batch$, () => EMPTY, store, io) : batch$;
      // During a login it asks as a guest, whose menu would take the place of the member's.
      return load$.pipe(takeUntil(action$.pipe(ofType(...sessionChanges))));
    }),
  );

export const updateSettings: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType(ActionTypes.LOGOUT, ActionTypes.SOCIALLOGIN_SUCCESS, ActionTypes.SETTINGS_REQUEST),
    mergeMap(() => {
      const { config } = getState();
      const loaded$ = withSecondTry(() => asObservable(getApi(config).loadSettings(config.app_id))).pipe(
        map((settings): Action => {
          // Compares with the settings held when the answer comes, not with those at the time of
          // asking.
          const shouldResetState = shouldSettingsResetState(getState().settings.settings, settings);
          return settingsLoadingSuccess(settings, shouldResetState);
        }),
        catchError((error: unknown) => of(settingsLoadingFailure(getErrorMessage(error) || 'default'))),
        startWith(settingsLoading()),
      );
      return stoppedBy(...sessionChanges)(loaded$, action$);
    }),
  );

/**
 * The page ids come with the settings, so a successful load of these asks for the pages anew. Ids
 * 12 and 34 give the query include[]=12&include[]=34; with no id no request is made. A failure
 * marks both pages.
 */
export const loadTermsAndPrivacy: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.SETTINGS_LOADING_SUCCESS, ActionTypes.TERMS_AND_PRIVACY_POLICY_REQUEST),
    mergeMap(() => {
      const state = store.getState();
      const pages = legalPages(getPlatformSettings(state));
      if (!pages.isWanted) return EMPTY;
      return asObservable(io.getApi(state.config).getPageData(pages.query)).pipe(
        mergeMap(pages.toActions),
        catchError((error: unknown) => legalPagesFailed(error)),
      );
    }),
  );
