/*
 * Reads documents and folders from the store, and builds the keys under which they are cached and
 * listed. The cache holds the records, while the site's tabs and the owners' lists hold ids, and
 * the list selectors join the two through entitiesFromCache. Code that writes to the cache or the
 * lists has to form its keys in the same way, or these lookups find nothing.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';
import type { DocumentRecord } from '@/api/records';
import type { Translate } from '@/i18n';
import type { Id } from '@/lib/id';
import { entitiesFromCache } from '@/store/lists';
import type { RootState } from '@/store/state';
import type { DocumentRef } from './actions';

export const filters = ['all', 'personal', 'groups'] as const;
export const defaultFilter = filters[0];

const optionsOf = (t: Translate, ...orders: ('title' | 'date_modified' | 'group_id')[]) => ({
  orderBy: orders.map((value) => ({ value, label: t(`documents:${value}`) })),
});
export const subfilters = (t: Translate) => optionsOf(t, 'title', 'date_modified', 'group_id');
export const ownerSubfilters = (t: Translate) => optionsOf(t, 'title', 'date_modified');

/** Documents and folders count their ids apart. */
export const cacheKeyOf = ({ type, id }: DocumentRef) => `${type === 'folder' ? 'f' : 'd'}${id}`;

/**
 * A folder goes before a group, and a group before a user. Folder 12 gives the key "12", and the
 * top level of group 5 gives "0/5". A folderId of 0 or undefined means the top level.
 */
export interface Place {
  userId?: Id;
  groupId?: Id;
  folderId?: Id;
}

/** A folder's list goes by the folder's id. Every owner has a top level of their own. */
export const listKeyOf = ({ userId, groupId, folderId }: Place) =>
  Number(folderId) ? String(folderId) : `0/${groupId ?? userId}`;

export const getDocumentsCache = (state: RootState) => state.documentsCache.byId;
export const getDocumentById = (state: RootState) => (cacheId: string) => getDocumentsCache(state).get(cacheId);

/** An attached document as it is now, or null when it is gone. A copy that the site has sent since then holds. */
export function getAttachedDocument(state: RootState, attached: DocumentRecord) {
  // The fallback covers only a missing key, so a null stored for a document that is gone comes
  // through as null.
  const changed = state.documents.changed.get(cacheKeyOf(attached), attached);
  // The dates are compared as text, and a missing one counts as the oldest. On equal dates the
  // changed record is returned.
  return changed && (attached.date_modified ?? '') > (changed.date_modified ?? '') ? attached : changed;
}

export const getDetails = (state: RootState) => state.documents.details;
export const getPrivacyOptions = (state: RootState) => getDetails(state).privacy;
export const getChangingListState = (state: RootState) => state.documents.changingList;

/**
 * Keeps the order of the store's tabs and drops keys that filters does not list, since
 * getDocuments would answer those with the default list.
 */
export const getDocumentFilters = createSelector([(state: RootState) => getDetails(state).filters], (tabs) =>
  Object.keys(tabs).filter((key) => filters.some((filter) => filter === key)),
);

export const getDocuments = createSelector(
  [
    (state: RootState, filter: string) => state.documents[filters.find((one) => one === filter) ?? defaultFilter].ids,
    getDocumentsCache,
  ],
  entitiesFromCache,
);

export type OwnerSlice = 'profileDocuments' | 'groupDocuments';
/**
 * One shared empty list gives a key without ids the same input each time, so reselect can keep its
 * last result.
 */
const noIds = List<Id>();

export const getOwnerDocuments = createSelector(
  [
    (state: RootState, slice: OwnerSlice, listKey: string) => state[slice].all.ids.get(listKey, noIds),
    getDocumentsCache,
  ],
  entitiesFromCache,
);

/** Only an explicit false denies it. */
export const getCanCreateDocument = (state: RootState) => state.permissions.data?.can_create_document !== false;
