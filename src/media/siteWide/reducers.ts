/*
 * Builds the state of the two site-wide lists from one recipe: a list per filter, the details for
 * the tabs, and the progress of creating and deleting photos. The stem passed to `siteWideList`
 * decides which actions fill the lists and the details; the other parts follow the same actions in
 * both slices.
 */
import type { MediaDetails } from '@/api/records';
import { ActionTypes, familyOf } from '@/store/actionTypes';
import { createListTransform, listsOf, requestOf } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { changingList } from '../photos/reducers';
import { albumsGone, photosAdded, photosAddedByOwner, photosGone } from '../records/actions';
import { filters } from './actions';

/** After a restart only `filters` is there, until the site answers again. */
type Details = {
  filters?: MediaDetails['tabs'];
  privacy?: MediaDetails['privacy'];
  loading?: boolean;
  loaded?: boolean;
  /**
   * Null before the first request, false while loading and after a success, the message after a
   * failure.
   */
  errorMessage?: string | false | null;
};

const noDetails: Details = { filters: {}, privacy: {}, loading: false, loaded: false, errorMessage: null };

/**
 * Loading and failure keep the old tabs and privacy options; a success replaces the whole state.
 */
const detailsOf = (family: 'GLOBAL_PHOTOS_DETAILS' | 'GLOBAL_VIDEOS_DETAILS') => {
  const { loading, success, failure } = familyOf(family);
  return slice(noDetails, {
    ...on([loading], (state: Details) => ({ ...state, loading: true, loaded: false, errorMessage: false })),
    ...on([success], (_: Details, { details }) => ({
      filters: details.tabs,
      privacy: details.privacy,
      loading: false,
      loaded: true,
      errorMessage: false,
    })),
    ...on([failure], (state: Details, { errorMessage }) => ({ ...state, loading: false, loaded: false, errorMessage })),
  });
};

/**
 * Adding or removing items shifts the pages. With 24 a page, deleting one from page 1 moves item
 * 25 onto it, and asking for page 2 next would skip that item.
 */
const resetOn = [
  ...photosAdded,
  ...photosAddedByOwner,
  ActionTypes.PROFILE_PHOTOS_ALBUM_DELETE_REQUEST,
  ...photosGone,
  ...albumsGone,
];

/**
 * A failed delete reaches `deleteState` in both slices; the toasts read the one of `globalPhotos`.
 */
const siteWideList = (stem: 'GLOBAL_PHOTOS' | 'GLOBAL_VIDEOS') =>
  combine({
    details: detailsOf(`${stem}_DETAILS`),
    changingList,
    createNewPhoto: requestOf('PHOTO_NEW'),
    deleteState: requestOf('PHOTOS_DELETE'),
    ...listsOf(filters, `${stem}_FETCH`, { resetOn }),
  });

export const globalPhotos = siteWideList('GLOBAL_PHOTOS');
export const globalVideos = siteWideList('GLOBAL_VIDEOS');

export const persistorTransform = createListTransform(filters, true);
