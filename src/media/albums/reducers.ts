/*
 * Keeps the state of an album's photo lists and of requests that change albums. The lists are
 * nested by `albumId`, and are reset when photos are added or gone elsewhere. Renaming uses the
 * standard request state, while creation has its own slice, which also holds the new album.
 */
import type { AlbumRecord } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { nestedListsOf, requestOf } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { withoutIds } from '../owners/reducers';
import { changingList } from '../photos/reducers';
import { photosGone } from '../records/actions';
import { filters } from './actions';

export const singleAlbumPhotos = combine({
  changingList,
  deleteState: requestOf('PROFILE_ALBUM_DELETE_PHOTO'),
  ...nestedListsOf(filters, 'ALBUM_PHOTOS_FETCH', 'albumId', {
    resetOn: [ActionTypes.PHOTO_NEW_SUCCESS, ...photosGone],
    // A deletion within an album takes out just the deleted ids from that album's lists.
    changeIds: () => ({
      [ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_SUCCESS]: (lists, { albumId, photoIds }) =>
        withoutIds(lists, albumId, photoIds),
    }),
  }),
});

interface Creation {
  loading: boolean;
  success: boolean;
  album?: AlbumRecord;
}

/**
 * Each stage starts from this, so a new request also drops the album and success of the one
 * before.
 */
const idle: Creation = { loading: false, success: false };

const createAlbum = slice<Creation>(idle, {
  ...on([ActionTypes.CREATE_ALBUM_REQUEST, ActionTypes.CREATE_GROUP_ALBUM_REQUEST], () => ({
    ...idle,
    loading: true,
  })),
  ...on(
    [ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS, ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS],
    (_: Creation, { album }) => ({ ...idle, success: true, album }),
  ),
  ...on([ActionTypes.PROFILE_PHOTOS_ALBUM_REQUEST_FAILURE, ActionTypes.GROUP_PHOTOS_ALBUM_REQUEST_FAILURE], () => idle),
});

export const albums = combine({ editAlbum: requestOf('ALBUM_EDIT'), createAlbum });
