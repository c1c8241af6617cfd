/*
 * Keeps the inbox and the archive as two lists of thread ids, and the threads themselves once, by
 * id, in a cache. One action therefore often changes both: an answered page gives its ids to a
 * list and its records to the cache, and an emptied or deleted thread has to leave both. A search
 * borrows the rows of a list, while the ids it showed before wait in a backup. The effects read
 * all of this to decide which page to ask for and what an answer may still change.
 */
import { List, Map } from 'immutable';
import type { MessageThread } from '@/api/records';
import { encodeEnt } from '@/lib/htmlCharacters';
import type { Id } from '@/lib/id';
import { ActionTypes as Types } from '@/store/actionTypes';
import {
  appendIds,
  changeRecord,
  createListReducers,
  createListTransform,
  keepEmbedded,
  updatedMessageBadgeNumbers,
  type BadgeNumbers,
} from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
import { combine, slice } from '@/store/slice';
import { defaultFilter, filters } from '../selectors';
import { hashOf, insertByHash, isEmptied } from '../threads';
import type { LiveMessageAfterAjax } from '../types';

/**
 * Gives back the same list where the id is not in it, so an action about a thread of the other
 * list does not count as a change here.
 */
const without = (ids: List<Id>, id: Id) => (ids.includes(id) ? ids.filter((other) => other !== id) : ids);
const toFront = (ids: List<Id>, id: Id) => (ids.first() === id ? ids : without(ids, id).unshift(id));

const listOf = (name: (typeof filters)[number]) =>
  combine({
    ids: slice(List<Id>(), {
      // News carries no filter, so its target is tested first: its page goes in front and the held
      // ids follow. The refresh of a search is appended instead of replacing, because the matches
      // found on the phone already stand there: [3] and an answer of [100, 101] make [3, 100,
      // 101].
      [Types.MESSAGES_FETCH_SUCCESS]: (ids, { filter, response, refresh, excluded, inFrontOf }) => {
        if (inFrontOf === name) return appendIds(List(response.result), ids);
        if (filter !== name) return ids;
        return refresh && !excluded ? List(response.result) : appendIds(ids, response.result);
      },
      [Types.MESSAGES_LOCAL_SEARCH]: (ids, { filter, searchedIds }) => (filter === name ? List(searchedIds) : ids),
      [Types.MESSAGES_SEARCH_CLOSED]: (ids, action) => (action.filter === name ? action.ids : ids),
      // The thread leaves both lists whichever way it was moved. One taken out of the archive
      // comes back to the inbox with the refresh that loadMessagesToList sends after this action.
      [Types.ACTION_THREAD_SUCCESS]: (ids, { response, action }) =>
        action === 'hide_thread' || isEmptied(response, action) ? without(ids, response.id) : ids,
      [Types.MESSAGE_NEW_SUCCESS]: (ids, { response, isNewMessage, isLiveMessagingEnabled }) =>
        name === 'all' && response && isNewMessage && !isLiveMessagingEnabled ? toFront(ids, response.id) : ids,
      [Types.DELETE_THREAD_SUCCESS]: (ids, { response }) => without(ids, response.id),
      [Types.REPORT_CONTENT_SUCCESS]: () => List(),
      // Ids are compared strictly, so a thread id that came as text must become a number, or '8'
      // would be put in beside 8.
      [Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX]: (ids, { threadId, filter }) =>
        filter === name || ids.includes(Number(threadId)) ? toFront(ids, Number(threadId)) : ids,
    }),
    ...createListReducers(
      name,
      [Types.MESSAGES_FETCH_REQUESTED],
      [Types.MESSAGES_FETCH_LOADING],
      [Types.MESSAGES_FETCH_SUCCESS],
      [Types.MESSAGES_FETCH_FAIL],
      [Types.MESSAGES_LOCAL_SEARCH],
    ),
  });

/**
 * A site without an entry counts from 0: an increment of 2 gives 2 there, and 5 where 3 was held.
 */
export const updatedMessageCount = (badges: BadgeNumbers, siteId: Id, increment: number) => ({
  ...badges,
  [siteId]: { value: (badges[siteId]?.value ?? 0) + increment },
});

export const messages = combine({
  all: listOf('all'),
  archive: listOf('archive'),
  /** Unread messages, by site. */
  badgeNumbers: slice<BadgeNumbers>(
    {},
    {
      [Types.MESSAGES_COUNT_CHANGE]: (badges, { siteId, count }) => ({ ...badges, [siteId]: { value: count } }),
      [Types.MESSAGES_COUNT_UPDATE_FOR_LIVE_MESSAGE]: (badges, { siteId, count }) =>
        updatedMessageCount(badges, siteId, count),
      [Types.ON_RECEIVE_NOTIFICATION]: (badges, { notification }) =>
        updatedMessageBadgeNumbers(badges, notification, 1),
    },
  ),
  archiveCount: slice<number>(0, {
    // The total that the site sends with an answer replaces the number, also when the answer was
    // for the inbox. The steps of one below only bridge the time until then, and stop at 0.
    [Types.MESSAGES_FETCH_SUCCESS]: (_, { archiveCount }) => archiveCount,
    [Types.DELETE_THREAD_SUCCESS]: (count, { data }) => (data?.is_hidden ? Math.max(0, count - 1) : count),
    [Types.ACTION_THREAD_SUCCESS]: (count, { action, value }) =>
      action === 'hide_thread' ? Math.max(0, count + (value ? 1 : -1)) : count,
  }),
  currentFilter: slice<string>(defaultFilter, { [Types.MESSAGES_FETCH_REQUESTED]: (_, { filter }) => filter }),
  /** What the list is searched for. */
  searchTerm: slice<string>('', {
    // A request without a term, such as the refresh after a live event, leaves the term of an open
    // search in place.
    [Types.MESSAGES_FETCH_REQUESTED]: (term, { searchTerm }) => searchTerm ?? term,
    [Types.MESSAGES_SEARCH_CLOSED]: () => '',
  }),
  /** What the list showed when the search was opened. */
  searchBackup: slice(
    { ids: List<Id>() },
    {
      [Types.MESSAGES_SEARCH_OPENED]: (_, { data }) => ({ ids: data }),
      [Types.MESSAGES_SEARCH_CLOSED]: () => ({ ids: List<Id>() }),
    },
  ),
});

export const persistorTransform = createListTransform(filters);

const CACHED_MESSAGES = 10;

const filled = <Item>(items?: Item[] | null) => (items?.length ? items : null);

function withSavedMessage(thread: MessageThread, { hash, message }: LiveMessageAfterAjax): MessageThread {
  const held = thread.messages ?? [];
  const all = insertByHash(held, { ...message, hash }, 'id');
  if (all === held) return thread;
  // One message was added, so at most one is cut off, the oldest: ten held and one new make
  // eleven, of which the last ten stay. A thread that held more than ten keeps its length.
  const next = { ...thread, messages: all.slice(all.length > CACHED_MESSAGES ? 1 : 0) };
  // A message may arrive after a later one. With hash 50 after 70 it still takes its place among
  // the messages, but date, unread count and live message stay those of 70.
  if (hash && Number(hash) <= hashOf(thread.liveMessage)) return next;
  const { date, unread_count, content, excerpt, gif, sender_id } = message;
  const liveMessage = {
    hash,
    sender_id,
    excerpt: content ? encodeEnt(excerpt) : '',
    media: filled(message.media),
    video: filled(message.video),
    document: filled(message.document),
    gif: Object.keys(gif ?? {}).length > 0 ? gif : null,
  };
  return { ...next, date, unread_count, liveMessage };
}

/**
 * The keys are text. An immutable Map tells 8 from '8', so each id goes through String before it
 * is looked up or stored.
 */
type Threads = Map<string, MessageThread>;

const store = (threads: Threads, thread: MessageThread) =>
  threads.set(String(thread.id), keepEmbedded(threads.get(String(thread.id)), thread));

/** `withNewsInAll` knows which of two copies holds the newer messages. */
export const messagesCache = createByIdCache<MessageThread>('messagesCache', [], (answered) => ({
  ...answered(
    [Types.MESSAGES_FETCH_SUCCESS, Types.MESSAGES_ADD_TO_CACHE],
    ({ response }) => response.entities.messages,
  ),
  // Uses the same isEmptied test as the lists, so that the id and the record of an emptied thread
  // go together.
  [Types.ACTION_THREAD_SUCCESS]: (threads, { response, action }) => {
    if (isEmptied(response, action)) return threads.delete(String(response.id));
    return store(threads, action === 'delete_messages' ? { ...response, deletedMyMessages: true } : response);
  },
  // With live messaging, the site's notice brings a reply into its thread.
  [Types.MESSAGE_NEW_SUCCESS]: (threads, { response, isNewMessage, isLiveMessagingEnabled }) =>
    response && (isNewMessage || !isLiveMessagingEnabled) ? store(threads, response) : threads,
  // Without refresh the answer is a further, older page of the conversation, which must not take
  // the place of the newest messages held here.
  [Types.THREAD_SUCCESS]: (threads, { response, refresh, isLiveMessagingEnabled }) => {
    if (!refresh) return threads;
    const cached = isLiveMessagingEnabled && threads.get(String(response.id));
    if (!cached) return store(threads, response);
    // The live channel tells sooner what is read. What else was said may have been deleted since.
    const { unread_count, deletedMyMessages } = cached;
    // The two cached values come after the response in the spread, since the last one wins.
    return store(threads, { ...response, unread_count, deletedMyMessages });
  },
  [Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX]: (threads, { threadId, afterAjaxResponse }) =>
    changeRecord(threads, threadId, (thread) => withSavedMessage(thread, afterAjaxResponse)),
  [Types.DELETE_THREAD_SUCCESS]: (threads, { response }) => threads.delete(String(response.id)),
  // The lists are emptied by the same action. An empty cache also tells withNewsInAll that there
  // was a reset, so it does not take the threads of a pending answer for deleted ones.
  [Types.REPORT_CONTENT_SUCCESS]: () => Map(),
}));
