import { EMPTY, of, type Observable } from 'rxjs';
import { catchError, concatMap, distinctUntilChanged, filter, map, mergeMap, switchMap, take } from 'rxjs/operators';
import { onceOneself } from '@/auth/viewAs/oneself';
import { createChannel } from '@/platform/localNotifications';
import { isAndroid } from '@/platform/os';
import { registerForPush } from '@/platform/push';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import { logData } from '@/store/slices/logging';
import { requestNotificationPermission } from '@/ui/sharing/permissions';
import { pushActions } from './actions';
import { deviceRegistration, pushTokenSource, resetPushDevice } from './device';
import { whileSiteStays } from './gate';

export const LOCAL_NOTIFICATION_CHANNEL = 'local_notifications';

const preparePhone = async () => {
  await requestNotificationPermission();
  // Asked twice on purpose: the second answer is the one that counts.
  const permission = await requestNotificationPermission();
  if (isAndroid) {
    await createChannel({
      id: LOCAL_NOTIFICATION_CHANNEL,
      name: 'Local Notifications',
      description: 'A channel to show local notifications',
      sound: false,
      vibration: true,
      importance: 'high',
    });
  }
  await registerForPush();
  return permission;
};

export const initializeFirebase: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.APP_INITIALISATION_FINISHED),
    take(1),
    mergeMap(preparePhone),
    mergeMap((permission) => [pushActions.firebaseInitialized(permission), logData({ Notifications: permission })]),
    catchError(() => EMPTY),
  );

/** Registers the phone with the site, or updates its record there, for each token of each login state. */
export const manageFirePushToken: Epic = (action$, store, io) => {
  const site = deviceRegistration(store, io);
  const started$ = action$.pipe(ofType(ActionTypes.APP_INITIALISATION_FINISHED));

  const tokensToRegister = () => {
    const stored = store.getState().firebase.deviceToken;
    const isNewToMember = (token: string) => store.getState().auth.isLoggedIn && token !== stored;
    return pushTokenSource(stored).pipe(
      mergeMap((token) => onceOneself(action$, store).pipe(map(() => token))),
      mergeMap((token) => (store.getState().appInitialisation.isLoaded ? of(token) : started$.pipe(map(() => token)))),
      mergeMap((token) => (isNewToMember(token) ? site.registerPushToken(token).pipe(map(() => token)) : of(token))),
      // A social login leads here also in a build without the messaging service.
      catchError(() => EMPTY),
    );
  };

  return action$.pipe(
    ofType(ActionTypes.FIREBASE_INITIALIZED, ActionTypes.DELETE_DEVICE, ActionTypes.SOCIALLOGIN_SUCCESS),
    whileSiteStays(store),
    map(({ type }) => ({
      isLoggedIn: store.getState().auth.isLoggedIn,
      isMissing: type === ActionTypes.DELETE_DEVICE || !store.getState().firebase.secretKey,
    })),
    distinctUntilChanged((before, now) => before.isLoggedIn === now.isLoggedIn && !now.isMissing),
    switchMap(tokensToRegister),
    // In turn: a record that was asked for before a login or logout is on its way, and is then made over by the next one.
    concatMap((token) => (store.getState().firebase.secretKey ? site.updateDevice(token) : site.registerDevice(token))),
    // A site that answers with nothing changes nothing of what is known.
    filter((device) => device !== undefined),
    map(pushActions.deviceSaved),
  );
};

/** The site's record belongs to whoever was logged in when it was made, so a login or logout ends it. */
export const deleteFirebaseToken: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.LOGIN_SUCCESS, ActionTypes.LOGOUT_SUCCESS),
    whileSiteStays(store),
    mergeMap((): Observable<Action> => {
      const { auth, firebase } = store.getState();
      // The phone's registration may be under way, or have failed.
      if (!firebase.secretKey) return resetPushDevice().pipe(map(() => pushActions.deviceDeleted(null)));
      // The logout's own request has deleted it.
      if (!auth.isLoggedIn) return of(pushActions.deviceDeleted(firebase.uuid));
      return deviceRegistration(store, io)
        .deleteDevice()
        .pipe(map((reply) => pushActions.deviceDeleted(reply?.uuid)));
    }),
  );
