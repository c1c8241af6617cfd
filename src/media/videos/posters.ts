import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { inTurn } from '../requests';
import {
  videoThumbDeleteFailure,
  videoThumbDeleteLoading,
  videoThumbDeleteSuccess,
  videoThumbReplaceFailure,
  videoThumbReplaceLoading,
  videoThumbReplaceSuccess,
} from '../uploads/actions';

// The site answers with the posters only, so the video is loaded again for its new picture.

export const changeVideoThumb = createRequestEpic({
  ofType: ActionTypes.VIDEO_THUMB_REPLACE_REQUESTED,
  loadingActionBuilder: videoThumbReplaceLoading,
  requestPromiseBuilder: ({ mediatype, path, mimeType, name, attachmentId, videoId }, _state, api) => {
    const file = mediatype === 'file' && path ? { path, mimeType, name } : undefined;
    return inTurn(api.updateVideoPoster({ videoId, file, attachmentId }), () => api.getVideo(videoId));
  },
  successActionBuilder: ({ parentActivityId }, video) => videoThumbReplaceSuccess(video, parentActivityId),
  errorActionBuilder: (error) => errorToAction(error, videoThumbReplaceFailure),
});

export const deleteVideoThumb = createRequestEpic({
  ofType: ActionTypes.VIDEO_THUMB_DELETE_REQUESTED,
  loadingActionBuilder: videoThumbDeleteLoading,
  requestPromiseBuilder: ({ attachmentId = 0, videoId }, _state, api) =>
    inTurn(api.deleteVideoThumbnail({ videoId, attachmentId }), () => api.getVideo(videoId)),
  successActionBuilder: ({ parentActivityId }, video) => videoThumbDeleteSuccess(video, parentActivityId),
  errorActionBuilder: (error) => errorToAction(error, videoThumbDeleteFailure),
});
