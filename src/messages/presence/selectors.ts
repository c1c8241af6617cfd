/*
 * Reads presence from the state: whether one member is online, and whose status to ask for.
 */
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

/**
 * The map has string keys, hence the conversion. An unknown member counts as not online.
 */
export const getUserOnlineStatus = ({ userPresence }: RootState, userId: Id) =>
  userPresence.onlineUsers.get(String(userId))?.status === 'online';

export const getUserIdsForOnlineStatus = ({ userPresence }: RootState) => userPresence.userIdsForOnlineStatus.toArray();
