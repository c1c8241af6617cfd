/*
 * Keeps the state of the app lock: what the member chose and what the phone answered about
 * biometrics, side by side in one slice. The action makers carry the new values, and the slice
 * puts them into a copy of the state. The two toggles carry none and flip what is there. When
 * stored state is read back, the transform lays it over the defaults.
 */
import type { BiometricKind } from '@/platform/biometrics';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { PersistorTransform } from '@/store/lists';
import { slice } from '@/store/slice';

/**
 * In seconds, and equal to the one-minute choice in `getLocalAuthAutoLockOptions`, so the default
 * is among the options offered.
 */
export const LOCAL_AUTH_AUTO_LOCK_DURATION = 60;

/** The lock that asks for the phone's biometric check before it shows the app. */
export interface LocalAuthState {
  /**
   * Tells "no hardware" from "not asked yet", since `hasBiometricHardwareSupport` is false in both
   * cases.
   */
  hardwareSupportChecked: boolean;
  hasBiometricHardwareSupport: boolean;
  /** As the phone names them; the first one gives the lock its name. */
  supportedHardwareType: BiometricKind[] | null;
  isEnrolled: boolean;
  isEnabled: boolean;
  /**
   * When off, `useAppCover` doesn't measure the time in the background. A forced lock still covers
   * the app.
   */
  autoLock: boolean;
  /** How many seconds the app may stay in the background unlocked. */
  autoLockDuration: number;
}

export const toggleLocalAuth = () => makeAction(ActionTypes.LOCAL_AUTH_TOGGLE);
export const toggleLocalAuthAutoLock = () => makeAction(ActionTypes.LOCAL_AUTH_TOGGLE_AUTO_LOCK);
export const changeLocalAuthAutoLockDuration = (seconds: number) =>
  makeAction(ActionTypes.LOCAL_AUTH_CHANGE_AUTO_LOCK_DURATION, { payload: seconds });
export const checkBiometricHardwareSupport = (isSupported: boolean) =>
  makeAction(ActionTypes.LOCAL_AUTH_CHECK_HARDWARE_SUPPORT, { payload: isSupported });
export const saveSupportedBiometricHardware = (kinds: BiometricKind[] | null) =>
  makeAction(ActionTypes.LOCAL_AUTH_SAVE_SUPPORTED_HARDWARE, { payload: kinds });
export const saveBiometricEnrollmentStatus = (isEnrolled: boolean) =>
  makeAction(ActionTypes.LOCAL_AUTH_IS_BIOMETRIC_ENROLLED, { payload: isEnrolled });
export const markHardwareSupportAsChecked = () => makeAction(ActionTypes.LOCAL_AUTH_SUPPORT_MARK_AS_CHECKED);

const initialState: LocalAuthState = {
  hardwareSupportChecked: false,
  hasBiometricHardwareSupport: false,
  supportedHardwareType: null,
  isEnrolled: false,
  isEnabled: false,
  autoLock: true,
  autoLockDuration: LOCAL_AUTH_AUTO_LOCK_DURATION,
};

export const localAuthentication = slice(initialState, {
  // Flips instead of setting, so sending it twice ends where it began.
  [ActionTypes.LOCAL_AUTH_TOGGLE]: (state) => ({ ...state, isEnabled: !state.isEnabled }),
  [ActionTypes.LOCAL_AUTH_TOGGLE_AUTO_LOCK]: (state) => ({ ...state, autoLock: !state.autoLock }),
  [ActionTypes.LOCAL_AUTH_CHANGE_AUTO_LOCK_DURATION]: (state, { payload }) => ({ ...state, autoLockDuration: payload }),
  [ActionTypes.LOCAL_AUTH_CHECK_HARDWARE_SUPPORT]: (state, { payload }) => ({
    ...state,
    hasBiometricHardwareSupport: payload,
  }),
  [ActionTypes.LOCAL_AUTH_SAVE_SUPPORTED_HARDWARE]: (state, { payload }) => ({
    ...state,
    supportedHardwareType: payload,
  }),
  [ActionTypes.LOCAL_AUTH_IS_BIOMETRIC_ENROLLED]: (state, { payload }) => ({ ...state, isEnrolled: payload }),
  [ActionTypes.LOCAL_AUTH_SUPPORT_MARK_AS_CHECKED]: (state) => ({ ...state, hardwareSupportChecked: true }),
  // Drops the member's choices and the phone's answers alike: the lock is off again, with auto
  // lock on at 60 seconds. The next login asks the phone anew.
  [ActionTypes.LOGOUT]: () => initialState,
});

export const localAuthenticationTransform: PersistorTransform<LocalAuthState> = {
  beforeWrite: (state) => state,
  // Stored values win, and fields absent from them get their defaults. For example, a kept `{
  // isEnabled: true }` comes back with `autoLock` true and `autoLockDuration` 60.
  afterRead: (kept) => ({ ...initialState, ...kept }),
};

/**
 * Lists the makers that carry a payload. The toggles and the checked mark have none and are left
 * out.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof changeLocalAuthAutoLockDuration
    | typeof checkBiometricHardwareSupport
    | typeof saveSupportedBiometricHardware
    | typeof saveBiometricEnrollmentStatus
  > {}
}
