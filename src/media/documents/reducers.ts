/*
 * Keeps the records of documents and folders in one cache, and lists of their keys for the main,
 * profile and group screens. A deletion therefore has to reach the cache and each list that may
 * hold the key. Other slices follow requests in progress, the folder tree, the folders touched by
 * a move and the member's own changes, which the list epics compare with late answers.
 */
import { Map, type List } from 'immutable';
import type { Query } from '@/api';
import type { Activity, DocumentDetails, DocumentRecord, FolderEntry } from '@/api/records';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import {
  changeRecord,
  createNestedIdsReducer,
  createNestedListReducers,
  listsOf,
  removeId,
  removeUpdater,
  requestOf,
} from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
import { combine, on, slice } from '@/store/slice';
import { keptTree } from '../move/tree';
import { cacheKeyOf, filters, listKeyOf, type Place } from './selectors';

type Cache = Map<string, DocumentRecord>;
type Post = Pick<Activity, 'bp_documents'>;

/**
 * Anything but an array, a missing post included, counts as no documents.
 */
const documentsOf = (post: Post | undefined) => (Array.isArray(post?.bp_documents) ? post.bp_documents : []);

interface FeedPage extends Action {
  response?: { entities?: { activities?: Record<string, Post>; comments?: Record<string, Post> } };
}
const documentsOfFeed = ({ response }: FeedPage) => {
  const { activities = {}, comments = {} } = response?.entities ?? {};
  // Comments come after activities, and `Object.fromEntries` keeps the last entry of a key, so a
  // document found in both is stored as the comment has it.
  const found = [...Object.values(activities), ...Object.values(comments)].flatMap(documentsOf);
  return Object.fromEntries(found.map((document) => [cacheKeyOf(document), document]));
};

interface DeletedPost extends Action {
  response?: { deleted?: boolean; previous?: Post };
}
/**
 * Without a confirmed deletion the same cache object is returned, so nothing counts as changed.
 */
const withoutPostDocuments = (cache: Cache, { response }: DeletedPost) =>
  response?.deleted ? cache.deleteAll(documentsOf(response.previous).map(cacheKeyOf)) : cache;

/**
 * A count that is missing or not a number starts from 0, and the result never drops below 0: 2
 * with −5 added gives 0, and '3' with 1 added gives 4. The `f` prefix picks the folder, not the
 * document with the same number.
 */
const addToCount = (cache: Cache, folderId: Id, added: number) =>
  changeRecord(cache, `f${folderId}`, (folder) => ({
    ...folder,
    count: Math.max(0, (Number(folder.count) || 0) + added),
  }));

const documentFields = ['title', 'description', 'privacy', 'folder_id'] as const;

const documentsCache = createByIdCache<DocumentRecord>('documentsCache', documentFields, (answered) => ({
  ...answered(
    [Types.DOCUMENTS_FETCH_SUCCESS, Types.PROFILE_DOCUMENTS_FETCH_SUCCESS, Types.GROUP_DOCUMENTS_FETCH_SUCCESS],
    ({ response }) => response.entities.document,
  ),
  ...answered<string>(
    [Types.ACTIVITIES_FETCH_SUCCESS, Types.PROFILE_ACTIVITIES_FETCH_SUCCESS, Types.GROUP_ACTIVITIES_FETCH_SUCCESS],
    documentsOfFeed,
  ),
  ...on<Cache, string>([Types.ACTIVITY_DELETE_SUCCESS], withoutPostDocuments),
  // The site's answer replaces the whole record; fields that it leaves out are not carried over.
  [Types.DOCUMENT_UPDATE_SUCCESS]: (cache, { document }) => changeRecord(cache, cacheKeyOf(document), () => document),
  ...answered([Types.FOLDER_FETCH_SUCCESS], ({ document }) => ({ [`f${document.id}`]: document })),
  [Types.DOCUMENT_DELETE_SUCCESS]: (cache, { response }) => cache.delete(cacheKeyOf(response.previous)),
  [Types.DOCUMENT_INCREMENT_FILE_COUNT]: (cache, { folderId, count }) => addToCount(cache, folderId, count),
  // The count arrives as a positive number and is negated here, so both actions share the lower
  // limit of 0.
  [Types.DOCUMENT_DECREMENT_FILE_COUNT]: (cache, { folderId, count }) => addToCount(cache, folderId, -count),
  [Types.REPORT_CONTENT_SUCCESS]: (cache, { response }) => {
    const told = response?._embedded?.document?.[0];
    // The `item_id` of a reported post is the post's, so only the embedded record names its document.
    const id = response?.item_type === 'document' ? response.item_id : told?.id;
    // A report that hides the document everywhere, or an answer without its record, marks it as
    // reported and leaves `can_report` alone. Otherwise both flags are taken from the embedded
    // record.
    const marks =
      response?.hide_sitewide || !told ? { reported: true } : { can_report: told.can_report, reported: told.reported };
    return changeRecord(cache, `d${id}`, (document) => ({ ...document, ...marks }));
  },
}));

/**
 * True from the moment a new document is being sent until that succeeds or fails. The profile and
 * group lists also end it with their blur action.
 */
const changingList = (...alsoEndedBy: string[]) =>
  slice(false, {
    [Types.DOCUMENT_NEW_LOADING]: () => true,
    ...on([Types.DOCUMENT_NEW_SUCCESS, Types.DOCUMENT_NEW_FAIL, ...alsoEndedBy], () => false),
  });

interface Progress {
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false | null;
}
/**
 * Spread over or into a slice, these set all three progress fields together, so an old error never
 * outlives a new request.
 */
const asked: Progress = { loading: true, loaded: false, errorMessage: false };
const answered: Progress = { loading: false, loaded: true, errorMessage: false };
const failed = (errorMessage: string): Progress => ({ loading: false, loaded: false, errorMessage });

type Details = Progress & { filters: NonNullable<DocumentDetails['tabs']>; privacy: Record<string, string> };
const details = slice<Details>(
  { filters: { all: { title: 'All Members' } }, privacy: {}, loading: false, loaded: false, errorMessage: null },
  {
    // The previous filters and privacy options stay in place while new ones load, and after a
    // failure.
    [Types.DOCUMENTS_DETAILS_REQUEST]: (state) => ({ ...state, ...asked }),
    // An answer without tabs keeps the filters already known, whereas one without privacy options
    // empties them.
    [Types.DOCUMENTS_DETAILS_SUCCESS]: (state, { response }) => ({
      filters: response.tabs ?? state.filters,
      privacy: response.privacy ?? {},
      ...answered,
    }),
    [Types.DOCUMENTS_DETAILS_FAIL]: (state, { errorMessage }) => ({ ...state, ...failed(errorMessage) }),
  },
);

const folderTree = slice<(Progress & { tree?: FolderEntry[]; params?: Query }) | null>(null, {
  // The parameters are stored with the request, as the success action is read only for its tree
  // and takes them over from here.
  [Types.FOLDERS_TREE_REQUEST]: (last, { params }) => ({ tree: keptTree(last, params), params, ...asked }),
  [Types.FOLDERS_TREE_SUCCESS]: (last, { response }) => ({ tree: response, params: last?.params, ...answered }),
  // The state may still be null here; spreading null adds nothing, so the failure fields stand
  // alone.
  [Types.FOLDERS_TREE_FAIL]: (state, { errorMessage }) => ({ ...state, ...failed(errorMessage) }),
});

type Path = string[] | null;
/**
 * The path holds ids as strings, so the folder id is converted first: `['0', '12']` without 12 is
 * `['0']`. A path that lacks the folder is returned as the same array, which avoids a needless
 * change.
 */
const without = (path: Path, folderId: Id) =>
  path?.includes(String(folderId)) ? path.filter((id) => id !== String(folderId)) : path;

/** The folders whose lists are stale after a move. */
const movingPath = slice<Path>(null, {
  // Each update request replaces the path, and one that carries none, such as a plain edit, clears
  // it.
  [Types.DOCUMENT_UPDATE_REQUEST]: (_, action) => action.movingPath ?? null,
  // The main list stands for folder 0. Only a refresh takes it off the path, since loading a
  // further page does not renew what is already shown.
  [Types.DOCUMENTS_FETCH_SUCCESS]: (path, { refresh }) => (refresh ? without(path, 0) : path),
  ...on([Types.PROFILE_DOCUMENTS_FETCH_SUCCESS, Types.GROUP_DOCUMENTS_FETCH_SUCCESS], (path: Path, action) =>
    action.refresh && Number(action.folderId) ? without(path, action.folderId) : path,
  ),
});

/** What the member has changed, or deleted (null). Messages, topics and replies hold older copies of these. */
const changed = slice(Map<string, DocumentRecord | null>(), {
  // Each update stores a new object, so `withNews` can tell by identity whether something happened
  // since it asked.
  [Types.DOCUMENT_UPDATE_SUCCESS]: (all, { document }) => all.set(cacheKeyOf(document), document),
  // Null rather than removing the key, because a missing key means that the member never changed
  // this document.
  [Types.DOCUMENT_DELETE_SUCCESS]: (all, { response }) => all.set(cacheKeyOf(response.previous), null),
});

const resetOn = [Types.DOCUMENT_NEW_SUCCESS, Types.DOCUMENT_RESET_LIST, Types.DOCUMENT_POST_EXIT];

const documents = combine({
  changingList: changingList(),
  createPost: requestOf('DOCUMENT_NEW'),
  updatePost: requestOf('DOCUMENT_UPDATE'),
  deleteState: requestOf('DOCUMENT_DELETE'),
  changed,
  details,
  folderTree,
  movingPath,
  ...listsOf(filters, 'DOCUMENTS_FETCH', {
    resetOn,
    changeIds: () => ({
      // The key is made from `previous`, to which the delete epic has added the id and type.
      [Types.DOCUMENT_DELETE_SUCCESS]: (ids, { response }) => removeUpdater(cacheKeyOf(response.previous))(ids),
    }),
  }),
});

/**
 * Builds the same reducers for both owners, deriving the action types from the stem:
 * 'PROFILE_DOCUMENTS' with 'SUCCESS' gives `PROFILE_DOCUMENTS_FETCH_SUCCESS`. The actions have to
 * keep to this naming.
 */
const ownerDocuments = (stem: 'PROFILE_DOCUMENTS' | 'GROUP_DOCUMENTS') => {
  const step = (name: string) => [`${stem}_FETCH_${name}`];
  // One key for each list, made from the place in the action, so that folders do not share their
  // ids.
  const keyOf = (action: Action & Place) => listKeyOf(action);
  const blur = `${stem}_BLUR`;
  return combine({
    changingList: changingList(blur),
    all: combine({
      ids: createNestedIdsReducer('all', keyOf, step('SUCCESS'), {
        ...on([blur], (lists: Map<string, List<Id>>) => lists.clear()),
        // The action does not say which lists show the document, so it is taken out of all of
        // them.
        [Types.DOCUMENT_DELETE_SUCCESS]: (lists, { response }) =>
          lists.map(removeUpdater(cacheKeyOf(response.previous))),
        // A move out of folder 5 takes the key from the list of folder 5 only. An edit without an
        // original parent leaves the lists alone, as does a move from 0, for which the epic sends
        // `DOCUMENT_RESET_LIST`.
        [Types.DOCUMENT_UPDATE_SUCCESS]: (lists, { document, originalParent }) =>
          originalParent ? removeId(lists, originalParent, cacheKeyOf(document)) : lists,
      }),
      ...createNestedListReducers(
        'all',
        keyOf,
        step('REQUESTED'),
        step('LOADING'),
        step('SUCCESS'),
        step('FAIL'),
        resetOn,
      ),
    }),
  });
};

export const documentReducers = {
  documents,
  documentsCache,
  profileDocuments: ownerDocuments('PROFILE_DOCUMENTS'),
  groupDocuments: ownerDocuments('GROUP_DOCUMENTS'),
};
