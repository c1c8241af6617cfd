import * as Firebase from '@react-native-firebase/messaging';
import { isAndroid } from '../os';
import * as permissions from '../permissions';
import type * as Phone from './index';

jest.mock('@react-native-firebase/messaging', () => ({ getMessaging: jest.fn(), requestPermission: jest.fn() }));
jest.mock('../permissions', () => ({ requestPermission: jest.fn() }));

const { requestPushPermission } = jest.requireActual<typeof Phone>('./index');

it.each([
  ['granted', 1],
  ['denied', 0],
  ['blocked', 0],
] as const)('passes on what the person answered: %s', async (answer, expected) => {
  jest.mocked(permissions.requestPermission).mockResolvedValue(answer);
  // As the library does: on Android it says yes to everyone.
  jest.mocked(Firebase.requestPermission).mockResolvedValue(isAndroid ? 1 : expected);
  expect(await requestPushPermission()).toBe(expected);
});
