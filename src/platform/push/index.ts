import type * as Firebase from '@react-native-firebase/messaging';
import { addPushTokenListener } from 'expo-notifications';
import { isAndroid } from '../os';
import { requestPermission } from '../permissions';

/** A message as the messaging service delivers it. */
export type PushMessage = {
  notification?: { title?: string; body?: string };
  data?: Record<string, string>;
};

/** The messaging service's answer to the permission request: 1 is yes, 2 yes for now, 0 no, -1 not decided. */
export type PushPermission = -1 | 0 | 1 | 2;

/** Loaded at first use: the service can't start in a build that has no key for it. */
const firebase = () => require('@react-native-firebase/messaging') as typeof Firebase;
const service = () => firebase().getMessaging();

const isText = (entry: [string, unknown]): entry is [string, string] => typeof entry[1] === 'string';

const toMessage = ({ notification, data }: Firebase.RemoteMessage): PushMessage => ({
  notification: notification && { title: notification.title, body: notification.body },
  data: data && Object.fromEntries(Object.entries(data).filter(isText)),
});

export async function requestPushPermission(): Promise<PushPermission> {
  // On Android the service says yes without asking, though the system shows nothing unasked from version 13 on.
  if (isAndroid) return (await requestPermission('notifications')) === 'granted' ? 1 : 0;
  return (await firebase().requestPermission(service())) as PushPermission;
}

export const registerForPush = (): Promise<void> => firebase().registerDeviceForRemoteMessages(service());

/** The address of this app on this phone; empty where there is none yet. */
export const getPushToken = (): Promise<string> => firebase().getToken(service());

/** The token of iOS's own push service; none on Android. */
export const getApnsToken = (): Promise<string | null> => firebase().getAPNSToken(service());

export const deletePushToken = (): Promise<void> => firebase().deleteToken(service());

export function onPushTokenRefresh(listener: (token: string) => void): () => void {
  if (!isAndroid) return firebase().onTokenRefresh(service(), listener);
  // Android tells one service of an app only, and the support chat's goes before the messaging library's.
  const subscription = addPushTokenListener(({ data }) => listener(data));
  return () => subscription.remove();
}

/** A message that came while the app is in front. */
export const onPushMessage = (listener: (message: PushMessage) => void): (() => void) =>
  firebase().onMessage(service(), (message) => listener(toMessage(message)));

/** Takes the place of the handler before it; called for messages that come while the app is not in front. */
export const setBackgroundPushHandler = (handler: (message: PushMessage) => Promise<void>): void =>
  firebase().setBackgroundMessageHandler(service(), (message) => handler(toMessage(message)));

const opened = new Set<string>();

/** iOS reports the touch that started the app in both of the ways below. */
function isFirstReport({ messageId }: Firebase.RemoteMessage) {
  if (!messageId) return true;
  const isFirst = !opened.has(messageId);
  opened.add(messageId);
  return isFirst;
}

/** A notification that was touched while the app was in the background. */
export const onPushOpened = (listener: (message: PushMessage) => void): (() => void) =>
  firebase().onNotificationOpenedApp(service(), (message) => {
    if (isFirstReport(message)) listener(toMessage(message));
  });

/** The notification whose touch started the app. */
export async function getInitialPush(): Promise<PushMessage | null> {
  const message = await firebase().getInitialNotification(service());
  return message && isFirstReport(message) ? toMessage(message) : null;
}

export const subscribeToTopic = (topic: string): Promise<void> => firebase().subscribeToTopic(service(), topic);
export const unsubscribeFromTopic = (topic: string): Promise<void> => firebase().unsubscribeFromTopic(service(), topic);
