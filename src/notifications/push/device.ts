/*
 * Supplies the phone's push token as a stream and keeps the site's record of the phone up to date
 * with it. Token lookups, cleanup steps and site requests all run through `tried`, which repeats a
 * failed attempt and finally completes without a value. Callers therefore have to cope with a
 * stream that ends empty. The requests take login, user and stored device keys from the store at
 * the time of the attempt.
 */
import { concat, defer, EMPTY, merge, Observable, of, timer, type ObservableInput } from 'rxjs';
import { catchError, distinctUntilChanged, filter, mergeMap, retryWhen, throwIfEmpty, toArray } from 'rxjs/operators';
import { isGone, type CancelableRequest, type SiteApiClient } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { getDeviceId, model } from '@/platform/device';
import { cancelAllNotifications, setBadgeNumber } from '@/platform/localNotifications';
import { isIos } from '@/platform/os';
import { deletePushToken, getApnsToken, getPushToken, onPushTokenRefresh } from '@/platform/push';
import { setChatPushToken } from '@/platform/supportChat';
import { isIntercomEnabled } from '@/store/config';
import { asObservable, retryWithDelay, type StoreAccess } from '@/store/effects';
import type { IoOptions } from '@/store/state';

/** Nothing here fails towards the member: after the last try the stream just ends. */
const tried = <Result>(tries: number, delay: number, attempt: () => ObservableInput<Result>) =>
  defer(attempt).pipe(
    retryWhen((errors) => retryWithDelay(errors, tries, delay)),
    catchError(() => EMPTY),
  );

const isToken = (token: unknown): token is string => typeof token === 'string' && token !== '';

/**
 * An attempt waits two seconds and then asks for the token. An empty answer is filtered out, and
 * `throwIfEmpty` turns that into an error, without which there would be no further try.
 */
const fetchedToken = () => tried(5, 0, () => timer(2000).pipe(mergeMap(getPushToken), filter(isToken), throwIfEmpty()));

const usesApns = () => isIos && getExternalCodeSetup().pushNotificationApi.awsEnabled;

/**
 * With APNs the stored token is passed over and the system is asked. Otherwise a stored token is
 * used at once, and `missedToken` checks afterwards whether it still holds. If it does,
 * `distinctUntilChanged` drops the repetition.
 */
const firstToken = (stored: string | null): ObservableInput<string | null> => {
  if (usesApns()) return getApnsToken();
  return stored ? of(stored) : fetchedToken();
};

/** The service may have given the phone a new one while the app was closed, and tells each only once. */
const missedToken = (stored: string | null): ObservableInput<string | null> =>
  stored && !usesApns() ? getPushToken() : EMPTY;

/** The phone's address for push messages, and each new one that the service gives it. */
export const pushTokenSource = (stored: string | null) =>
  concat(
    tried(1, 0, () => firstToken(stored)),
    merge(
      new Observable<string>((tokens) => onPushTokenRefresh((token) => tokens.next(token))),
      tried(1, 0, () => missedToken(stored)),
    ),
  ).pipe(filter(isToken), distinctUntilChanged());

/**
 * The steps run one after the other, and one that fails for good ends empty, so the next still
 * gets its turn. `toArray` makes a single value of it all, even when no step gave any.
 */
export const resetPushDevice = () =>
  concat(...[() => setBadgeNumber(0), cancelAllNotifications, deletePushToken].map((step) => tried(2, 500, step))).pipe(
    toArray(),
  );

/**
 * A snapshot: what changes in the store during a request is seen by the next call.
 */
const sessionOf = (store: StoreAccess, deviceId: string) => {
  const { auth, config, user, firebase } = store.getState();
  return {
    token: auth.token,
    userId: user.userObject?.id ?? auth.user?.user_id,
    stored: { uuid: firebase.uuid ?? '', secretKey: firebase.secretKey ?? '' },
    app: [config.app_id, config.app_version] as const,
    phone: [config.app_id, config.app_version, deviceId, model] as const,
  };
};

/** The site's record of this phone. Each try reads the session anew. */
export const deviceRegistration = (store: StoreAccess, io: IoOptions) => {
  type Send<Reply> = (api: SiteApiClient, session: ReturnType<typeof sessionOf>) => CancelableRequest<Reply>;
  // `defer` makes a retry ask for the device id again and build a new request, as one that has
  // failed can't be used twice.
  const request = <Reply>(tries: number, send: Send<Reply>) =>
    tried(tries, 1500, () =>
      defer(getDeviceId).pipe(
        mergeMap((deviceId) => asObservable(send(io.getApi(store.getState().config), sessionOf(store, deviceId)))),
      ),
    );
  // Not waited for, and its failure is swallowed, so the support chat can't hold up the
  // registration.
  const tellSupportChat = (pushToken: string) => {
    if (isIntercomEnabled(io.buildConfig)) setChatPushToken(pushToken).catch(() => undefined);
  };

  return {
    registerPushToken: (pushToken: string) =>
      request(5, (api, { token, userId, phone }) => {
        // Runs again with each retry, as it is part of the attempt.
        tellSupportChat(pushToken);
        return api.registerPushToken(token, { userId, pushToken }, ...phone);
      }),
    registerDevice: (pushToken: string) =>
      request(5, (api, { token, userId, phone }) => {
        tellSupportChat(pushToken);
        return api.registerDevice(token, { userId, pushToken }, ...phone);
      }),
    // Has a single try. A failure other than a missing record is thrown on and ends the stream
    // without a value.
    updateDevice: (pushToken: string) =>
      request(1, (api, { token, userId, stored, phone }) =>
        api.updateDevice(token, { ...stored, pushToken }, ...phone).catch((failure) => {
          // Another phone, which was set up from the same backup, has logged out and taken the record along.
          if (!isGone(failure)) throw failure;
          // Registers the phone anew with the same token and session, and the caller gets this
          // answer in place of the update's.
          return api.registerDevice(token, { userId, pushToken }, ...phone).promise;
        }),
      ),
    // Identifies the record by the stored uuid and secret key, so these must still be in the store
    // when the request is built.
    deleteDevice: () => request(5, (api, { token, stored, app }) => api.deleteDevice(token, stored, ...app)),
  };
};
