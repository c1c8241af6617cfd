import { concat, EMPTY, Observable, timer } from 'rxjs';
import {
  catchError,
  distinctUntilChanged,
  filter,
  ignoreElements,
  map,
  mergeMap,
  take,
  takeUntil,
  tap,
} from 'rxjs/operators';
import { isRefused } from '@/api';
import { createBackoff } from '@/lib/backoff';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { getPlatformSettings, isPlatformDisabled } from '@/store/config';
import { asObservable, createColdObservable, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import type { IoOptions, RootState } from '@/store/state';
import { hasPusherConfigChanged } from '../realtimeOptions';
import {
  pusherSettingsFetchError,
  pusherSettingsFetchLoading,
  pusherSettingsFetchSuccess,
  retryPusherConnectionAction,
} from './actions';
import { disconnectPusher, getPusherManager, reconnnectPusher, renewPusherManager } from './manager';

export const getPusherSettingsFetchObservable = (
  { settings, config }: RootState,
  getApi: IoOptions['getApi'],
  /** What follows a failure, instead of nothing. */
  afterFailure: (error: unknown, again$: Observable<Action>) => Observable<Action> = () => EMPTY,
): Observable<Action> =>
  isPlatformDisabled(settings.settings)
    ? EMPTY
    : concat(
        [pusherSettingsFetchLoading()],
        createColdObservable(() => asObservable(getApi(config).getPusherSettings())).pipe(
          map(pusherSettingsFetchSuccess),
          catchError((error: unknown, again$) =>
            concat([errorToAction(error, pusherSettingsFetchError)], afterFailure(error, again$)),
          ),
        ),
      );

function wantsSettings(action: Action, state: RootState) {
  if (action.type === Types.PUSHER_SETTINGS_REQUESTED) return true;
  const isDue =
    isOfType(action, Types.LOGIN_SUCCESS, Types.SOCIALLOGIN_SUCCESS) ||
    (action.type === Types.APP_INITIALISATION_FINISHED && state.auth.isLoggedIn) ||
    // Channels open only for a known member, whose record may come after the settings or with another name.
    (action.type === Types.GET_USER_SUCCESS && Boolean(getPlatformSettings(state).pusher_app_key));
  return isDue && hasPusherConfigChanged(state);
}

/** Without them there are no live messages, so a request that was lost is sent again, unless the site has none anyway. */
const loadPusherSettings: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    filter((action) => wantsSettings(action, getState())),
    mergeMap(() => {
      const backoff = createBackoff();
      const isLoadedElsewhere$ = action$.pipe(ofType(Types.PUSHER_SETTINGS_LOADING, Types.PUSHER_SETTINGS_SUCCESS));
      const settings$ = getPusherSettingsFetchObservable(getState(), getApi, (error, again$) =>
        isRefused(error) || !getPlatformSettings(getState()).pusher_app_key
          ? EMPTY
          : timer(backoff.getPause()).pipe(
              takeUntil(isLoadedElsewhere$),
              mergeMap(() => again$),
            ),
      );
      return untilLogout(settings$, action$);
    }),
  );

const PUSHER_CONNECTED = 'connected';
const PUSHER_DISCONNECTED = 'disconnected';
/** A connection that has lasted so long, in milliseconds, is a good one. */
const STEADY = 60_000;

/** Once the site has asked for a reconnection, the client of that time connects again whenever it is disconnected. */
const subscribePusherConnectionEvents: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.TRY_RECONNECT_PUSHER),
    take(1),
    mergeMap(
      () =>
        new Observable<Action>((subscriber) => {
          const manager = getPusherManager(getState());
          const backoff = createBackoff();
          let settled: ReturnType<typeof setTimeout> | undefined;
          let retry: ReturnType<typeof setTimeout> | undefined;
          const onConnected = () => {
            // A service may also take the phone in only to turn it away at once.
            settled = setTimeout(backoff.reset, STEADY);
            subscriber.next(retryPusherConnectionAction());
          };
          const onDisconnected = () => {
            clearTimeout(settled);
            clearTimeout(retry);
            retry = setTimeout(() => reconnnectPusher(getState()), backoff.getPause());
          };
          subscriber.add(manager?.bindConnectionEvent(PUSHER_CONNECTED, onConnected));
          subscriber.add(manager?.bindConnectionEvent(PUSHER_DISCONNECTED, onDisconnected));
          subscriber.add(() => [settled, retry].forEach(clearTimeout));
        }),
    ),
  );

/** The others see the member's name and picture as the connection has them. */
const renewPusherConnection: Epic = (action$, { getState }) =>
  action$.pipe(
    map(() => getState().user.userObject),
    distinctUntilChanged(),
    tap(() => renewPusherManager(getState())),
    ignoreElements(),
  );

const unsubscribePusher: Epic = (action$) =>
  action$.pipe(ofType(Types.LOGOUT, STORE_CLOSED), tap(disconnectPusher), ignoreElements());

export const connectionEffects = {
  loadPusherSettings,
  subscribePusherConnectionEvents,
  renewPusherConnection,
  unsubscribePusher,
};
