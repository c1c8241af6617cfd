import type { MonoTypeOperatorFunction, Observable } from 'rxjs';
import { filter, takeUntil } from 'rxjs/operators';
import { getExternalCodeSetup } from '@/hooks';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { isEnabledForPlatform, type BuildConfig } from '@/store/config';
import { ofType, type Epic, type StoreAccess } from '@/store/effects';

/** Lets no action pass in a build that gets no push messages on this kind of phone. */
export const onlyWhenFirebaseIsOn = (build: BuildConfig): MonoTypeOperatorFunction<Action> =>
  filter(
    () =>
      isEnabledForPlatform(build.push_notifications) &&
      build.push_notifications.provider === 'firebase' &&
      isEnabledForPlatform(build.firebase) &&
      !getExternalCodeSetup().appInitialisationApi.sandboxEnabled,
  );

export const gated =
  (epic: Epic): Epic =>
  (action$, store, io) =>
    epic(action$.pipe(onlyWhenFirebaseIsOn(io.buildConfig)), store, io);

/** The store is dropped then, and the phone's services must let go of it. */
export const untilSiteChanges =
  (epic: Epic): Epic =>
  (action$: Observable<Action>, store, io) =>
    epic(action$, store, io).pipe(takeUntil(action$.pipe(ofType(ActionTypes.SITES_WILL_CHANGE))));

export const whileSiteStays = <Value>(store: StoreAccess) =>
  filter<Value>(() => !store.getState().auth.siteIsGoingToChange);

export const whileLoggedIn = <Value>(store: StoreAccess) => filter<Value>(() => store.getState().auth.isLoggedIn);
