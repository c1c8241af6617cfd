/** A message as the messaging service delivers it. */
export type PushMessage = {
  notification?: { title?: string; body?: string };
  data?: Record<string, string>;
};

/** The messaging service's answer to the permission request: 1 is yes, 2 yes for now, 0 no, -1 not decided. */
export type PushPermission = -1 | 0 | 1 | 2;

export async function requestPushPermission(): Promise<PushPermission> {
  throw new Error('Being written');
}

export async function registerForPush(): Promise<void> {
  throw new Error('Being written');
}

/** The address of this app on this phone; empty where there is none yet. */
export async function getPushToken(): Promise<string> {
  throw new Error('Being written');
}

/** The token of iOS's own push service; none on Android. */
export async function getApnsToken(): Promise<string | null> {
  throw new Error('Being written');
}

export async function deletePushToken(): Promise<void> {}

export function onPushTokenRefresh(_listener: (token: string) => void): () => void {
  return () => {};
}

/** A message that came while the app is in front. */
export function onPushMessage(_listener: (message: PushMessage) => void): () => void {
  return () => {};
}

/** Takes the place of the handler before it; called for messages that come while the app is not in front. */
export function setBackgroundPushHandler(_handler: (message: PushMessage) => Promise<void>): void {}

/** A notification that was touched while the app was in the background. */
export function onPushOpened(_listener: (message: PushMessage) => void): () => void {
  return () => {};
}

/** The notification whose touch started the app. */
export async function getInitialPush(): Promise<PushMessage | null> {
  return null;
}

export async function subscribeToTopic(_topic: string): Promise<void> {}
export async function unsubscribeFromTopic(_topic: string): Promise<void> {}
