/*
 * Reads the live messaging state for the effects, the listeners and the views. Some selectors look
 * at the site's settings, the others at the slice of live messages, where threads, hashes and
 * chunk ids are string keys. Ids are therefore turned into strings here, and callers may pass
 * either form, except where a comment says otherwise.
 */
import type { Id } from '@/lib/id';
import { getPlatformSettings, Settings } from '@/store/config';
import type { RootState } from '@/store/state';
import type { LiveMessage } from '../types';

export const PusherFeature = Object.freeze({ liveMessaging: 'live-messaging', onlineStatus: 'online-status' });

/** One refused thread channel switches all of them off until the member logs out. */
export const getPusherFeatureStatus = (state: RootState, feature: (typeof PusherFeature)[keyof typeof PusherFeature]) =>
  Boolean(getPlatformSettings(state)[Settings.PUSHER_FEATURES]?.[feature]) &&
  !state.liveMessages.channelAuthenticationFailed;

export const isLiveMessagingOn = (state: RootState) => getPusherFeatureStatus(state, PusherFeature.liveMessaging);

// Realtime payloads name members and threads by hashes.

export const getCurrentUserIdHash = ({ pusherSettings }: RootState) => pusherSettings.alien_hash;
/**
 * Object.values takes a list as well as an object, and missing settings give an empty array.
 */
export const getCurrentUserGroupThreadIds = ({ pusherSettings }: RootState) =>
  Object.values<number>(pusherSettings.group_thread_ids ?? []);

/**
 * The map leads from a thread's hash to its id.
 */
const hashesOf = ({ liveMessages }: RootState) => liveMessages.currentUserThreadIdsHashMap;
export const getCurrentUsersThreadIds = (state: RootState) => [...hashesOf(state).values()];
export const getCurrentUsersThreadIdsHashes = (state: RootState) => [...hashesOf(state).keys()];
/**
 * An unknown hash gives -1, which is no thread's id. The channel effects drop ids that aren't
 * above 0, so such a hash subscribes nothing.
 */
export const getCurrentUsersThreadIdByHash = (state: RootState, hash: string) => hashesOf(state).get(hash) ?? -1;
/**
 * Searches the map backwards, entry by entry. The comparison is strict, so an id given as text
 * finds nothing among numeric ones.
 */
export const getCurrentUserThreadHashById = (state: RootState, threadId: Id | null) =>
  hashesOf(state).findKey((id) => id === threadId);

/**
 * One shared array for every thread where nobody types. A new one at each call would look like a
 * change to whoever compares by reference.
 */
const nobody: never[] = [];

export const getTypingListByThreadId = ({ liveMessages }: RootState, threadId: Id) =>
  liveMessages.typingStatusByThread.get(String(threadId)) ?? nobody;
export const getLiveMessagesByThreadId = ({ liveMessages }: RootState, threadId: Id) =>
  liveMessages.messagesByThread.get(String(threadId));
/** What the list of that thread shows of a message that the member sent from here, until the site's record is there. */
export const getOwnCopy = (state: RootState, threadId: Id, hash?: Id) => {
  // Another member's message under the same hash is not given out as the member's own.
  const copy = getLiveMessagesByThreadId(state, threadId)?.get(String(hash));
  return copy?.sender_is_you ? copy : undefined;
};
/**
 * A failure sets ajaxFailed without clearing sending, so both have to be looked at.
 */
export const isUnderWay = (copy?: LiveMessage) => Boolean(copy?.sending && !copy.ajaxFailed);
export const getLastSentLiveMessageHash = ({ liveMessages }: RootState) => liveMessages.lastSentLiveMessageHash;
export const getBeforeAjaxChunksById = ({ liveMessages }: RootState, id: Id) =>
  liveMessages.chunks.beforeAjax.get(String(id));
export const getAfterAjaxChunksById = ({ liveMessages }: RootState, id: Id) =>
  liveMessages.chunks.afterAjax.get(String(id));
