import type { NotificationResponse } from 'expo-notifications';
import type * as Phone from './index';

type Tell = (response: NotificationResponse) => void;

const mockLibrary = { last: null as NotificationResponse | null, listeners: new Set<Tell>() };
jest.mock('expo-notifications', () => ({
  setNotificationHandler: () => {},
  getLastNotificationResponse: () => mockLibrary.last,
  clearLastNotificationResponse: () => (mockLibrary.last = null),
  addNotificationResponseReceivedListener: (listener: Tell) => {
    mockLibrary.listeners.add(listener);
    return { remove: () => mockLibrary.listeners.delete(listener) };
  },
}));

// The phone's own file.
const { onNotificationPress } = jest.requireActual<typeof Phone>('./index.ts');

function touch(title: string, trigger: object | null = null) {
  const content = { title, body: 'Hello', data: {} };
  mockLibrary.last = { notification: { request: { content, trigger } } } as NotificationResponse;
  for (const tell of mockLibrary.listeners) tell(mockLibrary.last);
}

test('a touch on what the app showed is told once, also when it started the app', () => {
  const heard: unknown[] = [];
  const listen = () => onNotificationPress(({ title }) => heard.push(title));
  touch('before the start');
  listen()();
  const stop = listen();
  touch('while it runs');
  touch('of a push message', { type: 'push' });
  stop();
  listen()();
  expect(heard).toEqual(['before the start', 'while it runs']);
});
