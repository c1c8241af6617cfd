import * as LocalAuthentication from 'expo-local-authentication';
import { isAndroid } from '../os';

/** The numbers are the phones' own, as kept in stored settings. */
export const BiometricKind = { fingerprint: 1, facialRecognition: 2, iris: 3 } as const;
export type BiometricKind = (typeof BiometricKind)[keyof typeof BiometricKind];

/** Errors are texts such as "user_cancel", "passcode_not_set" and "not_available". */
export type AuthenticationResult = { success: true } | { success: false; error: string };

export const hasBiometricHardware = (): Promise<boolean> => LocalAuthentication.hasHardwareAsync();

export const getBiometricKinds = (): Promise<BiometricKind[]> =>
  LocalAuthentication.supportedAuthenticationTypesAsync();

export async function isBiometricEnrolled(): Promise<boolean> {
  if (isAndroid || (await LocalAuthentication.hasHardwareAsync())) return LocalAuthentication.isEnrolledAsync();
  // An iPhone that may not use Face ID for the app says that it has none. The passcode still proves who holds it.
  return (await LocalAuthentication.getEnrolledLevelAsync()) > 0;
}

/** Asks the person to prove who they are; the phone's passcode serves where biometrics don't. */
export async function authenticate(promptMessage: string, fallbackLabel: string): Promise<AuthenticationResult> {
  const result = await LocalAuthentication.authenticateAsync({ promptMessage, fallbackLabel });
  // Android says so only of a phone without any screen lock, for which iOS has a word of its own.
  const hasNoLock = isAndroid && !result.success && result.error === 'not_enrolled';
  return hasNoLock ? { success: false, error: 'passcode_not_set' } : result;
}
