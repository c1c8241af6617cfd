/*
 * Makes the Redux actions for the site-wide photos and videos. Each of the two has a list family,
 * for the pages of items, and a details family, for the tabs and privacy options. The action types
 * grow from stems such as `GLOBAL_PHOTOS_FETCH`, which the reducers build again from their own
 * strings, so a stem has to change in both places.
 */
import type { MediaDetails } from '@/api/records';
import { makeAction } from '@/store/action';
import { familyOf, type FamilyTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { normalized, photosSchema } from '@/store/records/schemas';

/**
 * The reducers build their lists from this array, and a logged-in member's tabs come from it too.
 */
export const filters = ['all', 'personal', 'groups'] as const;
/**
 * Has to be one of `filters`, as it is the list shown when no tab is chosen.
 */
export const defaultFilter = 'all';
export type SiteWideFilter = (typeof filters)[number];

/** The state keys of the two site-wide lists. */
export type SiteWideKey = 'globalPhotos' | 'globalVideos';

export const globalPhotosList = listFamily('GLOBAL_PHOTOS_FETCH', normalized(photosSchema));
/**
 * Videos are normalised with the photo schema as well, which lets one kind of selector read both
 * lists.
 */
export const globalVideosList = listFamily('GLOBAL_VIDEOS_FETCH', normalized(photosSchema));

/**
 * The casts tie each creator to its own literal type, so code that matches on that type also knows
 * the payload.
 */
const detailsFamily = <Types extends FamilyTypes>(types: Types) => ({
  request: () => makeAction<Types['request']>(types.request),
  loading: () => makeAction<Types['loading']>(types.loading),
  success: (details: MediaDetails) => makeAction(types.success as Types['success'], { details }),
  fail: (errorMessage: string) => makeAction(types.failure as Types['failure'], { errorMessage }),
});

/** The tabs of the screen, and the privacy options. */
export const globalPhotosDetails = detailsFamily(familyOf('GLOBAL_PHOTOS_DETAILS'));
export const globalVideosDetails = detailsFamily(familyOf('GLOBAL_VIDEOS_DETAILS'));

export const siteWideActions = {
  globalPhotosRequested: globalPhotosList.requested,
  globalPhotosLoading: globalPhotosList.loading,
  globalPhotosSuccess: globalPhotosList.success,
  globalPhotosFail: globalPhotosList.fail,
  globalPhotosDetailsRequest: globalPhotosDetails.request,
  globalPhotosDetailsLoading: globalPhotosDetails.loading,
  globalPhotosDetailsSuccess: globalPhotosDetails.success,
  globalPhotosDetailsFail: globalPhotosDetails.fail,
  globalVideosRequested: globalVideosList.requested,
  globalVideosLoading: globalVideosList.loading,
  globalVideosSuccess: globalVideosList.success,
  globalVideosFail: globalVideosList.fail,
  globalVideosDetailsRequest: globalVideosDetails.request,
  globalVideosDetailsLoading: globalVideosDetails.loading,
  globalVideosDetailsSuccess: globalVideosDetails.success,
  globalVideosDetailsFail: globalVideosDetails.fail,
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof globalPhotosList | typeof globalVideosList | typeof globalPhotosDetails | typeof globalVideosDetails
  > {}
}
