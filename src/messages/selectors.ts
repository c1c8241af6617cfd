/*
 * Reads message lists and threads out of the store. A list holds only ids, while the threads sit
 * in one cache by id, which `getMessages` uses to turn a list's ids into threads. The selectors by
 * id look in that same cache, whichever list a thread belongs to.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';
import type { MessageThread } from '@/api/records';
import type { Id } from '@/lib/id';
import { entitiesFromCache } from '@/store/lists';
import type { RootState } from '@/store/state';
import { newestIn } from './threads';

export const filters = ['all', 'archive'] as const;
export const defaultFilter = 'all';

const lists = [...filters, 'searchBackup'] as const;
/**
 * One shared list, so that an unknown key gives the same reference on every call and `getMessages`
 * isn't computed anew for it.
 */
const noIds = List<Id>();

export const getIds = ({ messages }: RootState, key: string) => {
  const list = lists.find((name) => name === key);
  return list ? messages[list].ids : noIds;
};
/** Its list then shows only what was found. */
export const isSearched = ({ messages }: RootState) => messages.searchTerm !== '';
export const getMessagesCache = ({ messagesCache }: RootState) => messagesCache.byId;
export const getMessages = createSelector([getIds, getMessagesCache], entitiesFromCache);
/**
 * The cache is keyed by strings, so 12 and '12' find the same thread. A null id is looked up as
 * 'null'.
 */
export const getMessageById = (state: RootState) => (id: Id | null | undefined) =>
  getMessagesCache(state).get(String(id));
export const checkIsMessageThere = (state: RootState) => (id: Id) => getMessagesCache(state).has(String(id));
/** Those that the phone doesn't hold: what it holds may be newer. */
export const unknownAmong = (state: RootState, threads: readonly MessageThread[]) =>
  threads.filter(({ id }) => !checkIsMessageThere(state)(id));

/** Of the newest message that the phone knows of. */
export const getNewestId = (state: RootState) => Math.max(0, ...getMessagesCache(state).map(newestIn).values());

export const getCurrentThreadRecipientsListState = ({ thread }: RootState) => thread.currentRecipients;
