import type * as Phone from './index';
import { isIos } from '../os';
import { choose } from '../standIns/ask';
import { trait } from '../standIns/traits';

export type * from './index';

export const BiometricKind: typeof Phone.BiometricKind = { fingerprint: 1, facialRecognition: 2, iris: 3 };

export const hasBiometricHardware: typeof Phone.hasBiometricHardware = async () => trait('biometrics') !== 'none';

export const getBiometricKinds: typeof Phone.getBiometricKinds = async () => {
  if (trait('biometrics') === 'none') return [];
  return [isIos ? BiometricKind.facialRecognition : BiometricKind.fingerprint];
};

export const isBiometricEnrolled: typeof Phone.isBiometricEnrolled = async () =>
  !['none', 'unused'].includes(trait('biometrics'));

export const authenticate: typeof Phone.authenticate = async (promptMessage) => {
  const error = trait('biometrics');
  if (error !== 'on') return { success: false, error };
  return choose<Phone.AuthenticationResult>(
    { look: 'dialog', title: isIos ? 'Face ID' : 'Fingerprint', message: promptMessage },
    [
      { text: 'Cancel', value: { success: false, error: 'user_cancel' }, style: 'cancel' },
      { text: 'Refuse', value: { success: false, error: 'authentication_failed' } },
      { text: 'Accept', value: { success: true } },
    ],
  );
};
