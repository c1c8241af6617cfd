/** The numbers are the phones' own, as kept in stored settings. */
export const BiometricKind = { fingerprint: 1, facialRecognition: 2, iris: 3 } as const;
export type BiometricKind = (typeof BiometricKind)[keyof typeof BiometricKind];

/** Errors are texts such as "user_cancel", "passcode_not_set" and "not_available". */
export type AuthenticationResult = { success: true } | { success: false; error: string };

export async function hasBiometricHardware(): Promise<boolean> {
  throw new Error('Being written');
}

export async function getBiometricKinds(): Promise<BiometricKind[]> {
  throw new Error('Being written');
}

export async function isBiometricEnrolled(): Promise<boolean> {
  throw new Error('Being written');
}

/** Asks the person to prove who they are; the phone's passcode serves where biometrics don't. */
export async function authenticate(_promptMessage: string, _fallbackLabel: string): Promise<AuthenticationResult> {
  throw new Error('Being written');
}
