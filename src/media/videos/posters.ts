/*
 * Replaces or deletes the poster of a video. Both effects send their change and then load the
 * video again, so that the success action carries a record with the new picture. If that second
 * request fails, the action carries the record the store already has.
 */
import { toCancelable, type CancelableRequest, type SiteApiClient } from '@/api';
import type { MediaRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { getMediaById } from '../records/selectors';
import { inTurn } from '../requests';
import {
  videoThumbDeleteFailure,
  videoThumbDeleteLoading,
  videoThumbDeleteSuccess,
  videoThumbReplaceFailure,
  videoThumbReplaceLoading,
  videoThumbReplaceSuccess,
} from '../uploads/actions';

/**
 * The site answers with the posters only, so the video is loaded again for its new picture. The change is done even if
 * that fails.
 */
const thenVideo = <Reply>(change: CancelableRequest<Reply>, api: SiteApiClient, videoId: Id) =>
  inTurn(change, () => {
    // Only the reload has its error caught, and it then gives `undefined`. An error of the change
    // itself still leads to the failure action.
    const { promise, cancel } = api.getVideo(videoId);
    return toCancelable(
      cancel,
      promise.catch(() => undefined),
    );
  });

/**
 * The selector takes the id as a string, while a record has it as a number. For a video that isn't
 * in the store, '12' gives just { id: 12 }.
 */
const knownVideo = (state: RootState, videoId: Id): MediaRecord =>
  getMediaById(state)(String(videoId)) ?? { id: Number(videoId) };

export const changeVideoThumb = createRequestEpic({
  ofType: ActionTypes.VIDEO_THUMB_REPLACE_REQUESTED,
  loadingActionBuilder: videoThumbReplaceLoading,
  requestPromiseBuilder: ({ mediatype, path, mimeType, name, attachmentId, videoId }, _state, api) => {
    // A file counts only if the picture was picked as one and has a path. Otherwise `attachmentId`
    // alone tells which picture to use.
    const file = mediatype === 'file' && path ? { path, mimeType, name } : undefined;
    return thenVideo(api.updateVideoPoster({ videoId, file, attachmentId }), api, videoId);
  },
  successActionBuilder: ({ videoId, parentActivityId }, video, state) =>
    videoThumbReplaceSuccess(video ?? knownVideo(state, videoId), parentActivityId),
  errorActionBuilder: (error) => errorToAction(error, videoThumbReplaceFailure),
});

export const deleteVideoThumb = createRequestEpic({
  ofType: ActionTypes.VIDEO_THUMB_DELETE_REQUESTED,
  loadingActionBuilder: videoThumbDeleteLoading,
  // A request that names no attachment is sent with 0.
  requestPromiseBuilder: ({ attachmentId = 0, videoId }, _state, api) =>
    thenVideo(api.deleteVideoThumbnail({ videoId, attachmentId }), api, videoId),
  successActionBuilder: ({ videoId, parentActivityId }, video, state) =>
    videoThumbDeleteSuccess(video ?? knownVideo(state, videoId), parentActivityId),
  errorActionBuilder: (error) => errorToAction(error, videoThumbDeleteFailure),
});
