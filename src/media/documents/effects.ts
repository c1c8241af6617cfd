/*
 * Turns document actions from the store into site requests, and the answers into further actions.
 * Three list epics load pages for the main list, a profile and a group; they share one query
 * builder and one merge with local changes. The single requests go through `requestEpic`, which
 * takes the request and its follow-up actions from a small description built for each action. Each
 * run reads the state once, before it sends, and builds its API client from the config in that
 * state.
 */
import { concat, defer, of, type Observable } from 'rxjs';
import { catchError, mergeMap, switchMap } from 'rxjs/operators';
import type { CancelableRequest, Query, SiteApiClient } from '@/api';
import type { DeletedDocument, DocumentDetails, DocumentRecord, FolderEntry } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import type { Action, ActionOf } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { asAnswerTo, asObservable, createListEpic, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { reportToSender } from '@/store/effects/follow';
import type { WithNews } from '@/store/lists';
import {
  documentsActions as actions,
  documentsList,
  groupDocumentsFail,
  groupDocumentsLoading,
  groupDocumentsSuccess,
  profileDocumentsFail,
  profileDocumentsLoading,
  profileDocumentsSuccess,
} from './actions';
import { cacheKeyOf, listKeyOf, type Place } from './selectors';

type ListAsked = Place & { subfilters?: { orderBy?: string }; searchTerm?: string };

/**
 * `Number(folderId) || undefined` turns '12' into 12, but folder 0, null and non-numeric ids into
 * undefined, so the top level names no folder. An empty search term is dropped the same way.
 * Ordering by 'date_modified' is descending; every other order, a missing one included, is
 * ascending.
 */
export const getDocumentsParamFactory = ({ subfilters, folderId, userId, groupId, searchTerm }: ListAsked): Query =>
  getExternalCodeSetup().documentsScreenApi.fetchParamsFilter({
    orderby: subfilters?.orderBy,
    order: subfilters?.orderBy === 'date_modified' ? 'desc' : 'asc',
    folder_id: Number(folderId) || undefined,
    user_id: userId,
    group_id: groupId,
    search: searchTerm || undefined,
  });

/**
 * The filtered parameters are spread last, so a key that `fetchParamsFilter` returns, such as
 * `per_page`, replaces the one set here.
 */
const pageQuery = (asked: ListAsked, page: number, scope?: string) => ({
  scope,
  per_page: 10,
  page,
  _embed: true,
  ...getDocumentsParamFactory(asked),
});

/** What the member has renamed, moved or deleted while the site answered stays so. */
const withNews: WithNews<DocumentRecord> = (answered, { documents: asked }, { documents: now }) =>
  answered.flatMap((document) => {
    // The change map is compared as it was when the page was asked for and as it is now. An
    // identical entry means nothing happened in between, so the site's record stands even if the
    // document was changed earlier.
    const key = cacheKeyOf(document);
    const changed = now.changed.get(key);
    if (changed === asked.changed.get(key)) return [document];
    // A deleted document has null here and is dropped. One that was moved is dropped too: if the
    // answer says folder 5 and the change says 8, it no longer belongs on this page. In an
    // unchanged folder the local fields are laid over the answer. A missing folder counts as 0, so
    // null and 0 are the same place.
    return changed && isSameId(changed.folder_id ?? 0, document.folder_id ?? 0) ? [{ ...document, ...changed }] : [];
  });

const loadDocumentsToList = createListEpic({
  ...documentsList.rules,
  slice: 'documents',
  withNews,
  // The 'all' filter is sent as no scope at all; other filters go out as they are.
  params: (action, page) => pageQuery(action, page, action.filter === 'all' ? undefined : action.filter),
  send: (api, query) => api.fetchDocumentsFull(query),
});

/**
 * The part that the profile and group lists have in common. `parentOf` gives the same key that the
 * reducers use for their nested lists, so both sides mean the same list.
 */
const ownerPages = (scope?: string) => ({
  withNews,
  parentOf: (action: Place) => listKeyOf(action),
  params: (action: ListAsked, page: number) => pageQuery(action, page, scope),
  send: (api: SiteApiClient, query: Query) => api.fetchDocumentsFull(query),
});

const loadProfileDocumentsToList = createListEpic({
  ...ownerPages('personal'),
  request: Types.PROFILE_DOCUMENTS_FETCH_REQUESTED,
  slice: 'profileDocuments',
  loading: ({ filter, refresh, userId, folderId }) => profileDocumentsLoading(filter, refresh, userId, folderId),
  success: ({ items, page, isLastPage, count }, { filter, refresh, userId, folderId, searchTerm }) =>
    profileDocumentsSuccess(items, filter, page, isLastPage, refresh, count, userId, folderId, searchTerm),
  // The folder goes before the user here, the reverse of the loading and success calls above and
  // of the group's failure below.
  failure: (error, { filter, userId, folderId }) => profileDocumentsFail(error, filter, folderId, userId),
});

const loadGroupDocumentsToList = createListEpic({
  ...ownerPages(),
  request: Types.GROUP_DOCUMENTS_FETCH_REQUESTED,
  slice: 'groupDocuments',
  loading: ({ filter, refresh, groupId, folderId }) => groupDocumentsLoading(filter, refresh, groupId, folderId),
  success: ({ items, page, isLastPage, count }, { filter, refresh, groupId, folderId, searchTerm }) =>
    groupDocumentsSuccess(items, filter, page, isLastPage, refresh, count, groupId, folderId, searchTerm),
  failure: (error, { filter, groupId, folderId }) => groupDocumentsFail(error, filter, groupId, folderId),
});

interface Steps<Result> {
  /**
   * Left out where the reducer already marks the slice as loading on the request action itself, as
   * for the details and the folder tree.
   */
  loading?: Action;
  send: (api: SiteApiClient) => CancelableRequest<Result>;
  /** The success, and what follows from it. */
  done: (result: Result) => Action[];
  /**
   * Gets the message for the member, and may close over values of the action, such as the id.
   */
  fail: (message: string) => Action;
}

/** A request whose answer leads to several actions. */
const requestEpic =
  <Type extends string, Result>(
    type: Type,
    overlap: 'sideBySide' | 'latestOnly',
    stepsOf: (action: ActionOf<Type>) => Steps<Result>,
  ): Epic =>
  (action$, { getState }, io) => {
    const run = (action: ActionOf<Type>): Observable<Action> => {
      // The description is built once for each action, so its callbacks share the values taken
      // from that action.
      const { loading, send, done, fail } = stepsOf(action);
      // Taken before anything is sent: it supplies the config for the client and is what
      // `asAnswerTo` gets to relate the answer to.
      const asked = getState();
      // `defer` holds the request back until `concat` reaches it, so the loading action goes out
      // first. It also turns an exception thrown while building the client or the request into a
      // stream error. `catchError` sits inside this inner stream and covers `done` as well, so a
      // failure ends only this run and the epic goes on listening.
      const answer$ = defer(() => asObservable(send(io.getApi(asked.config)))).pipe(
        mergeMap(done),
        asAnswerTo(asked),
        catchError((error: unknown) => of(errorToAction(error, fail))),
      );
      return reportToSender(untilLogout(concat(loading ? [loading] : [], answer$), action$));
    };
    // With 'latestOnly' a new action unsubscribes from the run before it, so an older answer
    // cannot overwrite a newer one. With 'sideBySide' runs overlap and may finish in any order.
    return action$.pipe(ofType(type), overlap === 'latestOnly' ? switchMap(run) : mergeMap(run));
  };

/**
 * A missing `from` means that the update was no move, so nothing follows. A move from folder 5 to
 * folder 8 gives −1 for 5 and +1 for 8.
 */
const afterMove = (moved: DocumentRecord, from: Id | null | undefined): Action[] => {
  if (from === undefined || from === null) return [];
  // The top level, 0 or '0', has no file count to lower; leaving it resets the list instead.
  if (!Number(from)) return [actions.documentResetList(moved, 0)];
  return [actions.decrementDocumentFileCount(from, 1), actions.incrementDocumentFileCount(moved.folder_id ?? 0, 1)];
};

// Updates and deletes are never cancelled: the site may have carried them out already.
const updateDocument = requestEpic(
  Types.DOCUMENT_UPDATE_REQUEST,
  'sideBySide',
  ({ document, updates, originalParent }) => ({
    loading: actions.documentUpdateLoading(document, updates),
    send: (api) => api.updateDocument(document.id, document.type, { ...updates }),
    done: (updated: DocumentRecord) => [
      actions.documentUpdateRequestSuccess(updated, originalParent),
      ...afterMove(updated, originalParent),
    ],
    fail: (error) => actions.documentUpdateFailure(error, document),
  }),
);

const deleteDocument = requestEpic(Types.DOCUMENT_DELETE_REQUESTED, 'sideBySide', ({ id, dtype }) => ({
  loading: actions.deleteDocumentLoading(id),
  send: (api) => api.deleteDocument(id, dtype),
  done: ({ deleted, previous }: DeletedDocument) => {
    // An answer can arrive without an error and still not confirm the deletion, which is then
    // reported as a failure.
    if (deleted !== true) return [actions.deleteDocumentFail(id, t('common:failDefaultMessage'))];
    // The id and type come from the request, because the reducers build the cache key from
    // `previous` and need both to find the record.
    const success = actions.deleteDocumentSuccess(id, {
      deleted,
      previous: { ...previous, id: Number(id), type: dtype },
    });
    // Only a document that lay in a folder lowers a count; at the top level `folder_id` is empty
    // or 0.
    return previous?.folder_id ? [success, actions.decrementDocumentFileCount(previous.folder_id, 1)] : [success];
  },
  fail: (error) => actions.deleteDocumentFail(id, error),
}));

const newDocument = requestEpic(Types.DOCUMENT_NEW_REQUESTED, 'sideBySide', ({ dtype, params }) => ({
  loading: actions.newDocumentLoading(),
  send: (api) => api.createDocument(dtype, { ...params }),
  done: (response: unknown) => {
    const { folder_id, document_ids } = params;
    const success = actions.newDocumentSuccess(response);
    // Three uploaded files posted into folder 7 raise its count by 3. A new folder carries no
    // `document_ids`, so no count changes.
    return folder_id && document_ids
      ? [success, actions.incrementDocumentFileCount(folder_id, document_ids.length)]
      : [success];
  },
  fail: actions.newDocumentFail,
}));

const fetchFolder = requestEpic(Types.FOLDER_FETCH_REQUESTED, 'latestOnly', (action) => {
  // `??` lets an explicit id of 0 through; the original parent is used only when the id is
  // missing, and 0 when both are.
  const id = action.id ?? action.originalParent ?? 0;
  return {
    loading: actions.getFolderLoading(id),
    send: (api) => api.getFolder(id),
    done: (folder: DocumentRecord) => [actions.getFolderSuccess(id, folder)],
    fail: (error) => actions.getFolderFail(id, error),
  };
});

const documentsDetails = requestEpic(Types.DOCUMENTS_DETAILS_REQUEST, 'latestOnly', () => ({
  send: (api) => api.documentsDetails(),
  done: (details: DocumentDetails) => [actions.documentsDetailsSuccess(details)],
  fail: actions.documentsDetailsFail,
}));

/**
 * Changing the parameters quickly leaves only the last tree request running, so the stored tree
 * fits the parameters stored with it.
 */
const foldersTree = requestEpic(Types.FOLDERS_TREE_REQUEST, 'latestOnly', ({ params }) => ({
  send: (api) => api.documentsTree(params),
  done: (folders: FolderEntry[]) => [actions.foldersTreeSuccess(folders)],
  fail: actions.foldersTreeFail,
}));

export const documentEpics = {
  loadDocumentsToList,
  loadProfileDocumentsToList,
  loadGroupDocumentsToList,
  updateDocument,
  deleteDocument,
  newDocument,
  fetchFolder,
  documentsDetails,
  foldersTree,
};
