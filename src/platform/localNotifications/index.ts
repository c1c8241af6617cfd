import * as Notifications from 'expo-notifications';
import { isAndroid } from '../os';
import { phoneModule } from '../phoneModule';

export type NotificationChannel = {
  id: string;
  name: string;
  description?: string;
  sound?: boolean;
  vibration?: boolean;
  importance?: 'default' | 'high';
};

export type LocalNotification = {
  title?: string;
  message: string;
  /** Comes back when the notification is touched. */
  data?: Record<string, unknown>;
  /** Android. */
  channelId?: string;
  /** The number that the app's icon shows from then on. */
  badge?: number;
};

/** The library also hears of push messages, which have listeners of their own. */
const isFromApp = ({ request: { trigger } }: Notifications.Notification) =>
  !(trigger && 'type' in trigger && trigger.type === 'push');

// The system leaves it to the app what appears while it is in front: what the app shows itself, not push messages.
Notifications.setNotificationHandler({
  handleNotification: async (notification) => {
    const isShown = isFromApp(notification);
    return {
      shouldShowBanner: isShown,
      shouldShowList: isShown,
      // Android shows no banner without it. The notification's channel decides there what is heard.
      shouldPlaySound: isAndroid && isShown,
      shouldSetBadge: isShown,
    };
  },
});

/** Android puts notifications into channels that the person can silence one by one. */
export async function createChannel({
  id,
  sound,
  vibration,
  importance,
  ...texts
}: NotificationChannel): Promise<void> {
  const { HIGH, DEFAULT } = Notifications.AndroidImportance;
  await Notifications.setNotificationChannelAsync(id, {
    ...texts,
    importance: importance === 'high' ? HIGH : DEFAULT,
    sound: sound ? 'default' : null,
    enableVibrate: vibration,
  });
}

/** On iPhones the library ends the app over any other. */
const isCount = Number.isSafeInteger;

export async function showNotification({ title, message, data, channelId, badge }: LocalNotification): Promise<void> {
  await Notifications.scheduleNotificationAsync({
    content: { title, body: message, data, badge: isCount(badge) ? badge : undefined },
    trigger: channelId ? { channelId } : null,
  });
}

/** Touches on notifications that the app showed itself, also the one that started the app again. */
export function onNotificationPress(listener: (notification: LocalNotification) => void): () => void {
  const tell = ({ notification }: Notifications.NotificationResponse) => {
    if (!isFromApp(notification)) return;
    // The library keeps the last one, for those who weren't there to hear it.
    Notifications.clearLastNotificationResponse();
    const { title, body, data } = notification.request.content;
    listener({ title: title ?? undefined, message: body ?? '', data });
  };
  const unheard = Notifications.getLastNotificationResponse();
  if (unheard) tell(unheard);
  const subscription = Notifications.addNotificationResponseReceivedListener(tell);
  return () => subscription.remove();
}

export const cancelAllNotifications = async (): Promise<void> => {
  await Notifications.cancelAllScheduledNotificationsAsync();
  await Notifications.dismissAllNotificationsAsync();
};

/** The number on the app's icon; 0 takes it away. */
export async function setBadgeNumber(count: number): Promise<void> {
  // The library would remove all notifications of the app with it.
  if (isAndroid && count === 0) phoneModule?.removeBadge();
  else if (isCount(count)) await Notifications.setBadgeCountAsync(count);
}
