/*
 * Builds the store actions for the photos of an album, for renaming an album and for the tree of
 * albums. The photo actions come from one list family, keyed by `albumId`, and success is wrapped
 * so that it also carries the album's record. Renaming and the tree have plain actions for each
 * stage, which the effects dispatch as a request proceeds. The field types of all these actions
 * are merged into the store's shared action type.
 */
import type { Query } from '@/api';
import type { AlbumRecord, MediaRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { normalized, photosSchema } from '@/store/records/schemas';

export const filters = ['all'] as const;
/**
 * Has to be one of `filters`, since the list state is built from those.
 */
export const defaultFilter = 'all';

/**
 * `album` is undefined here only to give the success action that field; `fetchAlbumPhotosSuccess`
 * fills it in afterwards.
 */
export const albumPhotosList = listFamily(
  'ALBUM_PHOTOS_FETCH',
  (items: MediaRecord[]) => ({ ...normalized(photosSchema)(items), album: undefined as AlbumRecord | undefined }),
  { parent: 'albumId', errorField: 'errorMessage', extra: (userId?: Id, scope?: string) => ({ userId, scope }) },
);

export const albumActions = {
  fetchAlbumPhotos: albumPhotosList.requested,
  fetchAlbumPhotosLoading: albumPhotosList.loading,
  /** `album` is the record that the page came in. */
  fetchAlbumPhotosSuccess: (
    items: MediaRecord[],
    filter: string,
    page: number,
    isLastPage: boolean,
    refresh: boolean | undefined,
    count: number,
    albumId: Id,
    album?: AlbumRecord,
    searchTerm?: string,
  ) => ({ ...albumPhotosList.success(items, filter, page, isLastPage, refresh, count, albumId, searchTerm), album }),
  fetchAlbumPhotosFailure: albumPhotosList.fail,

  // Every stage of a rename carries `albumId`, so a result can be matched to its album.
  editAlbum: (albumId: Id, title: string) => makeAction(ActionTypes.ALBUM_EDIT_REQUESTED, { albumId, title }),
  editAlbumLoading: (albumId: Id) => makeAction(ActionTypes.ALBUM_EDIT_LOADING, { albumId }),
  editAlbumSuccess: (albumId: Id, album: AlbumRecord) => makeAction(ActionTypes.ALBUM_EDIT_SUCCESS, { albumId, album }),
  editAlbumFailure: (albumId: Id, errorMessage: string) =>
    makeAction(ActionTypes.ALBUM_EDIT_FAILURE, { albumId, errorMessage }),

  albumTreeRequest: (params: Query) => makeAction(ActionTypes.ALBUMS_TREE_REQUEST, { params }),
  albumTreeSuccess: (response: AlbumRecord[]) => makeAction(ActionTypes.ALBUMS_TREE_SUCCESS, { response }),
  albumTreeFail: (errorMessage: string) => makeAction(ActionTypes.ALBUMS_TREE_FAIL, { errorMessage }),
};

declare module '@/store/action' {
  // Declaration merging: a new action above adds its fields to the shared type without a change
  // here.
  interface ActionFields extends FieldsOf<typeof albumPhotosList | typeof albumActions> {}
}
