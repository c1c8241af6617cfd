import { getAppState } from '../appState';
import { alert, prompt } from '../alert';
import { makeListeners } from '@/lib/listeners';
import { checkPermission, requestPermission } from '../permissions';
import type * as Phone from './index';
import type { PushMessage } from './index';
import { showBanner } from '../standIns/ask';
import { keep, recall } from '../standIns/kept';
import { onAlt } from '../standIns/shortcut';
import { trait } from '../standIns/traits';

export type * from './index';

const inFront = makeListeners<PushMessage>();
const opened = makeListeners<PushMessage>();
const refreshed = makeListeners<string>();
let inBackground: ((message: PushMessage) => Promise<void>) | undefined;

export const requestPushPermission: typeof Phone.requestPushPermission = async () =>
  (await requestPermission('notifications')) === 'granted' ? 1 : 0;

export const registerForPush: typeof Phone.registerForPush = async () => {
  if (trait('pushService') === 'none') throw new Error('The messaging service is not available.');
};

export const getPushToken: typeof Phone.getPushToken = async () => {
  const token = recall('push-token', '') || `fake-${Date.now()}`;
  keep('push-token', token);
  return token;
};

export const getApnsToken: typeof Phone.getApnsToken = async () => null;
export const deletePushToken: typeof Phone.deletePushToken = async () => keep('push-token', '');

export const onPushTokenRefresh: typeof Phone.onPushTokenRefresh = refreshed.add;
export const onPushMessage: typeof Phone.onPushMessage = inFront.add;
export const onPushOpened: typeof Phone.onPushOpened = opened.add;
export const setBackgroundPushHandler: typeof Phone.setBackgroundPushHandler = (handler) => {
  inBackground = handler;
};

export const getInitialPush: typeof Phone.getInitialPush = async () =>
  trait('push') ? (JSON.parse(trait('push')) as PushMessage) : null;

const topics = () => recall<string[]>('topics', []);

export const subscribeToTopic: typeof Phone.subscribeToTopic = async (topic) =>
  keep('topics', [...new Set([...topics(), topic])]);

export const unsubscribeFromTopic: typeof Phone.unsubscribeFromTopic = async (topic) =>
  keep(
    'topics',
    topics().filter((other) => other !== topic),
  );

/** A message of the service reaches the phone. Unless the app is in front, the system shows it. */
export async function playPush(message: PushMessage) {
  if (getAppState() === 'active') return inFront.tell(message);
  await inBackground?.(message);
  const { title, body } = message.notification ?? {};
  if (!body || (await checkPermission('notifications')) !== 'granted') return;
  showBanner({ title, message: body, press: () => opened.tell(message) });
}

export function playPushToken(token: string) {
  keep('push-token', token);
  refreshed.tell(token);
}

/** A plain text becomes the message's body. */
function readMessage(typed: string): PushMessage {
  return typed.startsWith('{') ? JSON.parse(typed) : { notification: { title: 'Message', body: typed } };
}

function sendTyped(typed = '') {
  try {
    void playPush(readMessage(typed));
  } catch (error) {
    alert('This is no message', String(error));
  }
}

onAlt('P', () =>
  prompt('Push message', 'A text, or a whole message as JSON', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Send in 5 s', onPress: (typed) => void setTimeout(sendTyped, 5000, typed) },
    { text: 'Send', onPress: sendTyped },
  ]),
);
