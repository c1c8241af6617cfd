import type { TextKey, Translate } from '@/i18n';
import { BiometricKind } from '@/platform/biometrics';
import type { Os } from '@/platform/os';

/** How long the app may stay in the background before it locks, in seconds. */
export const getLocalAuthAutoLockOptions = (t: Translate) => [
  { text: t('localAuth:durationImmediately'), duration: 0 },
  { text: t('localAuth:duration1Minute'), duration: 60 },
  { text: t('localAuth:duration30Minutes'), duration: 1800 },
];

const labels: Record<BiometricKind, Record<Os, TextKey>> = {
  [BiometricKind.facialRecognition]: {
    ios: 'localAuth:enableFaceIdIOS',
    android: 'localAuth:enableFaceIdAndroid',
  },
  [BiometricKind.fingerprint]: {
    ios: 'localAuth:enableTouchIdIOS',
    android: 'localAuth:enableTouchIdAndroid',
  },
  [BiometricKind.iris]: { ios: 'localAuth:enableIris', android: 'localAuth:enableIris' },
};

/** What the lock's switch is called on a phone that knows its owner in this way. */
export const getLocalAuthEnableText = (kind: BiometricKind | undefined, phone: Os, t: Translate) =>
  t((kind && labels[kind]?.[phone]) ?? 'localAuth:enablePasscode');
