/*
 * Carries out the photo requests against the site and turns the answers into success and failure
 * actions. Creating and moving share one effect, and so do updates of photos and videos, with the
 * choice of call made from the action or the cached record. Updates show in the cache at once, so
 * their failure has to carry the earlier record. A deletion may succeed in part and then ends in
 * two actions.
 */
import { map } from 'rxjs';
import { isRefusal } from '@/api/replies';
import { isSameId } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, ofType, untilLogout, untilRepeated, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { hostedActions } from '../hosted/actions';
import { getMediaById } from '../records/selectors';
import { mediaIn } from '../requests';
import { photoActions } from './actions';
import { deleteMedia, outcomeOfDeletion } from './deletion';

const { PHOTO_NEW_REQUESTED, PHOTO_SELECT_REQUESTED } = ActionTypes;

/**
 * Drops null and undefined but keeps 0, '' and empty lists: { album_id: 0, content: undefined }
 * becomes { album_id: 0 }.
 */
const givenFields = (fields: object) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined && value !== null));

const createNewPhotos = createRequestEpic({
  ofType: [PHOTO_NEW_REQUESTED, PHOTO_SELECT_REQUESTED],
  loadingActionBuilder: photoActions.newPhotosLoading,
  requestPromiseBuilder: ({ type, mediaType, params }, _state, api) => {
    // The same `uploadIds` field holds media ids for a move, so the type decides under which name
    // they are sent.
    const isMove = type === PHOTO_SELECT_REQUESTED;
    const body = givenFields({
      [isMove ? 'media_ids' : 'upload_ids']: params.uploadIds,
      activity_id: params.activityId,
      group_id: params.groupId,
      album_id: params.albumId,
      content: params.content,
      privacy: params.privacy,
    });
    // Has to come before the look at `mediaType`, since photos and videos are moved by the same
    // call.
    if (isMove) return api.moveMedia(body);
    return mediaType === 'photo' ? api.createPhotos(body) : api.createVideos(body);
  },
  successActionBuilder: ({ type, mediaType }, response) => {
    if (type === PHOTO_NEW_REQUESTED) {
      return photoActions.newPhotosSuccess({ ...response, data: mediaIn(response.data) });
    }
    // A site need not list what it has moved, and nothing reads it.
    if (isRefusal(response.data)) throw response.data;
    // The moved media no longer belong in the list that they were picked from, so that list is
    // reset along with the success.
    return [
      photoActions.newPhotosSuccess(response),
      mediaType === 'photo' ? hostedActions.resetHostedPhotos() : hostedActions.resetHostedVideos(),
    ];
  },
  errorActionBuilder: (error) => errorToAction(error, photoActions.newPhotosFail),
});

/** Callers may hold a snapshot or a view model in place of the record. */
const recordOf = (state: RootState, { photo }: ActionOf<'MEDIA_UPDATE_REQUEST'>) =>
  getMediaById(state)(String(photo.id)) ?? photo;

/**
 * A later update takes over only when it sets at least the same fields. { content: 'a' } gives way
 * to { content: 'b', privacy: 'public' }, but not to { privacy: 'public' }, which would lose the
 * text.
 */
const updatePhoto = createRequestEpic({
  ofType: ActionTypes.MEDIA_UPDATE_REQUEST,
  // One after the other, so that a failure puts back a record that the site really has.
  queue: ({ photo }) => `media ${photo.id}`,
  loadingActionBuilder: (action, state) => photoActions.mediaUpdateLoading(recordOf(state, action), action.updates),
  // The kind is read from the cached record, because a caller may pass no more than an id.
  requestPromiseBuilder: (action, state, api) => {
    const { id, type } = recordOf(state, action);
    return type === 'video' ? api.updateVideo(id, action.updates) : api.updateMedia(id, action.updates);
  },
  successActionBuilder: (_action, photo) => photoActions.mediaUpdateRequestSuccess(photo),
  // The record comes from `asked`, not from the current state, where the cached record already
  // shows the update that has just failed.
  errorActionBuilder: (error, _state, action, _io, asked) =>
    errorToAction(error, (message) =>
      photoActions.mediaUpdateFailure(message, recordOf(asked, action), action.updates),
    ),
  // A later text takes the place of one that is still being saved.
  afterModifications: (output$, action$, _, { photo, updates }) =>
    untilRepeated(
      output$,
      action$,
      ActionTypes.MEDIA_UPDATE_REQUEST,
      (later) => isSameId(later.photo.id, photo.id) && Object.keys(updates).every((key) => key in later.updates),
    ),
});

const deletePhotos = createRequestEpic({
  ofType: ActionTypes.PHOTOS_DELETE_REQUEST,
  loadingActionBuilder: photoActions.deletePhotosLoading,
  requestPromiseBuilder: ({ photoIds }, _state, api) => deleteMedia(api, photoIds),
  successActionBuilder: ({ photoIds, parentActivityId }, answer) => {
    // An answer without `previous` gives an empty list, and a record without a post gives
    // undefined in its place.
    const activityIds = answer?.previous?.map((photo) => photo?.activity_id) ?? [];
    const success = (goneIds: typeof photoIds) =>
      photoActions.deletePhotosSuccess(goneIds, activityIds, parentActivityId);
    // If photo 1 is deleted and 2 refused, this gives a success for [1] followed by a failure. If
    // both are refused, it gives the failure alone.
    return outcomeOfDeletion(photoIds, answer, success, photoActions.deletePhotosFailure);
  },
  errorActionBuilder: (error) => errorToAction(error, photoActions.deletePhotosFailure),
  afterModifications: untilLogout,
});

const fetchPhotoActivity = createRequestEpic({
  ofType: ActionTypes.PHOTO_ACTIVITY_FETCH_REQUESTED,
  // An `activityId` of 0 stands for no post, so neither a loading action nor a request follows.
  trigger: ({ activityId }) => activityId !== 0,
  loadingActionBuilder: ({ photoId }) => photoActions.photoActivityFetchLoading(photoId),
  requestPromiseBuilder: ({ activityId }, _state, api) =>
    api.fetchActivityFull(activityId, { display_comments: 'threaded' }),
  successActionBuilder: ({ activityId, photoId }, { data }) =>
    photoActions.photoActivityFetchSuccess(activityId, photoId, data),
  errorActionBuilder: (error, _state, { activityId, photoId }) =>
    errorToAction(error, (message) => photoActions.photoActivityFetchError(activityId, photoId, message)),
  afterModifications: untilLogout,
});

/**
 * Asks the site nothing: the photo from the request is handed on unchanged as the success.
 */
const selectSinglePhoto: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.SELECT_SINGLE_PHOTO),
    map(({ photo }) => photoActions.selectSinglePhotoSuccess(photo)),
  );

export const photoEffects = { createNewPhotos, updatePhoto, deletePhotos, fetchPhotoActivity, selectSinglePhoto };
