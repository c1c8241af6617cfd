/*
 * Sets up the two picture epics for the current member, one for replacing and one for removing.
 * Each serves both the photo and the cover: the `action` field of the request picks the API call,
 * and anything but 'cover' counts as the photo.
 */
import { ActionTypes } from '@/store/actionTypes';
import type { RootState } from '@/store/state';
import { getCurrentUserId } from '../users/selectors';
import { profilePictureActions as actions, type PictureChange } from './actions';
import { createPictureRemovalEpic, createPictureUploadEpic } from './pictureEpics';

const ownId = (state: RootState) => getCurrentUserId(state) ?? '';

const uploadProfileImage = createPictureUploadEpic({
  request: ActionTypes.PROFILE_IMAGE_UPLOAD_REQUESTED,
  removed: ActionTypes.PROFILE_IMAGE_REMOVED,
  loading: actions.profileImageLoading,
  send: (api, { path, action }, state) =>
    api[action === 'cover' ? 'uploadProfileCover' : 'uploadProfileImage'](state.auth.token, ownId(state), path),
  success: ({ path, action }, media, state) => actions.profileImageSuccess(path, media, ownId(state), action),
  failure: actions.profileImageFailure,
});

const deleteUserPhoto = createPictureRemovalEpic({
  request: ActionTypes.DELETE_PROFILE_PHOTO_REQUESTED,
  loading: actions.deleteProfilePhotoLoading,
  // A cover needs no second request: an empty `cover_url` is the answer. A photo is deleted first,
  // and only then is its replacement asked for, or the old one could come back.
  send: (api, { userId, action }) =>
    action === 'cover'
      ? api.deleteProfileCover(userId).then<PictureChange['media']>(() => ({ cover_url: '' }))
      : api
          .deleteProfilePhoto(userId)
          // The photo is gone, also when the picture in its place can't be asked for.
          .then<PictureChange['media']>(() => api.getProfilePhoto(userId).catch(() => ({})).promise),
  success: ({ userId, action }, media) => actions.deleteProfilePhotoSuccess(userId, media, action),
  failure: actions.deleteProfilePhotoFailure,
});

export const pictureEffects = { uploadProfileImage, deleteUserPhoto };
