/*
 * Carries out the uploads and deletions that the picture actions ask for. Each epic comes from a
 * shared factory, which is told the action that starts it, the call to send and the actions that
 * report the outcome. Deleting a photo takes two calls, since its success must carry the picture
 * to show next.
 */
import type { AvatarUrls } from '@/api/records';
import { createPictureRemovalEpic, createPictureUploadEpic } from '@/members/photo/pictureEpics';
import { ActionTypes } from '@/store/actionTypes';
import { pictureActions as actions } from './actions';

export const pictureEpics = {
  uploadGroupImage: createPictureUploadEpic({
    request: ActionTypes.GROUP_IMAGE_UPLOAD_REQUESTED,
    removed: ActionTypes.GROUP_IMAGE_REMOVED,
    loading: actions.groupImageLoading,
    // The uploads hand over the token themselves, while the deletions call the api without one.
    send: (api, { groupId, path }, { auth }) => api.uploadGroupImage(auth.token, groupId, path),
    // The path comes from the request, not from the answer, so it is the same one that the loading
    // action named.
    success: ({ path, groupId }, media) => actions.groupImageSuccess(path, media, groupId),
    failure: actions.groupImageFailure,
  }),
  uploadGroupCover: createPictureUploadEpic({
    request: ActionTypes.GROUP_COVER_UPLOAD_REQUESTED,
    removed: ActionTypes.GROUP_COVER_REMOVED,
    loading: actions.groupCoverLoading,
    send: (api, { groupId, path }, { auth }) => api.uploadGroupCover(auth.token, groupId, path),
    success: ({ path, groupId }, media) => actions.groupCoverSuccess(path, media, groupId),
    failure: actions.groupCoverFailure,
  }),
  deleteGroupAvatar: createPictureRemovalEpic({
    request: ActionTypes.DELETE_PHOTO_REQUESTED,
    loading: actions.deleteGroupPhotoLoading,
    // Only the site knows which picture stands in. The old one is gone, also when the site can't be asked.
    send: (api, { groupId }) =>
      api
        .deleteGroupPhoto(groupId)
        .then<AvatarUrls>(() => api.getGroupPhoto(groupId).catch(() => ({ is_default: true })).promise),
    success: ({ groupId }, media) => actions.deleteGroupPhotoSuccess(groupId, media),
    failure: actions.deleteGroupPhotoFailure,
  }),
  deleteGroupCover: createPictureRemovalEpic({
    request: ActionTypes.DELETE_COVER_REQUESTED,
    loading: actions.deleteGroupCoverLoading,
    send: (api, { groupId }) => api.deleteGroupCover(groupId),
    // The answer is left out, as the action needs no more than the group whose cover is gone.
    success: ({ groupId }) => actions.deleteGroupCoverSuccess(groupId),
    failure: actions.deleteGroupCoverFailure,
  }),
};
