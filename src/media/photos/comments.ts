/*
 * Offers custom code the requests for a photo's comments: loading them, replying, adding, marking
 * as favourite and deleting. Each request has an effect that calls the site and reports back
 * through the success and failure actions made here. Loading, commenting and deleting share one
 * success action that carries a whole list of comments, so a listener can replace what it shows
 * without caring which request came first.
 */
import type { Activity } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, stoppedBy } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { profileMedia } from '../owners/actions';

// For custom code: no screen sends these requests, and no slice keeps their results.

export const photoCommentActions = {
  loadPhotoActivity: (activityId: Id, photoId: Id) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_LOAD_REQUESTED, { activityId, photoId }),
  // `id` is the activity that is answered and `parent_id` the comment above the new one. The
  // effect also reports `id` back as the `photoId`.
  replyToPhotoComment: (id: Id, parent_id: Id, content: string) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_REPLY_REQUESTED, { id, parent_id, content }),
  addPhotoComment: (id: Id, content: string) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_ADD_COMMENT_REQUESTED, { id, content }),
  photoActivityLoading: (photoId: Id) => makeAction(ActionTypes.PHOTO_ACTIVITY_LOADING, { photoId }),
  loadPhotoActivitySuccessful: (response: Activity[], photoId: Id) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_LOAD_SUCCESSFUL, { response, photoId }),
  // The error is passed on as it was caught, so a listener has to expect any shape. The failure of
  // a deletion carries a text instead.
  loadPhotoActivityFailure: (error: unknown, photoId: Id) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_LOAD_FAILURE, { error, photoId }),

  loadPhotoActivityItem: (activityId: Id) => makeAction(ActionTypes.PHOTO_ACTIVITY_ITEM_LOAD_REQUESTED, { activityId }),
  loadPhotoActivityItemSuccessful: (response: Activity) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_ITEM_LOAD_SUCCESSFUL, { response }),
  loadPhotoActivityItemFailure: (error: unknown) => makeAction(ActionTypes.PHOTO_ACTIVITY_ITEM_LOAD_FAILURE, { error }),

  photoActivityFavoriteRequest: (activityId: Id, photoId: Id, action?: string) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_FAVORITE_REQUESTED, { activityId, photoId, action }),
  photoActivityFavoriteLoading: (photoId: Id) => makeAction(ActionTypes.PHOTO_ACTIVITY_FAVORITE_LOADING, { photoId }),
  photoActivityFavoriteSuccess: (photoId: Id, response: unknown) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_FAVORITE_SUCCESS, { photoId, response }),
  photoActivityFavoriteFailure: (photoId: Id, error: unknown) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_FAVORITE_FAILURE, { photoId, error }),

  /** The caller gives the comment's id and the comments that it shows, and gets them back without that one. */
  photoActivityDeleteRequest: (photoId: Id, id: Id, comments: Activity[] = []) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_DELETE_REQUESTED, { photoId, id, comments }),
  deletePhotoActivityLoading: () => makeAction(ActionTypes.PHOTO_ACTIVITY_DELETE_LOADING),
  deletePhotoActivityFail: (error: string, photoId: Id) =>
    makeAction(ActionTypes.PHOTO_ACTIVITY_DELETE_FAILURE, { error, photoId }),
};

/**
 * Makes the fields of these actions known to the store's types, which lets the effects below take
 * `photoId` or `comments` straight from an action.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof photoCommentActions> {}
}

const actions = photoCommentActions;

/** A request replaces the one before it. */
const latestOf = <Type extends string>(type: Type) => ({ ofType: type, afterModifications: stoppedBy(type) });

/**
 * Replies and new comments go through the same call to the site. They differ in the action type,
 * and so each kind replaces just its own earlier request.
 */
const commenting = (type: 'PHOTO_ACTIVITY_REPLY_REQUESTED' | 'PHOTO_ACTIVITY_ADD_COMMENT_REQUESTED') =>
  createRequestEpic({
    ...latestOf(type),
    loadingActionBuilder: ({ id }) => actions.photoActivityLoading(id),
    // A new comment has no `parent_id` in its action, so the field is undefined in that case.
    requestPromiseBuilder: ({ id, parent_id, content }, _state, api) => api.replyToActivity(id, { parent_id, content }),
    // An answer with comments brings the new list. One without them still has to end the loading,
    // which `albumLoading(false)` does.
    successActionBuilder: ({ id }, { comments }) =>
      comments ? actions.loadPhotoActivitySuccessful(comments, id) : profileMedia.albumLoading(false),
    errorActionBuilder: () => profileMedia.albumLoading(false),
  });

/**
 * Takes a comment out at any depth and copies the parents on the way, so the caller's list stays
 * unchanged. Bare ids are dropped first, since the next step reads `id` from an object. For
 * example, [5, { id: 7 }, { id: 8, comments: [{ id: 7 }] }] without 7 gives [{ id: 8, comments: []
 * }].
 */
const without = (comments: (Activity | Id)[], goneId: Id): Activity[] =>
  comments
    .filter((comment) => typeof comment === 'object')
    .filter(({ id }) => String(id) !== String(goneId))
    .map((comment) => (comment.comments ? { ...comment, comments: without(comment.comments, goneId) } : comment));

export const photoCommentEffects = {
  loadPhotoActivity: createRequestEpic({
    ...latestOf(ActionTypes.PHOTO_ACTIVITY_LOAD_REQUESTED),
    loadingActionBuilder: ({ photoId }) => actions.photoActivityLoading(photoId),
    requestPromiseBuilder: ({ activityId }, _state, api) => api.fetchActivityComments(activityId),
    // A missing body or a body without comments counts as an empty list, not as a failure.
    successActionBuilder: ({ photoId }, { data }) => actions.loadPhotoActivitySuccessful(data?.comments ?? [], photoId),
    errorActionBuilder: (error, _state, { photoId }) => actions.loadPhotoActivityFailure(error, photoId),
  }),
  replyToPhotoComment: commenting(ActionTypes.PHOTO_ACTIVITY_REPLY_REQUESTED),
  addPhotoComment: commenting(ActionTypes.PHOTO_ACTIVITY_ADD_COMMENT_REQUESTED),
  loadPhotoActivityItem: createRequestEpic({
    ...latestOf(ActionTypes.PHOTO_ACTIVITY_ITEM_LOAD_REQUESTED),
    // This request has no loading action, so listeners hear of it first when it has succeeded or
    // failed.
    requestPromiseBuilder: ({ activityId }, _state, api) => api.fetchActivityFull(activityId),
    successActionBuilder: (_action, { data }) => actions.loadPhotoActivityItemSuccessful(data),
    errorActionBuilder: actions.loadPhotoActivityItemFailure,
  }),
  photoFavoriteActivity: createRequestEpic({
    ...latestOf(ActionTypes.PHOTO_ACTIVITY_FAVORITE_REQUESTED),
    loadingActionBuilder: ({ photoId }) => actions.photoActivityFavoriteLoading(photoId),
    // The second argument is an empty body: the activity's id is all that the site is told.
    requestPromiseBuilder: ({ activityId }, _state, api) => api.favoriteActivity(activityId, {}),
    successActionBuilder: ({ photoId }, response) => actions.photoActivityFavoriteSuccess(photoId, response),
    errorActionBuilder: (error, _state, { photoId }) => actions.photoActivityFavoriteFailure(photoId, error),
  }),
  deletePhotoActivity: createRequestEpic({
    ...latestOf(ActionTypes.PHOTO_ACTIVITY_DELETE_REQUESTED),
    loadingActionBuilder: actions.deletePhotoActivityLoading,
    requestPromiseBuilder: ({ id }, _state, api) => api.deleteActivity(id),
    // The site's answer is not read. The new list is worked out from the comments in the request,
    // so a caller that gave none gets an empty list.
    successActionBuilder: ({ id, comments }) => actions.loadPhotoActivitySuccessful(without(comments, id), id),
    errorActionBuilder: (error, _state, { photoId }) =>
      actions.deletePhotoActivityFail(getErrorMessage(error), photoId),
  }),
};
