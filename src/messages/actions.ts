/*
 * Builds the store actions for conversations: loading the list, sending, opening a thread, its
 * recipients, and what is done to a thread. Most groups follow one course: a request, then
 * loading, then success or failure. The creators hardly do more than pack their arguments into the
 * fields of one action type. Lists of threads pass through `normalize` on the way, while a single
 * thread travels as it is in `response`. The block at the end makes the fields of these actions
 * known to the store's types.
 */
import type { List } from 'immutable';
import type { MessageThread } from '@/api/records';
import type { Id } from '@/lib/id';
import { siteNow } from '@/lib/siteClock';
import { makeAction } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { messagesSchema, normalize } from '@/store/records/schemas';
import type { SendParams, ThreadAction } from './types';

// The lists of threads

export const messagesRequested = (
  filter: string,
  _subFilters?: object,
  refresh?: boolean,
  searchTerm?: string,
  localSearchEnabled?: boolean,
) => makeAction(Types.MESSAGES_FETCH_REQUESTED, { filter, refresh, searchTerm, localSearchEnabled });
/**
 * `refresh` comes first here, while `messagesRequested` begins with the filter.
 */
export const messagesLoading = (refresh?: boolean, filter?: string, silent?: boolean) =>
  makeAction(Types.MESSAGES_FETCH_LOADING, { refresh, filter, silent });
/**
 * The arguments go by position, and neighbours of the same type can be swapped without a type
 * error: `isLastPage` with `refresh`, or `count` with `archiveCount`.
 */
export const messagesSuccess = (
  threads: MessageThread[],
  page: number,
  isLastPage: boolean,
  refresh: boolean,
  count: number,
  archiveCount: number,
  filter?: string,
  excluded?: boolean,
  searchTerm?: string,
  inFrontOf?: string,
) =>
  makeAction(Types.MESSAGES_FETCH_SUCCESS, {
    response: normalize(threads, messagesSchema),
    page,
    isLastPage,
    refresh,
    count,
    archiveCount,
    filter,
    excluded,
    searchTerm,
    inFrontOf,
  });
export const messagesFail = (error: string, filter?: string) =>
  makeAction(Types.MESSAGES_FETCH_FAIL, { error, filter });
/**
 * Has the same normalized `response` as a success, but no page, count or filter, so nothing in it
 * says which list the threads belong to.
 */
export const messagesAddToCache = (threads: MessageThread[]) =>
  makeAction(Types.MESSAGES_ADD_TO_CACHE, { response: normalize(threads, messagesSchema) });

/**
 * The ids travel as `data` here but as `ids` when the search closes. Both take an Immutable list,
 * whereas the local search takes a plain array.
 */
export const messagesSearchOpen = (ids: List<Id>) => makeAction(Types.MESSAGES_SEARCH_OPENED, { data: ids });
export const messagesSearchClose = (ids: List<Id>, filter: string) =>
  makeAction(Types.MESSAGES_SEARCH_CLOSED, { ids, filter });
export const messagesLocalSearch = (searchedIds: Id[], filter?: string) =>
  makeAction(Types.MESSAGES_LOCAL_SEARCH, { searchedIds, filter });

export const messagesCountChange = (count: number, apiUrl: string, siteId: Id) =>
  makeAction(Types.MESSAGES_COUNT_CHANGE, { count, siteId, apiUrl });
/** `count` is added. */
export const messagesCountUpdateForLiveMessage = (count: number, siteId: Id) =>
  makeAction(Types.MESSAGES_COUNT_UPDATE_FOR_LIVE_MESSAGE, { count, siteId });

// Sending

/** Names a message until the site has given it an id. */
export const generateHash = (date: Date) => Math.round(date.getTime());

/** A message that is sent again keeps its `hash` and is `loading`. */
export const newMessageRequest = (
  params: SendParams,
  hash = generateHash(new Date(siteNow())),
  loading = false,
  isNewMessage = false,
) => makeAction(Types.MESSAGE_NEW_REQUESTED, { params, hash, loading, isNewMessage });
/**
 * `hash` must be the one from the request, since the message may have no id yet by which it could
 * be found.
 */
export const newMessageLoading = (hash: number, isNewMessage: boolean) =>
  makeAction(Types.MESSAGE_NEW_LOADING, { hash, isNewMessage });
/**
 * `filter` and `refresh` are fixed, so a caller can't choose them. Both `thread` and `hash` may be
 * undefined, and whoever reads this action has to bear that.
 */
export const newMessageSuccess = (
  thread: MessageThread | undefined,
  isNewMessage: boolean,
  isLiveMessagingEnabled: boolean,
  hash?: number,
) =>
  makeAction(Types.MESSAGE_NEW_SUCCESS, {
    response: thread,
    filter: 'all',
    refresh: true,
    isNewMessage,
    isLiveMessagingEnabled,
    hash,
  });
/**
 * Carries all that `newMessageRequest` needs for another try: the same `params`, `hash` and
 * `isNewMessage`, to which only `loading` is added.
 */
export const newMessageFail = (
  error: string,
  threadId: number | undefined,
  hash: number,
  params: SendParams,
  isNewMessage: boolean,
) => makeAction(Types.MESSAGE_NEW_FAIL, { error, threadId, hash, params, isNewMessage });

// The open thread

/** Asks for a conversation by its own id, or for the one with a member. */
export const threadRequested = (id: Id, by: 'threadId' | 'recipientId' = 'threadId', refresh = true) =>
  makeAction(Types.THREAD_REQUESTED, { id, by, refresh });
/**
 * After a request by `recipientId` the requested id is a member's, so it must not be passed on as
 * `threadId`.
 */
export const threadLoading = (refresh: boolean, threadId?: Id) =>
  makeAction(Types.THREAD_LOADING, { refresh, threadId });
/**
 * Older messages are reached by time: `lastLoadedTimestamp` tells how far loading has come, and
 * `isLastTimestamp` that nothing is left. Recipients are paged by number instead.
 */
export const threadSuccess = (
  thread: MessageThread,
  isLastTimestamp: boolean,
  lastLoadedTimestamp: string,
  refresh: boolean,
  isLiveMessagingEnabled: boolean,
) =>
  makeAction(Types.THREAD_SUCCESS, {
    response: thread,
    isLastTimestamp,
    lastLoadedTimestamp,
    refresh,
    isLiveMessagingEnabled,
  });
export const threadFail = (error: string, threadId?: Id) => makeAction(Types.THREAD_FAIL, { error, threadId });

/** Makes a conversation the current one; without an id, none is. */
export const messagesSetThread = (id: Id | null, isUnread?: boolean, groupId?: Id) =>
  makeAction(Types.MESSAGE_SET_THREAD, { id, isUnread, groupId });
/** Makes a conversation the current one without marking it read, subscribing its channel or loading its group. */
export const messagesShowThread = (id: Id) => makeAction('MESSAGE_SHOW_THREAD', { id });
/** Adds what the list of threads says of the open one beyond the messages that are shown. */
export const messagesShowNewer = (thread: MessageThread) => makeAction('MESSAGE_SHOW_NEWER', { response: thread });

/**
 * The filter is limited to two values here, though the success action accepts any string.
 */
export const threadRecipientsRequest = (threadId: Id, refresh?: boolean, filter?: 'all' | 'can_report') =>
  makeAction(Types.THREAD_RECIPIENTS_REQUESTED, { refresh, threadId, filter });
/**
 * The order is turned round compared with the request: `refresh` first, then the thread.
 */
export const threadRecipientsLoading = (refresh?: boolean, threadId?: Id) =>
  makeAction(Types.THREAD_RECIPIENTS_LOADING, { refresh, threadId });
/**
 * The recipients come inside a whole thread, not as a list of members.
 */
export const threadRecipientsSuccess = (
  thread: MessageThread,
  isLastPage: boolean,
  lastLoadedPage: number,
  refresh?: boolean,
  filter?: string,
) => makeAction(Types.THREAD_RECIPIENTS_SUCCESS, { response: thread, isLastPage, lastLoadedPage, refresh, filter });
/**
 * Names no thread, so a failure can't be matched to one of several requests.
 */
export const threadRecipientsFailure = (error: string) => makeAction(Types.THREAD_RECIPIENTS_FAILURE, { error });

// What is done to a thread

export const actionThreadRequested = (id: Id, action?: ThreadAction, value?: number) =>
  makeAction(Types.ACTION_THREAD_REQUESTED, { id, action, value });
/**
 * `action` is required from here on, while the request may leave it out. Whoever handles the
 * request has to settle on one first.
 */
export const actionThreadLoading = (id: Id, action: ThreadAction) =>
  makeAction(Types.ACTION_THREAD_LOADING, { id, action });
/**
 * `value` is required too, and `response` is the thread as it is after the action.
 */
export const actionThreadSuccess = (thread: MessageThread, action: ThreadAction, value: number) =>
  makeAction(Types.ACTION_THREAD_SUCCESS, { response: thread, action, value });
export const actionThreadFail = (error: string) => makeAction(Types.ACTION_THREAD_FAIL, { error });

export const deleteThreadRequested = (id: Id) => makeAction(Types.DELETE_THREAD_REQUESTED, { id });
/**
 * Has no fields, so it tells that a deletion is running but not of which thread.
 */
export const deleteThreadLoading = () => makeAction(Types.DELETE_THREAD_LOADING);
/** `type` and `recipient` choose and fill the toast for somebody whose conversation closed before their eyes. */
export const deleteThreadSuccess = (thread: { id: Id }, data?: MessageThread & { type?: string; recipient?: string }) =>
  makeAction(Types.DELETE_THREAD_SUCCESS, { response: thread, data });
export const deleteThreadFail = (error: string) => makeAction(Types.DELETE_THREAD_FAIL, { error });

/**
 * Merges into the interface of the store's own module. `FieldsOf` needs no import, because names
 * in this block are looked up in that module. A new creator has to be added to the list, or its
 * fields stay unknown to the types there.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof messagesRequested
    | typeof messagesLoading
    | typeof messagesSuccess
    | typeof messagesFail
    | typeof messagesAddToCache
    | typeof messagesSearchOpen
    | typeof messagesSearchClose
    | typeof messagesLocalSearch
    | typeof messagesCountChange
    | typeof messagesCountUpdateForLiveMessage
    | typeof newMessageRequest
    | typeof newMessageLoading
    | typeof newMessageSuccess
    | typeof newMessageFail
    | typeof threadRequested
    | typeof threadLoading
    | typeof threadSuccess
    | typeof threadFail
    | typeof messagesSetThread
    | typeof messagesShowThread
    | typeof messagesShowNewer
    | typeof threadRecipientsRequest
    | typeof threadRecipientsLoading
    | typeof threadRecipientsSuccess
    | typeof threadRecipientsFailure
    | typeof actionThreadRequested
    | typeof actionThreadLoading
    | typeof actionThreadSuccess
    | typeof actionThreadFail
    | typeof deleteThreadRequested
    | typeof deleteThreadLoading
    | typeof deleteThreadSuccess
    | typeof deleteThreadFail
  > {}
}
