/*
 * Keeps the part of the store that live messaging needs: who is typing in which thread, the live
 * copies of messages, the pieces of long ones and the member's threads by hash. A copy enters its
 * thread's ordered map under its hash when the live event comes, and leaves when the notice of
 * saving or a thread answer shows the site's own record. The copies that a member wrote and the
 * site doesn't have yet outlive a reload. Thread ids are turned into strings before they serve as
 * keys, because a Map tells 5 from "5".
 */
import { List, Map, OrderedMap } from 'immutable';
import type { ThreadMessage } from '@/api/records';
import type { Id } from '@/lib/id';
import { siteNow } from '@/lib/siteClock';
import { ActionTypes as Types } from '@/store/actionTypes';
import { stateWhenAsked } from '@/store/answers';
import { combine, on, slice, type Reducer } from '@/store/slice';
import { isOneToOne } from '../threads';
import type { LiveMessage, LiveMessageChunk } from '../types';
import { asHeard, findSaved } from './liveMessage';
import { getLiveMessagesByThreadId } from './selectors';

interface Typing {
  user_id?: Id;
  username?: string;
  /** When the signal came. */
  dateTimeMs?: number;
}

const typingStatusByThread = slice(
  Map<string, Typing[]>(),
  on(
    [Types.TYPING_STARTED_ON_THREAD, Types.TYPING_ENDED_ON_THREAD],
    (threads: Map<string, Typing[]>, { type, threadId, user, isCurrentUser }) => {
      // The member's own typing is never listed, so nobody sees themselves in the typing line.
      if (isCurrentUser) return threads;
      const before = threads.get(String(threadId)) ?? [];
      // The sender's earlier entry goes first, so a repeated start renews it and moves it to the
      // end instead of listing the person twice. Ids are compared as strings, since they may come
      // as numbers or as text.
      const others = before.filter(({ user_id }) => String(user_id) !== String(user.user_id));
      if (type === Types.TYPING_STARTED_ON_THREAD) return threads.set(String(threadId), [...others, user]);
      // An end from someone who wasn't listed gives back the same map, so nothing that compares by
      // reference sees a change.
      return others.length === before.length ? threads : threads.set(String(threadId), others);
    },
  ),
);

/**
 * The shared default for a thread without copies. When an updater gives this same object back,
 * Immutable adds no entry for the thread.
 */
const none = OrderedMap<string, LiveMessage>();
type Threads = Map<string, typeof none>;

/** Gives the message in its place, or nothing to remove it. */
const change = (
  threads: Threads,
  threadId: Id | undefined,
  hash: string,
  next: (message: LiveMessage) => LiveMessage | undefined,
) =>
  threads.update(String(threadId), none, (messages) => {
    // A hash that isn't there ends in a delete that does nothing, so callers may try threads that
    // don't hold the message. Setting an existing hash keeps its place in the order, and a next
    // that returns the message itself leaves the state as it was.
    const message = messages.get(hash);
    const changed = message && next(message);
    return changed ? messages.set(hash, changed) : messages.delete(hash);
  });
const remove = () => undefined;

/**
 * Only the member's own copies count: those on their way and those that failed. A copy from
 * someone else is never unsaved in this sense.
 */
export const isUnsaved = ({ sender_is_you, sending, ajaxFailed }: LiveMessage) =>
  sender_is_you && (sending || ajaxFailed);

/** What the site has, as one of its answers shows, is listed with that answer's messages. */
const withoutSaved = (copies: typeof none, saved: readonly ThreadMessage[] = []) => {
  // A copy of the array, because each record that is matched gets taken out. So one record
  // accounts for one copy only: with two copies that both match a single saved "ok", the first
  // goes and the second stays.
  const unmatched = [...saved];
  return copies.filter((copy) => {
    const found = findSaved(unmatched, copy);
    if (found) unmatched.splice(unmatched.indexOf(found), 1);
    return !found;
  });
};

/** A reloaded thread takes away what it holds now, but nothing that the member wrote and the site doesn't have. */
const stillUnsaved = (copies: typeof none, saved?: readonly ThreadMessage[]) =>
  withoutSaved(copies, saved).filter(isUnsaved);

/** Of two that say the same, the saved one is not the other. */
const tellApart = (copies: typeof none, saved: ThreadMessage) =>
  copies.map((copy) => (findSaved([saved], copy) ? { ...copy, after: saved.id } : copy));

/** The site may still be saving it. The hash tells when it was sent. */
const isRecent = ({ hash }: LiveMessage) => Math.abs(siteNow() - Number(hash)) < 30_000;

/**
 * Live copies by thread id and then by hash. Every handler goes through update or change, so a
 * thread without copies needs no check of its own.
 */
const messagesByThread: Reducer<Threads> = slice(Map(), {
  // An event that comes back under the hash of the member's own copy must not replace it, or the
  // copy would lose its sending and failed states.
  [Types.LIVE_MESSAGE_RECEIVED_BEFORE_AJAX]: (threads, { threadId, message }) =>
    threads.update(String(threadId), none, (messages) =>
      messages.get(message.hash)?.sender_is_you && !message.sender_is_you
        ? messages
        : messages.set(message.hash, { ...message, isLiveMessage: true }),
    ),
  // The saved message's own copy goes first. Of those that remain, one that matches the record as
  // well gets the record's id as its after, and so stays behind it as a message of its own.
  [Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX]: (threads, { threadId, afterAjaxResponse }) =>
    change(threads, threadId, afterAjaxResponse.hash, remove).update(String(threadId), none, (copies) =>
      tellApart(copies, afterAjaxResponse.message),
    ),
  [Types.LIVE_MESSAGE_AJAX_FAILED]: (threads, { threadId, hash, ajaxFail, params }) =>
    change(threads, threadId, hash, (message) => {
      // Somebody else's message that couldn't be saved just disappears, as only its sender can
      // send it again.
      if (!message.sender_is_you) return undefined;
      // Only a failure reported with sender_is_you marks the member's copy. The notice from the
      // channel passes false, so it can't mark that copy as failed. The params stay with the copy.
      return ajaxFail.sender_is_you ? { ...message, params, ajaxFailed: true, loading: false } : message;
    }),
  [Types.LIVE_MESSAGE_REMOVE_FAILED_AJAX_MESSAGE]: (threads, { threadId, hash }) =>
    change(threads, threadId, hash, remove),
  // A message that is sent again while its channel is lost is shown from the answer, as no notice will come.
  [Types.MESSAGE_NEW_LOADING]: (threads, { hash }) =>
    threads.reduce(
      (all, _, threadId) =>
        change(all, threadId, String(hash), (message) =>
          message.ajaxFailed ? { ...message, ajaxFailed: false, loading: true } : message,
        ),
      threads,
    ),
  // With live messaging on, the copy stays with its flags cleared until the notice of saving
  // removes it. Otherwise it goes at once. An answer without an id finds no thread and changes
  // nothing.
  [Types.MESSAGE_NEW_SUCCESS]: (threads, { response, hash, isLiveMessagingEnabled }) =>
    change(threads, response?.id, String(hash), (message) =>
      isLiveMessagingEnabled ? { ...message, sending: false, loading: false } : undefined,
    ),
  // Only a refresh prunes the copies. Any other load of the thread leaves them alone.
  [Types.THREAD_SUCCESS]: (threads, { response, refresh }) =>
    refresh
      ? threads.update(String(response.id), none, (messages) =>
          messages.isEmpty() ? messages : stillUnsaved(messages, response.messages),
        )
      : threads,
  MESSAGE_SHOW_NEWER: (threads, { response }) =>
    threads.update(String(response.id), none, (copies) => stillUnsaved(copies, response.messages)),
  [Types.ACTION_THREAD_SUCCESS]: (threads, action) => {
    const { response } = action;
    // The state as it was at the request tells which copies the answer could have known about. One
    // that was heard only afterwards may be missing from the answer for no other reason than time.
    const asked = stateWhenAsked(action);
    const heard = asked && getLiveMessagesByThreadId(asked, response.id);
    // Copies that match a record go. Of the rest, only one that is from another member, in a
    // thread of several, at least 30 seconds old and not known to be newer than the request is
    // marked as no longer heard. A hash 20,000 ms behind siteNow still counts as recent.
    return threads.update(String(response.id), none, (copies) =>
      // Among several, what the site didn't have when it was asked may be said in another one's name.
      withoutSaved(copies, response.messages).map((copy) =>
        copy.sender_is_you || isOneToOne(response) || isRecent(copy) || (asked && !heard?.has(copy.hash))
          ? copy
          : asHeard(copy, false),
      ),
    );
  },
});

type Pieces = Map<string, List<LiveMessageChunk | undefined>>;

/**
 * Pieces may come in any order, as each is set at its own index. If index 2 comes first, the list
 * has size 3 with undefined at 0 and 1. A piece that comes twice overwrites itself.
 */
const keep = (pieces: Pieces, { chunk }: { chunk: LiveMessageChunk }) =>
  pieces.update(String(chunk.message_chunk_id), List(), (list) => list.set(chunk.message_chunk_index, chunk));
/**
 * A message that came whole carries no chunk id, and then there is nothing to delete.
 */
const clear = (pieces: Pieces, { clearMessageChunkId }: { clearMessageChunkId?: number }) =>
  pieces.delete(String(clearMessageChunkId));

export const liveMessages = combine({
  currentUserThreadIdsHashMap: slice(Map<string, number>(), {
    // Only an object keyed by hash can be merged, so an array is passed over. Merging keeps the
    // hashes that were told earlier, also when a later answer leaves them out.
    [Types.PUSHER_SETTINGS_SUCCESS]: (ids, { pusherSettings: { pusher_thread_ids: told } }) =>
      told && !Array.isArray(told) ? ids.merge(told) : ids,
  }),
  channelAuthenticationFailed: slice<boolean>(false, { [Types.PUSHER_THREAD_CHANNEL_SUBSCRIPTION_FAILED]: () => true }),
  typingStatusByThread,
  messagesByThread,
  lastSentLiveMessageHash: slice<string>('', {
    [Types.LIVE_MESSAGE_RECEIVED_BEFORE_AJAX]: (last, { message }) => (message.sender_is_you ? message.hash : last),
  }),
  chunks: combine({
    beforeAjax: slice<Pieces>(Map(), {
      [Types.PUSHER_LIVE_MESSAGE_BEFORE_AJAX_CHUNK]: keep,
      [Types.LIVE_MESSAGE_RECEIVED_BEFORE_AJAX]: clear,
    }),
    afterAjax: slice<Pieces>(Map(), {
      [Types.PUSHER_LIVE_MESSAGE_AFTER_AJAX_CHUNK]: keep,
      [Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE]: clear,
    }),
  }),
});
