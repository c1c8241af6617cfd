/*
 * Sets what the phone answers and checks isBiometricEnrolled: where no hardware is reported, iOS
 * goes by the level, so 1 passes and 0 fails, while Android asks for enrolment alone.
 */
import { isIos } from '../os';
import type * as Phone from './index';

/**
 * Read at each call, so a case can change the answers after the mock is set up.
 */
const mockPhone = { hasHardware: true, isEnrolled: true, level: 3 };
jest.mock('expo-local-authentication', () => ({
  hasHardwareAsync: async () => mockPhone.hasHardware,
  isEnrolledAsync: async () => mockPhone.isEnrolled,
  getEnrolledLevelAsync: async () => mockPhone.level,
}));

test.each([
  ['a known face', { hasHardware: true, isEnrolled: true, level: 3 }, true],
  ['no face, but a passcode', { hasHardware: true, isEnrolled: false, level: 1 }, false],
  ['Face ID that the app may not use, and a passcode', { hasHardware: false, isEnrolled: false, level: 1 }, isIos],
  ['neither', { hasHardware: false, isEnrolled: false, level: 0 }, false],
])('whether the app can be locked on a phone with %s', async (_what, phone, canLock) => {
  Object.assign(mockPhone, phone);
  const { isBiometricEnrolled } = jest.requireActual<typeof Phone>('./index');
  expect(await isBiometricEnrolled()).toBe(canLock);
});
