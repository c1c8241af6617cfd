/*
 * Checks the phones' push code against faked messaging, notification and permission modules. Each
 * test sets what a module answers, or takes the listener that the code handed to it and calls that
 * as the system would. What is expected depends on isAndroid where the two systems use different
 * services.
 */
import * as Firebase from '@react-native-firebase/messaging';
import { addPushTokenListener } from 'expo-notifications';
import { isAndroid } from '../os';
import * as permissions from '../permissions';
import type * as Phone from './index';

jest.mock('@react-native-firebase/messaging', () => {
  const names = `getMessaging requestPermission onTokenRefresh onNotificationOpenedApp getInitialNotification`;
  return Object.fromEntries(names.split(' ').map((name) => [name, jest.fn()]));
});
jest.mock('expo-notifications', () => ({ addPushTokenListener: jest.fn() }));
jest.mock('../permissions', () => ({ requestPermission: jest.fn() }));

const { getInitialPush, onPushOpened, onPushTokenRefresh, requestPushPermission } =
  jest.requireActual<typeof Phone>('./index');

it.each([
  ['granted', 1],
  ['denied', 0],
  ['blocked', 0],
] as const)('passes on what the person answered: %s', async (answer, expected) => {
  jest.mocked(permissions.requestPermission).mockResolvedValue(answer);
  // As the library does: on Android it says yes to everyone.
  jest.mocked(Firebase.requestPermission).mockResolvedValue(isAndroid ? 1 : expected);
  // For "denied" on Android the library's 1 would be wrong; 0 comes out only if the permission
  // module was asked instead.
  expect(await requestPushPermission()).toBe(expected);
});

it('opens the notification that started the app once, though iOS reports its touch twice', async () => {
  const message = { messageId: 'm1', data: { link: 'https://site.test/' } } as unknown as Firebase.RemoteMessage;
  const heard = jest.fn();
  onPushOpened(heard);
  // The listener is the second argument, after the messaging instance.
  const tell = jest.mocked(Firebase.onNotificationOpenedApp).mock.calls[0]![1] as (message: object) => void;
  tell(message);
  jest.mocked(Firebase.getInitialNotification).mockResolvedValue(message);
  // The touch told above has put "m1" among the opened ones, so the same message gives null here,
  // while "m2" below is new and is heard.
  expect([heard.mock.calls.length, await getInitialPush()]).toEqual([1, null]);
  tell({ ...message, messageId: 'm2' });
  expect(heard).toHaveBeenCalledTimes(2);
});

it('hears of a new token from the service that the phone tells', () => {
  const heard = jest.fn();
  jest.mocked(addPushTokenListener).mockReturnValue({ remove: jest.fn() });
  onPushTokenRefresh(heard);
  // Android's token comes wrapped in an object, the messaging library's as bare text.
  if (isAndroid) jest.mocked(addPushTokenListener).mock.calls[0]![0]({ type: 'android', data: 'new' });
  else (jest.mocked(Firebase.onTokenRefresh).mock.calls[0]![1] as (token: string) => void)('new');
  expect(heard.mock.calls).toEqual([['new']]);
});
