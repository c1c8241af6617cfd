/*
 * Runs the phone's notification code against a small imitation of expo-notifications. The
 * imitation keeps its state in one object: the last response, the listeners, the handler and the
 * badges that were asked for. The tests play touches and messages into it and compare what the
 * app's listeners, the handler and the badge calls make of them.
 */
import type { NotificationHandler, NotificationRequestInput, NotificationResponse } from 'expo-notifications';
import { isAndroid } from '../os';
import type * as Phone from './index';

type Tell = (response: NotificationResponse) => void;

/**
 * Jest lifts `jest.mock` above the other code and lets its factory use outer variables only if
 * their names begin with `mock`. The object has to exist before `requireActual` below, because
 * loading the module already sets the handler.
 */
const mockLibrary = {
  last: null as NotificationResponse | null,
  listeners: new Set<Tell>(),
  handler: null as NotificationHandler | null,
  badges: [] as unknown[],
};
jest.mock('expo-notifications', () => ({
  setNotificationHandler: (handler: NotificationHandler) => (mockLibrary.handler = handler),
  scheduleNotificationAsync: async ({ content }: NotificationRequestInput) => mockLibrary.badges.push(content.badge),
  setBadgeCountAsync: async (count: number) => mockLibrary.badges.push(count),
  getLastNotificationResponse: () => mockLibrary.last,
  clearLastNotificationResponse: () => (mockLibrary.last = null),
  addNotificationResponseReceivedListener: (listener: Tell) => {
    mockLibrary.listeners.add(listener);
    return { remove: () => mockLibrary.listeners.delete(listener) };
  },
}));

// The phone's own file.
const { onNotificationPress, setBadgeNumber, showNotification } = jest.requireActual<typeof Phone>('./index.ts');

const responseTo = (title: string, trigger: object | null = null) =>
  ({ notification: { request: { content: { title, body: 'Hello', data: {} }, trigger } } }) as NotificationResponse;

/**
 * The response is kept before anybody is told, so a touch without listeners waits for the next one
 * to subscribe.
 */
function touch(...notification: Parameters<typeof responseTo>) {
  mockLibrary.last = responseTo(...notification);
  for (const tell of mockLibrary.listeners) tell(mockLibrary.last);
}

test('a touch on what the app showed is told once, also when it started the app', () => {
  const heard: unknown[] = [];
  const listen = () => onNotificationPress(({ title }) => heard.push(title));
  touch('before the start');
  // Subscribes and stops at once. The waiting touch is told within the subscribing call and
  // cleared there, so the next `listen()` doesn't hear it again.
  listen()();
  const stop = listen();
  touch('while it runs');
  touch('of a push message', { type: 'push' });
  stop();
  // The push message's touch was ignored without being cleared, so this new listener meets it once
  // more and must ignore it again.
  listen()();
  expect(heard).toEqual(['before the start', 'while it runs']);
});

test('while the app is open, what it shows itself gets a banner, and a push message none', async () => {
  const lookOf = (trigger: object | null) =>
    mockLibrary.handler!.handleNotification(responseTo('News', trigger).notification);
  expect(await lookOf(null)).toMatchObject({ shouldShowBanner: true, shouldPlaySound: isAndroid });
  expect(await lookOf({ type: 'push' })).toMatchObject({ shouldShowBanner: false, shouldPlaySound: false });
});

test('only a whole number becomes the badge of the app’s icon', async () => {
  for (const badge of [3, Number('three')]) {
    await showNotification({ message: 'Hello', badge });
    await setBadgeNumber(badge);
  }
  // 3 arrives twice, once with the notification and once by itself. NaN leaves the notification
  // without a badge, hence `undefined`, and never reaches `setBadgeCountAsync`.
  expect(mockLibrary.badges).toEqual([3, 3, undefined]);
});
