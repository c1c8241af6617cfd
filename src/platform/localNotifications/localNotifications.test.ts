import * as Notifications from 'expo-notifications';
import type * as Phone from './index';

jest.mock('expo-notifications', () => ({
  setNotificationHandler: jest.fn(),
  addNotificationResponseReceivedListener: jest.fn(() => ({ remove: jest.fn() })),
}));

// The phones' own file: elsewhere in tests a stand-in takes its place.
const { onNotificationPress } = jest.requireActual<typeof Phone>('./index');

it("tells of touches on the app's own notifications, not on push messages", () => {
  const listener = jest.fn();
  onNotificationPress(listener);
  const touch = jest.mocked(Notifications.addNotificationResponseReceivedListener).mock.calls[0]![0];
  const touchOne = (body: string, trigger: object | null) =>
    touch({ notification: { request: { content: { body }, trigger } } } as Notifications.NotificationResponse);

  touchOne('push', { type: 'push' });
  touchOne('own', null);
  touchOne('own, in a channel', { type: 'channel', channelId: 'local' });
  expect(listener.mock.calls.map(([{ message }]) => message)).toEqual(['own', 'own, in a channel']);
});
