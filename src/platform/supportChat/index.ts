import type Intercom from '@intercom/intercom-react-native';
import buildConfig from 'build-config';
import { isIos, select } from '../os';
import { getApnsToken } from '../push';

export type ChatUser = { userId: string; name?: string; email?: string };

type ChatKeys = { intercom_app_id: string | null; ios_key: string | null; android_key: string | null };

async function start(): Promise<typeof Intercom> {
  const { default: chat } = await import('@intercom/intercom-react-native');
  const { intercom_app_id, ios_key, android_key }: ChatKeys = buildConfig.intercom;
  await chat.initialize(select({ ios: ios_key, android: android_key }) ?? '', intercom_app_id ?? '');
  return chat;
}

/** Loaded at first use: most builds have no support chat. */
let started: Promise<typeof Intercom> | undefined;
const service = () => (started ??= start());

/** Makes the person known to the support team. */
export async function identifyChatUser({ userId }: ChatUser): Promise<void> {
  await (await service()).loginUserWithUserAttributes({ userId });
}

export async function updateChatUser(user: Partial<ChatUser>): Promise<void> {
  await (await service()).updateUser(user);
}

export async function logOutOfChat(): Promise<void> {
  await (await service()).logout();
}

/** Opens the composer for a new message to the support team. */
export async function openChat(): Promise<void> {
  await (await service()).presentMessageComposer();
}

/** Lets answers of the support team arrive as push messages. */
export async function setChatPushToken(token: string): Promise<void> {
  // The chat reaches iPhones through Apple's own service, which gives each a token of its own.
  const own = isIos ? await getApnsToken() : token;
  if (own) await (await service()).sendTokenToIntercom(own);
}
