/*
 * Makes the actions for creating, moving, updating, deleting and selecting photos and videos,
 * whoever owns them. A screen dispatches a request; the effects answer it with a loading action
 * and then a success or a failure, which the reducers read. Ids or records travel along in the
 * later actions, so that a reducer can tell which photo is meant without looking up the request.
 */
import type { SiteResponse } from '@/api';
import type { Activity, MediaRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { activitySchema, normalize } from '@/store/records/schemas';

export type MediaType = 'photo' | 'video';

export interface CreationParams {
  /** Upload ids for a new post, media ids for a move. */
  uploadIds: Id[];
  activityId?: Id;
  groupId?: Id;
  albumId?: Id;
  content?: string;
  privacy?: string;
  /** Never sent: the site knows who asks. */
  userId?: Id;
}

/**
 * A field that is left out is not changed, and the set of keys also decides whether a later update
 * may replace this one.
 */
export type MediaUpdates = { content?: string; privacy?: string; album_id?: number };

/**
 * The outer call fixes the action type and the kind of media, the inner one takes the values.
 * Photos and videos share a type, so the effect has to read `mediaType` to tell them apart.
 */
const creation =
  <Type extends string>(type: Type, mediaType: MediaType) =>
  (params: CreationParams) =>
    makeAction(type, { params, mediaType });

/** What is done with photos and videos, whoever owns them. */
export const photoActions = {
  newPhotosRequest: creation(ActionTypes.PHOTO_NEW_REQUESTED, 'photo'),
  newVideosRequest: creation(ActionTypes.PHOTO_NEW_REQUESTED, 'video'),
  movePhotosRequest: creation(ActionTypes.PHOTO_SELECT_REQUESTED, 'photo'),
  moveVideosRequest: creation(ActionTypes.PHOTO_SELECT_REQUESTED, 'video'),
  newPhotosLoading: () => makeAction(ActionTypes.PHOTO_NEW_LOADING),
  newPhotosSuccess: (response: SiteResponse) => makeAction(ActionTypes.PHOTO_NEW_SUCCESS, { response }),
  newPhotosFail: (error: string) => makeAction(ActionTypes.PHOTO_NEW_FAIL, { error }),
  photoCreationExit: () => makeAction(ActionTypes.PHOTO_CREATION_EXIT),

  mediaUpdateRequest: (photo: MediaRecord, updates: MediaUpdates) =>
    makeAction(ActionTypes.MEDIA_UPDATE_REQUEST, { photo, updates }),
  // Carries the updates as well as the record, so that the cache can show the change before the
  // site has answered.
  mediaUpdateLoading: (photo: MediaRecord, updates: MediaUpdates) =>
    makeAction(ActionTypes.MEDIA_UPDATE_LOADING, { photo, updates }),
  mediaUpdateRequestSuccess: (photo: MediaRecord) => makeAction(ActionTypes.MEDIA_UPDATE_SUCCESS, { photo }),
  /** `photo` is the record as it was before the update. */
  mediaUpdateFailure: (error: string, photo: MediaRecord, updates?: MediaUpdates) =>
    makeAction(ActionTypes.MEDIA_UPDATE_FAILURE, { error, photo, updates }),

  /** `parentActivityId` is the post that carries the photos, when they are deleted from there. */
  deletePhotos: (photoIds: Id[], parentActivityId?: Id) =>
    makeAction(ActionTypes.PHOTOS_DELETE_REQUEST, { photoIds, parentActivityId }),
  deletePhotosLoading: () => makeAction(ActionTypes.PHOTOS_DELETE_LOADING),
  // `activityIds` come from the records that the site sends back as deleted. They may be empty or
  // hold undefined, and they do not match `photoIds` by position.
  deletePhotosSuccess: (photoIds: Id[], activityIds: (Id | undefined)[], parentActivityId?: Id) =>
    makeAction(ActionTypes.PHOTOS_DELETE_SUCCESS, { photoIds, activityIds, parentActivityId }),
  deletePhotosFailure: (errorMessage: string) => makeAction(ActionTypes.PHOTOS_DELETE_FAILURE, { errorMessage }),

  // The effect sends nothing for an `activityId` of 0.
  photoActivityFetchRequest: (activityId: Id, photoId: Id) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_FETCH_REQUESTED, { activityId, photoId }),
  photoActivityFetchLoading: (photoId: Id) => makeAction(ActionTypes.PHOTO_ACTIVITY_FETCH_LOADING, { photoId }),
  photoActivityFetchSuccess: (activityId: Id, photoId: Id, activity: Activity) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_FETCH_SUCCESS, {
      activityId,
      photoId,
      response: normalize(activity, activitySchema),
    }),
  photoActivityFetchError: (activityId: Id, photoId: Id, error: string) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_FETCH_FAILURE, { activityId, photoId, error }),

  selectSinglePhoto: (photo: MediaRecord) => makeAction(ActionTypes.SELECT_SINGLE_PHOTO, { photo }),
  selectSinglePhotoSuccess: (photo: MediaRecord) => makeAction(ActionTypes.SELECT_SINGLE_PHOTO_SUCCESS, { photo }),
};

/**
 * Adds the fields of these actions to the store's own action type, so that effects and reducers
 * get them typed by action type.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof photoActions> {}
}
