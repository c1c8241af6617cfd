export type ChatUser = { userId: string; name?: string; email?: string };

/** A build that switches the chat on needs the service's library, which isn't part of the app yet. */
async function failWithoutService(): Promise<never> {
  throw new Error('The support chat service is not part of this build');
}

/** Makes the person known to the support team. */
export const identifyChatUser = (_user: ChatUser): Promise<void> => failWithoutService();

export const updateChatUser = (_user: Partial<ChatUser>): Promise<void> => failWithoutService();

export const logOutOfChat = (): Promise<void> => failWithoutService();

/** Opens the composer for a new message to the support team. */
export const openChat = (): Promise<void> => failWithoutService();

/** Lets answers of the support team arrive as push messages. */
export const setChatPushToken = (_token: string): Promise<void> => failWithoutService();
