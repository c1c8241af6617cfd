export type ChatUser = { userId: string; name?: string; email?: string };

/** Makes the person known to the support team. */
export async function identifyChatUser(_user: ChatUser): Promise<void> {}

export async function updateChatUser(_user: Partial<ChatUser>): Promise<void> {}

export async function logOutOfChat(): Promise<void> {}

/** Opens the composer for a new message to the support team. */
export async function openChat(): Promise<void> {}

/** Lets answers of the support team arrive as push messages. */
export async function setChatPushToken(_token: string): Promise<void> {}
