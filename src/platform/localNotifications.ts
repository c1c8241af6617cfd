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

/** Android puts notifications into channels that the person can silence one by one. */
export async function createChannel(_channel: NotificationChannel): Promise<void> {}

export async function showNotification(_notification: LocalNotification): Promise<void> {}

export function onNotificationPress(_listener: (notification: LocalNotification) => void): () => void {
  return () => {};
}

export async function cancelAllNotifications(): Promise<void> {}

/** The number on the app's icon; 0 takes it away. */
export async function setBadgeNumber(_count: number): Promise<void> {}
