/*
 * Asks the phone about its biometric hardware and enrolment after a login, or once the app has
 * started with a member already logged in, and turns the answers into actions for the lock's
 * state. Both epics share the trigger in `forMembers`. Each trigger starts a run of its own, and a
 * failed question ends just that run, so the next login asks again.
 */
import { concat, defer, EMPTY, of, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap } from 'rxjs/operators';
import { BiometricKind, getBiometricKinds, hasBiometricHardware, isBiometricEnrolled } from '@/platform/biometrics';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { Epic } from '@/store/effects';
import {
  checkBiometricHardwareSupport,
  markHardwareSupportAsChecked,
  saveBiometricEnrollmentStatus,
  saveSupportedBiometricHardware,
} from './localAuthentication';

const logins: string[] = [ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS];

/** Asks the phone whenever a member is there anew. What can't be found out stays as it was. */
const forMembers =
  (check: () => Observable<Action>): Epic =>
  (action$, { getState }) =>
    action$.pipe(
      filter(
        ({ type }) =>
          logins.includes(type) || (type === ActionTypes.APP_INITIALISATION_FINISHED && getState().auth.isLoggedIn),
      ),
      mergeMap(() => check().pipe(catchError(() => EMPTY))),
    );

const known: unknown[] = Object.values(BiometricKind);
/**
 * Looks at the first kind only, as that one names the lock. An empty list has undefined there and
 * so becomes null.
 */
const knownKinds = (kinds: BiometricKind[]) => (Array.isArray(kinds) && known.includes(kinds[0]) ? kinds : null);

/**
 * `concat` asks one after the other, so the checked mark follows both stored answers. If a
 * question fails, the rest of its run is dropped, the mark included.
 */
export const checkBiometricSupport = forMembers(() =>
  concat(
    defer(hasBiometricHardware).pipe(map(checkBiometricHardwareSupport)),
    defer(getBiometricKinds).pipe(map((kinds) => saveSupportedBiometricHardware(knownKinds(kinds)))),
    of(markHardwareSupportAsChecked()),
  ),
);

export const checkBiometricEnrollmentStatus = forMembers(() =>
  defer(isBiometricEnrolled).pipe(map(saveBiometricEnrollmentStatus)),
);
