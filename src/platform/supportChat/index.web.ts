import { alert, prompt } from '../alert';
import type * as Phone from './index';
import { keep, recall } from '../standIns/kept';

export type * from './index';

const recallUser = () => recall<Partial<Phone.ChatUser>>('chat-user', {});

export const identifyChatUser: typeof Phone.identifyChatUser = async (user) => keep('chat-user', user);

export const updateChatUser: typeof Phone.updateChatUser = async (user) =>
  keep('chat-user', { ...recallUser(), ...user });

export const logOutOfChat: typeof Phone.logOutOfChat = async () => keep('chat-user', {});

export const openChat: typeof Phone.openChat = async () => {
  const { name, userId } = recallUser();
  const from = name ?? userId;
  prompt('Support', from && `You write as ${from}.`, [
    { text: 'Close', style: 'cancel' },
    { text: 'Send', onPress: () => alert('Your message was sent') },
  ]);
};

export const setChatPushToken: typeof Phone.setChatPushToken = async () => {};
