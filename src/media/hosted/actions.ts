/*
 * Defines the actions for loading and resetting the lists of hosted photos and videos. Both lists
 * come from one factory and differ only in their stem, so their actions have the same shape.
 */
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { normalized, photosSchema } from '@/store/records/schemas';

// "Hosted" photos and videos are on the site already, in no album, and are offered to fill one.

export const filters = ['personal'] as const;
export const defaultFilter = 'personal';

/**
 * The `const` type parameter keeps the stem as a literal type, so that each family's action types
 * stay exact and aren't widened to a string.
 */
const hostedList = <const Stem extends 'HOSTED_PHOTOS_FETCH' | 'HOSTED_VIDEOS_FETCH'>(stem: Stem) =>
  listFamily(stem, normalized(photosSchema), {
    errorField: 'errorMessage',
    // Puts the owner's ids on the action; either may be left out.
    extra: (userId?: Id, groupId?: Id) => ({ userId, groupId }),
  });

export const hostedPhotosList = hostedList('HOSTED_PHOTOS_FETCH');
export const hostedVideosList = hostedList('HOSTED_VIDEOS_FETCH');

export const hostedActions = {
  fetchHostedPhotos: hostedPhotosList.requested,
  fetchHostedPhotosLoading: hostedPhotosList.loading,
  fetchHostedPhotosSuccess: hostedPhotosList.success,
  fetchHostedPhotosFailure: hostedPhotosList.fail,
  fetchHostedVideos: hostedVideosList.requested,
  fetchHostedVideosLoading: hostedVideosList.loading,
  fetchHostedVideosSuccess: hostedVideosList.success,
  fetchHostedVideosFailure: hostedVideosList.fail,
  resetHostedPhotos: () => makeAction(ActionTypes.HOSTED_PHOTOS_RESET),
  resetHostedVideos: () => makeAction(ActionTypes.HOSTED_VIDEOS_RESET),
};

/**
 * Merges the fields of both families into the shared action type, so that reducers and effects can
 * read them with their types.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof hostedPhotosList | typeof hostedVideosList> {}
}
