/*
 * Makes the actions for uploading media, videos and documents and for changing a video's poster.
 * An upload starts with a requested action, which the upload epics answer with loading and then
 * success or failure; a removed action can end it early. Nothing here gives an upload an id of its
 * own: later actions repeat the path or the picked document, and that is how they are matched to
 * it. The families share the creators among kinds that differ only in their action types.
 */
import type { DocumentUpload, MediaRecord, MediaUpload } from '@/api/records';
import type { LocalFile } from '@/api/types';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

// An upload goes by the path of its file on the phone, a document by its `uri`.

export interface Dimensions {
  width: number;
  height: number;
}

export interface UploadedMedia extends MediaUpload {
  /** Of a photo, as it was picked. */
  local_dimensions?: Dimensions;
}

/** With "file" or "uri" the item is the path of an upload that may still run; with any other kind, its record. */
export const isLocalKind = (itemType: string) => itemType === 'file' || itemType === 'uri';

/**
 * The four type parameters keep each action type a literal of its own, so that the payload can be
 * told from the type. Requests stay outside the family because photos and videos take different
 * arguments.
 */
const uploadFamily = <Loading extends string, Success extends string, Failure extends string, Removed extends string>(
  loading: Loading,
  success: Success,
  failure: Failure,
  removed: Removed,
) => ({
  // Path, MIME type and name are repeated in each later action, so a reducer needn't look up the
  // request.
  loading: (path: string, mimeType: string, name: string) => makeAction(loading, { path, mimeType, name }),
  success: (path: string, mimeType: string, name: string, media: UploadedMedia) =>
    makeAction(success, { path, mimeType, name, media }),
  /** `errorCode` holds the message. */
  failure: (path: string, mimeType: string, name: string, errorCode = 'default') =>
    makeAction(failure, { path, mimeType, name, errorCode }),
  // Removing "/a.jpg" with the kind "file" cancels the running upload of that path. With a kind
  // that isn't local, the upload epics cancel nothing, even if the item is the same string.
  removed: (item: string | Partial<MediaUpload>, itemType: string) => makeAction(removed, { item, itemType }),
});

/** This player is now the one that plays. */
export const updateMediaActive = (id: Id) => makeAction(ActionTypes.MEDIA_UPDATE_ACTIVE, { id });

/**
 * `_kind` is accepted but not sent; it holds its place among the positional arguments. `thread_id`
 * has two empty values: when undefined, an upload from the component "messages" goes to the open
 * thread, while null means no thread. `dimensions` come back as `local_dimensions` on success.
 */
export const mediaUploadRequested = (
  path: string,
  mimeType: string,
  name: string,
  _kind?: string,
  component?: string,
  group_id?: Id,
  dimensions?: Dimensions,
  thread_id?: Id | null,
) =>
  makeAction(ActionTypes.MEDIA_UPLOAD_REQUESTED, { path, mimeType, name, component, group_id, dimensions, thread_id });

/**
 * The order of the arguments matters: all four are strings, so the compiler accepts two that are
 * swapped, and the wrong action would then be sent.
 */
export const {
  loading: mediaUploadLoading,
  success: mediaUploadSuccess,
  failure: mediaUploadFailure,
  removed: mediaRemoved,
} = uploadFamily(
  ActionTypes.MEDIA_UPLOADING,
  ActionTypes.MEDIA_UPLOAD_SUCCESS,
  ActionTypes.MEDIA_UPLOAD_FAILURE,
  ActionTypes.MEDIA_REMOVED,
);

/** `preview` is a frame of the video as a data URL. */
export const videoUploadRequested = (
  path: string,
  mimeType: string,
  name: string,
  preview: string,
  _kind?: string,
  component?: string,
  group_id?: Id,
  thread_id?: Id | null,
) => makeAction(ActionTypes.VIDEO_UPLOAD_REQUESTED, { path, mimeType, name, preview, component, group_id, thread_id });

/** In percent, not rounded. */
export const videoUploadProgress = (progress: number, path: string) =>
  makeAction(ActionTypes.VIDEO_UPLOAD_PROGRESS, { progress, path });

/**
 * The same creators with types of their own. Removing a path as media therefore doesn't stop a
 * video upload of that path: each epic listens for its own removal type.
 */
export const {
  loading: videoUploadLoading,
  success: videoUploadSuccess,
  failure: videoUploadFailure,
  removed: videoRemoved,
} = uploadFamily(
  ActionTypes.VIDEO_UPLOADING,
  ActionTypes.VIDEO_UPLOAD_SUCCESS,
  ActionTypes.VIDEO_UPLOAD_FAILURE,
  ActionTypes.VIDEO_REMOVED,
);

/**
 * Carries the whole picked file, whose `uri` identifies the upload later on. An undefined
 * `thread_id` and a null one differ as they do for media.
 */
export const documentUploadRequested = (
  document: LocalFile,
  component?: string,
  group_id?: Id,
  thread_id?: Id | null,
) => makeAction(ActionTypes.FILE_UPLOAD_REQUESTED, { document, component, group_id, thread_id });
export const documentUploadLoading = (document: LocalFile) => makeAction(ActionTypes.FILE_UPLOADING, { document });
/**
 * `document` changes its meaning here: in the requested and loading actions it is the picked file,
 * but on success it is the site's record, and the picked file moves to `origDocument`. Matching by
 * `uri` has to use the latter.
 */
export const documentUploadSuccess = (origDocument: LocalFile, document: DocumentUpload) =>
  makeAction(ActionTypes.FILE_UPLOAD_SUCCESS, { origDocument, document });
/**
 * The upload epic passes the error's message as `errorCode`; "default" stands in only when the
 * argument is undefined.
 */
export const documentUploadFailure = (origDocument: LocalFile, errorCode = 'default') =>
  makeAction(ActionTypes.FILE_UPLOAD_FAILURE, { origDocument, errorCode });
/** Takes the picked document, whose upload it stops, or the site's record. */
export const documentRemoved = (document: { uri?: string; id?: Id }) =>
  makeAction(ActionTypes.FILE_REMOVED, { document });

/** With "file" the poster is a picture on the phone; with "id" one that the site has, by its `attachmentId`. */
export interface PosterRequest {
  videoId: Id;
  /**
   * This is a plain interface, not a union by `mediatype`, so the compiler doesn't notice a "file"
   * request without `path` or an "id" request without `attachmentId`. The caller has to see to it.
   */
  mediatype: 'file' | 'id';
  path?: string;
  mimeType?: string;
  name?: string;
  attachmentId?: Id;
  parentActivityId?: Id;
}

/**
 * Serves both replacing and deleting a poster. Unlike the upload families it includes the request,
 * as both take the same one.
 */
const posterFamily = <Requested extends string, Loading extends string, Success extends string, Failure extends string>(
  requested: Requested,
  loading: Loading,
  success: Success,
  failure: Failure,
) => ({
  requested: (request: PosterRequest) => makeAction(requested, request),
  loading: () => makeAction(loading),
  // `parentActivityId` has to be handed over again from the request, since the loading action
  // doesn't carry it.
  success: (photo: MediaRecord, parentActivityId?: Id) => makeAction(success, { photo, parentActivityId }),
  // Names no video, so the failure alone doesn't tell which request it belongs to.
  failure: (errorCode = 'default') => makeAction(failure, { errorCode }),
});

export const {
  requested: videoThumbReplaceRequested,
  loading: videoThumbReplaceLoading,
  success: videoThumbReplaceSuccess,
  failure: videoThumbReplaceFailure,
} = posterFamily(
  ActionTypes.VIDEO_THUMB_REPLACE_REQUESTED,
  ActionTypes.VIDEO_THUMB_REPLACE_LOADING,
  ActionTypes.VIDEO_THUMB_REPLACE_SUCCESS,
  ActionTypes.VIDEO_THUMB_REPLACE_FAILURE,
);

/**
 * Deleting takes a `PosterRequest` too, so a caller has to give a `mediatype` here as well.
 */
export const {
  requested: videoThumbDeleteRequested,
  loading: videoThumbDeleteLoading,
  success: videoThumbDeleteSuccess,
  failure: videoThumbDeleteFailure,
} = posterFamily(
  ActionTypes.VIDEO_THUMB_DELETE_REQUESTED,
  ActionTypes.VIDEO_THUMB_DELETE_LOADING,
  ActionTypes.VIDEO_THUMB_DELETE_SUCCESS,
  ActionTypes.VIDEO_THUMB_DELETE_FAILURE,
);

declare module '@/store/action' {
  // The fields are derived from the creators, so a payload changed above changes here by itself,
  // but a new creator has to be added to the union by hand.
  interface ActionFields extends FieldsOf<
    | typeof updateMediaActive
    | typeof mediaUploadRequested
    | typeof videoUploadRequested
    | typeof videoUploadProgress
    | typeof documentUploadRequested
    | typeof documentUploadLoading
    | typeof documentUploadSuccess
    | typeof documentUploadFailure
    | typeof documentRemoved
    | typeof mediaUploadLoading
    | typeof mediaUploadSuccess
    | typeof mediaUploadFailure
    | typeof mediaRemoved
    | typeof videoUploadLoading
    | typeof videoUploadSuccess
    | typeof videoUploadFailure
    | typeof videoRemoved
    | typeof videoThumbReplaceRequested
    | typeof videoThumbReplaceLoading
    | typeof videoThumbReplaceSuccess
    | typeof videoThumbReplaceFailure
    | typeof videoThumbDeleteRequested
    | typeof videoThumbDeleteLoading
    | typeof videoThumbDeleteSuccess
    | typeof videoThumbDeleteFailure
  > {
    /** The app's own players don't send it. */
    VIDEO_UPDATE_ACTIVE: { id: Id };
  }
}
