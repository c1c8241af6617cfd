import type { BiometricKind } from '@/platform/biometrics';
import { ActionTypes } from '@/store/actionTypes';
import type { PersistorTransform } from '@/store/lists';
import { slice } from '@/store/slice';

/** The lock that asks for the phone's biometric check before it shows the app. */
export interface LocalAuthState {
  hardwareSupportChecked: boolean;
  hasBiometricHardwareSupport: boolean;
  /** As the phone names them; the first one gives the lock its name. */
  supportedHardwareType: BiometricKind[] | null;
  isEnrolled: boolean;
  isEnabled: boolean;
  autoLock: boolean;
  /** How many seconds the app may stay in the background unlocked. */
  autoLockDuration: number;
}

const initialState: LocalAuthState = {
  hardwareSupportChecked: false,
  hasBiometricHardwareSupport: false,
  supportedHardwareType: null,
  isEnrolled: false,
  isEnabled: false,
  autoLock: true,
  autoLockDuration: 60,
};

export const localAuthentication = slice(initialState, { [ActionTypes.LOGOUT]: () => initialState });

export const localAuthenticationTransform: PersistorTransform<LocalAuthState> = {
  beforeWrite: (state) => state,
  afterRead: (kept) => ({ ...initialState, ...kept }),
};
