/*
 * Holds what uploads run, what they gave and what went wrong, in one slice each for media, videos
 * and documents. A start adds the path or file to the running ones and clears the last error, a
 * success moves it to the results, and a failure takes it out and keeps the message. Videos also
 * have a percentage by path and the state of a poster change. Closing a composer empties the
 * results but keeps what runs, while logging out returns to the empty state.
 */
import { Map, Set } from 'immutable';
import type { DocumentUpload, MediaUpload } from '@/api/records';
import type { LocalFile } from '@/api/types';
import type { Id } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';
import { isLocalKind, type UploadedMedia } from './actions';

/** All composers share these slices: each takes the results whose `path` it picked itself. */
export interface MediaUploads {
  /** The embedded player that played last. Players use the one of `media`. */
  activePlayer: Id | null;
  /** The paths of the uploads that run. */
  mediaLoading: Set<string>;
  /**
   * Immutable compares plain objects by reference, so a path that is uploaded twice has two
   * entries here.
   */
  mediaResult: Set<{ path: string; media: UploadedMedia }>;
  /** `errorCode` holds the message. */
  mediaErrorMessageCode: { path: string; errorCode: string } | null;
}

export interface VideoUploads extends MediaUploads {
  /** In percent, by path. */
  progress: Map<string, number>;
  /**
   * The three poster fields describe one change at a time, whichever video it is for.
   */
  updatingPoster: boolean;
  updatingPosterSuccess: boolean;
  updatingPosterError: string | null;
}

export interface DocumentUploads {
  documentLoading: Set<LocalFile>;
  /**
   * `path` is the `uri` of the picked file, which is how a composer finds the result of its own
   * file.
   */
  documentResult: Set<{ path: string; document: DocumentUpload }>;
  /** The message. */
  documentErrorMessageCode: string | null;
}

const noMedia: MediaUploads = {
  activePlayer: null,
  mediaLoading: Set(),
  mediaResult: Set(),
  mediaErrorMessageCode: null,
};
/**
 * Spread before the new values when a change starts or fails, so that nothing of the change before
 * it stays.
 */
const noPosterChange = { updatingPoster: false, updatingPosterSuccess: false, updatingPosterError: null };
const noVideos: VideoUploads = { ...noMedia, ...noPosterChange, progress: Map() };
const noDocuments: DocumentUploads = { documentLoading: Set(), documentResult: Set(), documentErrorMessageCode: null };

/**
 * Adding a path that already runs leaves the set as it is, so a path counts once however often it
 * starts.
 */
const started = ({ mediaLoading }: MediaUploads, path: string) => ({
  mediaLoading: mediaLoading.add(path),
  mediaErrorMessageCode: null,
});

/**
 * Adds the result without asking whether the path still runs, so the request of a removed upload
 * has to be stopped before it can report success.
 */
const finished = ({ mediaLoading, mediaResult }: MediaUploads, path: string, media: UploadedMedia) => ({
  mediaLoading: mediaLoading.delete(path),
  mediaResult: mediaResult.add({ path, media }),
  mediaErrorMessageCode: null,
});

const failed = <State extends MediaUploads>(
  state: State,
  { path, errorCode }: ActionOf<'MEDIA_UPLOAD_FAILURE' | 'VIDEO_UPLOAD_FAILURE'>,
): State => ({ ...state, mediaLoading: state.mediaLoading.delete(path), mediaErrorMessageCode: { path, errorCode } });

/** Not every site gives an upload an `id`. */
const idOf = ({ id, upload_id }: Partial<MediaUpload>) => id ?? upload_id;

/**
 * An object stands for a finished upload and is taken out of the results by its id. A string is
 * the path of one that may still run and is taken out of `mediaLoading`. With a string of a kind
 * that isn't local, the same state object comes back and nothing that reads the slice updates.
 */
function removed<State extends MediaUploads>(
  state: State,
  { item, itemType }: ActionOf<'MEDIA_REMOVED' | 'VIDEO_REMOVED'>,
): State {
  if (typeof item !== 'string') {
    // Both sides go through `idOf`, so a record with `id` 7 also matches one that has just
    // `upload_id` 7.
    return { ...state, mediaResult: state.mediaResult.filter(({ media }) => idOf(media) !== idOf(item)) };
  }
  return isLocalKind(itemType) ? { ...state, mediaLoading: state.mediaLoading.delete(item) } : state;
}

/**
 * A failed or removed video leaves its percentage behind, and the filter drops it here. With
 * `mediaLoading` {a} and `progress` {a: 40, b: 100}, {a: 40} remains.
 */
const runningVideos = ({ mediaLoading, progress }: VideoUploads) => ({
  mediaLoading,
  progress: progress.filter((_, path) => mediaLoading.has(path)),
});

// When a composer has closed or sent, the results are forgotten: each composer has taken its own. What still uploads
// stays, since it belongs to another one that is open below.
const resetsAll = [Types.NEW_TOPIC_EXIT, Types.NEW_REPLY_EXIT, Types.MESSAGE_NEW_LOADING] as const;
const resetsMedia = [...resetsAll, Types.ACTIVITY_POST_EXIT, Types.PHOTO_CREATION_EXIT] as const;

export const media = slice(noMedia, {
  [Types.MEDIA_UPDATE_ACTIVE]: (state, { id }) => ({ ...state, activePlayer: id }),
  [Types.MEDIA_UPLOADING]: (state, { path }) => ({ ...state, ...started(state, path) }),
  // `record` is spread last, so a name that the site gives wins over the one of the picked file.
  [Types.MEDIA_UPLOAD_SUCCESS]: (state, { path, name, media: record }) => ({
    ...state,
    ...finished(state, path, { name, ...record }),
  }),
  [Types.MEDIA_UPLOAD_FAILURE]: failed,
  [Types.MEDIA_REMOVED]: removed,
  ...on(resetsMedia, ({ mediaLoading }) => ({ ...noMedia, mediaLoading })),
  [Types.LOGOUT]: () => noMedia,
});

export const videos = slice(noVideos, {
  [Types.VIDEO_UPDATE_ACTIVE]: (state, { id }) => ({ ...state, activePlayer: id }),
  [Types.VIDEO_UPLOADING]: (state, { path }) => ({
    ...state,
    ...started(state, path),
    progress: state.progress.set(path, 0),
  }),
  // A late event of a video that was removed or has ended must not bring its percentage back. It
  // returns the same state, so nothing redraws.
  [Types.VIDEO_UPLOAD_PROGRESS]: (state, { path, progress }) =>
    state.mediaLoading.has(path) ? { ...state, progress: state.progress.set(path, progress) } : state,
  [Types.VIDEO_UPLOAD_SUCCESS]: (state, { path, media: record }) => ({
    ...state,
    ...finished(state, path, record),
    progress: state.progress.delete(path),
  }),
  [Types.VIDEO_UPLOAD_FAILURE]: failed,
  [Types.VIDEO_REMOVED]: removed,

  ...on([Types.VIDEO_THUMB_REPLACE_LOADING, Types.VIDEO_THUMB_DELETE_LOADING], (state) => ({
    ...state,
    ...noPosterChange,
    updatingPoster: true,
  })),
  [Types.VIDEO_THUMB_REPLACE_SUCCESS]: (state) => ({ ...state, updatingPoster: false, updatingPosterSuccess: true }),
  // Unlike a replaced poster, a deleted one doesn't set `updatingPosterSuccess`.
  [Types.VIDEO_THUMB_DELETE_SUCCESS]: (state) => ({ ...state, updatingPoster: false, updatingPosterSuccess: false }),
  ...on([Types.VIDEO_THUMB_REPLACE_FAILURE, Types.VIDEO_THUMB_DELETE_FAILURE], (state, { errorCode }) => ({
    ...state,
    ...noPosterChange,
    updatingPosterError: errorCode,
  })),

  // A chat loads pages while its composer uploads.
  ...on(
    [...resetsMedia, Types.THREAD_SUCCESS, Types.NEW_REPLY_SUCCESS, Types.NEW_TOPIC_SUCCESS, Types.CLOSE_COMMENTS],
    (state) => ({ ...noVideos, ...runningVideos(state) }),
  ),
  // Unlike the resets above, this forgets the running uploads too.
  [Types.LOGOUT]: () => noVideos,
});

/**
 * Compares the `uri` and not the object, since the set would find a file only by reference.
 * Without a `uri`, as with a record of the site, files that have one all stay.
 */
const loadingWithout = ({ documentLoading }: DocumentUploads, { uri }: { uri?: string }) =>
  documentLoading.filter((document) => document.uri !== uri);

export const files = slice(noDocuments, {
  [Types.FILE_UPLOADING]: (state, { document }) => ({
    ...state,
    documentLoading: state.documentLoading.add(document),
    documentErrorMessageCode: null,
  }),
  // Writes all three fields, so there is nothing of the old state to spread.
  [Types.FILE_UPLOAD_SUCCESS]: (state, { origDocument, document }) => ({
    documentLoading: loadingWithout(state, origDocument),
    documentResult: state.documentResult.add({ path: origDocument.uri, document }),
    documentErrorMessageCode: null,
  }),
  [Types.FILE_UPLOAD_FAILURE]: (state, { origDocument, errorCode }) => ({
    ...state,
    documentLoading: loadingWithout(state, origDocument),
    documentErrorMessageCode: errorCode,
  }),
  // The site's records have no `uri`, and picked files no `id`.
  [Types.FILE_REMOVED]: (state, { document: gone }) => ({
    ...state,
    documentLoading: loadingWithout(state, gone),
    documentResult: state.documentResult.filter(({ path, document }) => path !== gone.uri && document.id !== gone.id),
  }),
  ...on([...resetsAll, Types.DOCUMENT_POST_EXIT], ({ documentLoading }) => ({ ...noDocuments, documentLoading })),
  [Types.LOGOUT]: () => noDocuments,
});
