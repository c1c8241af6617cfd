/*
 * Makes the actions that set or delete a group's photo and its cover. Each job starts with a
 * requested action, which an effect answers with a loading action and then a success or a failure.
 * Uploads carry the picture's path through all of these, so that an outcome can be matched to its
 * upload.
 */
import type { AvatarUrls } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

export const pictureActions = {
  groupImageRequested: (path: string, mediaType: string, groupId: Id) =>
    makeAction(ActionTypes.GROUP_IMAGE_UPLOAD_REQUESTED, { path, mediaType, groupId }),
  // Loading and failure name the upload by its path alone; success adds groupId, to tell whose
  // picture has changed.
  groupImageLoading: (path: string) => makeAction(ActionTypes.GROUP_IMAGE_UPLOADING, { path }),
  groupImageSuccess: (path: string, media: AvatarUrls, groupId: Id) =>
    makeAction(ActionTypes.GROUP_IMAGE_UPLOAD_SUCCESS, { path, media, groupId }),
  groupImageFailure: (path: string, errorCode = 'default') =>
    makeAction(ActionTypes.GROUP_IMAGE_UPLOAD_FAILURE, { path, errorCode }),
  // Belongs to the upload, whose epic listens for it, and isn't the deletion of a picture on the
  // site.
  groupImageRemoved: (item: string, mediaType: string) =>
    makeAction(ActionTypes.GROUP_IMAGE_REMOVED, { item, mediaType }),

  groupCoverRequested: (path: string, mediaType: string, groupId: Id) =>
    makeAction(ActionTypes.GROUP_COVER_UPLOAD_REQUESTED, { path, mediaType, groupId }),
  groupCoverLoading: (path: string) => makeAction(ActionTypes.GROUP_COVER_UPLOADING, { path }),
  groupCoverSuccess: (path: string, media: { image?: string }, groupId: Id) =>
    makeAction(ActionTypes.GROUP_COVER_UPLOAD_SUCCESS, { path, media, groupId }),
  groupCoverFailure: (path: string, errorCode = 'default') =>
    makeAction(ActionTypes.GROUP_COVER_UPLOAD_FAILURE, { path, errorCode }),
  groupCoverRemoved: (item: string, mediaType: string) =>
    makeAction(ActionTypes.GROUP_COVER_REMOVED, { item, mediaType }),

  deleteGroupPhotoRequested: (groupId: Id) => makeAction(ActionTypes.DELETE_PHOTO_REQUESTED, { groupId }),
  deleteGroupPhotoLoading: () => makeAction(ActionTypes.DELETE_PHOTO_LOADING),
  // Brings the picture to show after the deletion, which deleteGroupCoverSuccess doesn't do for a
  // cover.
  deleteGroupPhotoSuccess: (groupId: Id, media: AvatarUrls) =>
    makeAction(ActionTypes.DELETE_PHOTO_SUCCESS, { groupId, media }),
  deleteGroupPhotoFailure: (errorCode = 'default') => makeAction(ActionTypes.DELETE_PHOTO_FAILURE, { errorCode }),

  deleteGroupCoverRequested: (groupId: Id) => makeAction(ActionTypes.DELETE_COVER_REQUESTED, { groupId }),
  deleteGroupCoverLoading: () => makeAction(ActionTypes.DELETE_COVER_LOADING),
  deleteGroupCoverSuccess: (groupId: Id) => makeAction(ActionTypes.DELETE_COVER_SUCCESS, { groupId }),
  deleteGroupCoverFailure: (errorCode = 'default') => makeAction(ActionTypes.DELETE_COVER_FAILURE, { errorCode }),
};

/**
 * Adds the fields of these actions to the shared action type, so that reducers and effects can
 * read them with their types.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof pictureActions> {}
}
