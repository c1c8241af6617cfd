/*
 * Defines the actions for documents and folders: lists, creation, updates, deletion, file counts,
 * folder fetches and privacy details. Most server work is split into a request, a success and a
 * failure, often with a loading step between, and each step repeats the id or record that tells
 * which item it concerns. The site-wide list comes from listFamily, while ownerList makes matching
 * sets for members and groups. Lists pass their records through the documents schema, and the
 * module declaration at the end adds the payload fields to the store's action type.
 */
import type { Query } from '@/api';
import type { DeletedDocument, DocumentDetails, DocumentRecord, FolderEntry } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { documentsSchema, normalized } from '@/store/records/schemas';

/**
 * Derived from the record, so a new kind of document needs no change here.
 */
type Kind = DocumentRecord['type'];
/** A record or its view model. */
export type DocumentRef = { id: Id; type: Kind };

/**
 * The field names are in snake case, unlike the camel case of the view model, so values from a
 * view model have to be mapped, as renamed() does for a rename.
 */
export interface NewDocument {
  title?: string;
  content?: string;
  document_ids?: Id[];
  parent?: Id;
  folder_id?: Id;
  group_id?: Id;
  user_id?: Id;
  privacy?: string;
}
/**
 * An update can't name attached document ids or an owner; those belong to creation alone.
 */
export type DocumentUpdates = Omit<NewDocument, 'document_ids' | 'user_id'>;

export const documentsList = listFamily('DOCUMENTS_FETCH', normalized(documentsSchema));

export const documentsActions = {
  changeFilter: (filter: string) => makeAction(Types.CHANGE_DOCUMENTS_FILTER, { filter }),
  documentsRequested: documentsList.requested,
  documentsLoading: documentsList.loading,
  documentsSuccess: documentsList.success,
  documentsFail: documentsList.fail,

  // The kind travels as dtype because `type` on a Redux action already holds the action's name.
  newDocumentRequest: (dtype: Kind, params: NewDocument) => makeAction(Types.DOCUMENT_NEW_REQUESTED, { dtype, params }),
  newDocumentLoading: () => makeAction(Types.DOCUMENT_NEW_LOADING),
  newDocumentSuccess: (response: unknown) => makeAction(Types.DOCUMENT_NEW_SUCCESS, { response }),
  newDocumentFail: (error: string) => makeAction(Types.DOCUMENT_NEW_FAIL, { error }),
  documentCreateExit: () => makeAction(Types.DOCUMENT_POST_EXIT),

  /** Only a move has a `movingPath` (the folders whose lists change) and an `originalParent` (the folder left). */
  documentUpdateRequest: (
    document: DocumentRef,
    updates: DocumentUpdates,
    movingPath?: string[],
    originalParent?: Id | null,
  ) => makeAction(Types.DOCUMENT_UPDATE_REQUEST, { document, updates, movingPath, originalParent }),
  documentUpdateLoading: (document: DocumentRef, updates: DocumentUpdates) =>
    makeAction(Types.DOCUMENT_UPDATE_LOADING, { document, updates }),
  documentUpdateRequestSuccess: (document: DocumentRecord, originalParent?: Id | null) =>
    makeAction(Types.DOCUMENT_UPDATE_SUCCESS, { document, originalParent }),
  // The failure names the document as well, so that a reducer can tell which pending update to
  // end.
  documentUpdateFailure: (error: string, document: DocumentRef) =>
    makeAction(Types.DOCUMENT_UPDATE_FAILURE, { error, document }),
  // Here the folder left is required, whereas the update actions leave it optional.
  documentResetList: (document: DocumentRecord, originalParent: Id) =>
    makeAction(Types.DOCUMENT_RESET_LIST, { document, originalParent }),

  deleteDocumentRequest: (id: Id, dtype: Kind) => makeAction(Types.DOCUMENT_DELETE_REQUESTED, { id, dtype }),
  deleteDocumentLoading: (id: Id) => makeAction(Types.DOCUMENT_DELETE_LOADING, { id }),
  // Required makes the caller fill in each optional field of the response before dispatching.
  deleteDocumentSuccess: (id: Id, response: Required<DeletedDocument>) =>
    makeAction(Types.DOCUMENT_DELETE_SUCCESS, { id, response }),
  deleteDocumentFail: (id: Id, error: string) => makeAction(Types.DOCUMENT_DELETE_FAIL, { id, error }),

  // The count is an amount and the action type gives the direction: adding three files sends 3
  // here, and removing them sends 3 to the decrement.
  incrementDocumentFileCount: (folderId: Id, count: number) =>
    makeAction(Types.DOCUMENT_INCREMENT_FILE_COUNT, { folderId, count }),
  decrementDocumentFileCount: (folderId: Id, count: number) =>
    makeAction(Types.DOCUMENT_DECREMENT_FILE_COUNT, { folderId, count }),

  // The id may be missing only in the request. The loading, success and fail steps demand one, so
  // whoever handles the request has to settle it first.
  getFolderRequest: (id?: Id, originalParent?: Id) => makeAction(Types.FOLDER_FETCH_REQUESTED, { id, originalParent }),
  getFolderLoading: (id: Id) => makeAction(Types.FOLDER_FETCH_LOADING, { id }),
  getFolderSuccess: (id: Id, document: DocumentRecord) => makeAction(Types.FOLDER_FETCH_SUCCESS, { id, document }),
  getFolderFail: (id: Id, error: string) => makeAction(Types.FOLDER_FETCH_FAIL, { id, error }),

  documentsDetailsRequest: () => makeAction(Types.DOCUMENTS_DETAILS_REQUEST),
  documentsDetailsSuccess: (response: DocumentDetails) => makeAction(Types.DOCUMENTS_DETAILS_SUCCESS, { response }),
  // The text is under errorMessage here and in foldersTreeFail, but under error in the other
  // failures.
  documentsDetailsFail: (errorMessage: string) => makeAction(Types.DOCUMENTS_DETAILS_FAIL, { errorMessage }),

  foldersTreeRequest: (params: Query) => makeAction(Types.FOLDERS_TREE_REQUEST, { params }),
  foldersTreeSuccess: (response: FolderEntry[]) => makeAction(Types.FOLDERS_TREE_SUCCESS, { response }),
  foldersTreeFail: (errorMessage: string) => makeAction(Types.FOLDERS_TREE_FAIL, { errorMessage }),
};

/** The lists of a member or a group: one for each folder, 0 being the top level. */
const ownerList = <Stem extends 'PROFILE_DOCUMENTS' | 'GROUP_DOCUMENTS'>(stem: Stem, owner: 'userId' | 'groupId') => {
  // The computed key puts the owner's id under the right name: with owner 'groupId', placeOf(7, 0)
  // gives { groupId: 7, folderId: 0 }. Both ids are optional in the return type because either may
  // be the one that is set.
  const placeOf = (ownerId: Id | undefined, folderId: Id): { userId?: Id; groupId?: Id; folderId: Id } => ({
    [owner]: ownerId,
    folderId,
  });
  return {
    // The const assertion keeps the name a literal type. For the stem PROFILE_DOCUMENTS it is
    // CHANGE_PROFILE_DOCUMENTS_FILTER, which has to agree with the store's action types.
    changeFilter: (filter: string) => makeAction(`CHANGE_${stem}_FILTER` as const, { filter }),
    changeSubFilter: (subfilter: string) => makeAction(`CHANGE_${stem}_SUBFILTER` as const, { subfilter }),
    requested: (
      filter: string,
      subfilters: object,
      refresh: boolean,
      searchTerm: string,
      ownerId: Id | undefined,
      folderId: Id,
    ) =>
      makeAction(`${stem}_FETCH_REQUESTED` as const, {
        filter,
        subfilters,
        refresh,
        searchTerm,
        ...placeOf(ownerId, folderId),
      }),
    loading: (filter: string, refresh: boolean | undefined, ownerId: Id | undefined, folderId: Id) =>
      makeAction(`${stem}_FETCH_LOADING` as const, { filter, refresh, ...placeOf(ownerId, folderId) }),
    // The normalized records are spread first, so the named fields after them win if a key is the
    // same. The folder's id comes back with the page to tell which of the owner's lists it belongs
    // to.
    success: (
      records: DocumentRecord[],
      filter: string,
      page: number,
      isLastPage: boolean,
      refresh: boolean | undefined,
      count: number,
      ownerId: Id | undefined,
      folderId: Id,
      searchTerm?: string,
    ) =>
      makeAction(`${stem}_FETCH_SUCCESS` as const, {
        ...normalized(documentsSchema)(records),
        filter,
        page,
        isLastPage,
        refresh,
        count,
        searchTerm,
        ...placeOf(ownerId, folderId),
      }),
    fail: (error: string, filter: string, ownerId: Id | undefined, folderId: Id) =>
      makeAction(`${stem}_FETCH_FAIL` as const, { error, filter, ...placeOf(ownerId, folderId) }),
  };
};

const profileDocumentsList = ownerList('PROFILE_DOCUMENTS', 'userId');
const groupDocumentsList = ownerList('GROUP_DOCUMENTS', 'groupId');

/**
 * The fail action is left out because the wrapper below takes its arguments in another order.
 */
export const {
  requested: profileDocumentsRequested,
  loading: profileDocumentsLoading,
  success: profileDocumentsSuccess,
} = profileDocumentsList;
/** `userId` says whose top level failed; a folder's id is enough by itself. */
export const profileDocumentsFail = (error: string, filter: string, folderId: Id, userId?: Id) =>
  profileDocumentsList.fail(error, filter, userId, folderId);

/**
 * The group's fail takes the owner's id before the folder's, while profileDocumentsFail takes the
 * folder's first. Both are ids, so the compiler won't catch a swap.
 */
export const {
  requested: groupDocumentsRequested,
  loading: groupDocumentsLoading,
  success: groupDocumentsSuccess,
  fail: groupDocumentsFail,
} = groupDocumentsList;

declare module '@/store/action' {
  // Declaration merging adds the fields of these three action sets to the shared interface. A set
  // left out of the union would not contribute its fields.
  interface ActionFields extends FieldsOf<
    typeof documentsActions | typeof profileDocumentsList | typeof groupDocumentsList
  > {}
}
