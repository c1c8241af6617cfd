/*
 * Makes the actions by which a member's photo or cover is uploaded or deleted, each going from
 * requested through loading to success or failure. The upload's actions carry the `path` of the
 * file, and both successes carry the user's id and the media that the site returned.
 */
import type { AvatarUrls } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

export type PictureKind = 'photo' | 'cover';

/** Which picture changed, and what the site says of it now. Without an `action` it is the photo. */
export interface PictureChange {
  action?: string;
  media?: AvatarUrls & { image?: string; warning?: string; cover_url?: string };
}

export const profilePictureActions = {
  profileImageRequested: (path: string, mediaType: string, action?: PictureKind) =>
    makeAction(ActionTypes.PROFILE_IMAGE_UPLOAD_REQUESTED, { path, mediaType, action }),
  profileImageLoading: (path: string) => makeAction(ActionTypes.PROFILE_IMAGE_UPLOADING, { path }),
  profileImageSuccess: (path: string, media: PictureChange['media'], userId: Id, action?: PictureKind) =>
    makeAction(ActionTypes.PROFILE_IMAGE_UPLOAD_SUCCESS, { path, media, userId, action }),
  // The code falls back to 'default' when it is left out or undefined.
  profileImageFailure: (path: string, errorCode = 'default') =>
    makeAction(ActionTypes.PROFILE_IMAGE_UPLOAD_FAILURE, { path, errorCode }),
  profileImageRemoved: (item: string, mediaType: string) =>
    makeAction(ActionTypes.PROFILE_IMAGE_REMOVED, { item, mediaType }),

  // Unlike an upload, a deletion must name its kind; there is no falling back to the photo.
  deleteProfilePhotoRequested: (userId: Id, action: PictureKind) =>
    makeAction(ActionTypes.DELETE_PROFILE_PHOTO_REQUESTED, { userId, action }),
  deleteProfilePhotoLoading: () => makeAction(ActionTypes.DELETE_PROFILE_PHOTO_LOADING),
  deleteProfilePhotoSuccess: (userId: Id, media: PictureChange['media'], action: PictureKind) =>
    makeAction(ActionTypes.DELETE_PROFILE_PHOTO_SUCCESS, { userId, media, action }),
  deleteProfilePhotoFailure: (errorCode = 'default') =>
    makeAction(ActionTypes.DELETE_PROFILE_PHOTO_FAILURE, { errorCode }),
};

/**
 * Lets reducers and effects read these fields from any action without a cast.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof profilePictureActions> {}
}
