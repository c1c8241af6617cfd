import { Set } from 'immutable';
import type { AlbumRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { requestOf } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';

/** Whether photos or videos are being posted or moved. Every list keeps this flag. */
export const changingList = slice<boolean>(false, {
  [ActionTypes.PHOTO_NEW_LOADING]: () => true,
  ...on([ActionTypes.PHOTO_NEW_SUCCESS, ActionTypes.PHOTO_NEW_FAIL], () => false),
});

const photoActivity = combine({
  fetchActivityInProgress: slice(Set<Id>(), {
    [ActionTypes.PHOTO_ACTIVITY_FETCH_LOADING]: (ids, { photoId }) => ids.add(photoId),
    [ActionTypes.PHOTO_ACTIVITY_FETCH_SUCCESS]: (ids, { photoId }) => ids.delete(photoId),
    [ActionTypes.PHOTO_ACTIVITY_FETCH_FAILURE]: (ids, { photoId }) => ids.delete(photoId),
  }),
  fetchActivityError: slice(Set<Id>(), {
    [ActionTypes.PHOTO_ACTIVITY_FETCH_SUCCESS]: (ids, { photoId }) => ids.delete(photoId),
    [ActionTypes.PHOTO_ACTIVITY_FETCH_FAILURE]: (ids, { photoId }) => ids.add(photoId),
  }),
});

interface AlbumTree {
  tree: AlbumRecord[] | null;
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false;
}

const noTree: AlbumTree = { tree: null, loading: false, loaded: false, errorMessage: false };

const albumTree = slice(noTree, {
  [ActionTypes.ALBUMS_TREE_REQUEST]: ({ tree }) => ({ ...noTree, tree, loading: true }),
  [ActionTypes.ALBUMS_TREE_SUCCESS]: (_, { response }) => ({ ...noTree, tree: response, loaded: true }),
  [ActionTypes.ALBUMS_TREE_FAIL]: ({ tree }, { errorMessage }) => ({ ...noTree, tree, errorMessage }),
});

export const photos = combine({ photoActivity, albumTree, updatePhoto: requestOf('MEDIA_UPDATE') });
