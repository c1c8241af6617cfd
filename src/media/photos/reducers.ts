/*
 * Holds the store's state for photos: a flag while a post runs, two sets of photo ids for activity
 * requests, and the album tree with its request state. The loading, success and failure actions of
 * a request move its state along, so a slice relies on what the action before it left.
 */
import { Set } from 'immutable';
import type { Query } from '@/api';
import type { AlbumRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { requestOf } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { keptTree } from '../move/tree';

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
    // A new try leaves an old error in place, so an id can be in both sets until the answer comes.
    [ActionTypes.PHOTO_ACTIVITY_FETCH_SUCCESS]: (ids, { photoId }) => ids.delete(photoId),
    [ActionTypes.PHOTO_ACTIVITY_FETCH_FAILURE]: (ids, { photoId }) => ids.add(photoId),
  }),
});

interface AlbumTree {
  /** Of the last request. */
  params?: Query;
  tree: AlbumRecord[] | null;
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false;
}

const noTree: AlbumTree = { tree: null, loading: false, loaded: false, errorMessage: false };

const albumTree = slice(noTree, {
  // Starting from noTree drops the last error and the loaded mark, while keptTree decides from the
  // old state and the new params whether a tree stays.
  [ActionTypes.ALBUMS_TREE_REQUEST]: (last, { params }) => ({
    ...noTree,
    params,
    tree: keptTree(last, params) ?? null,
    loading: true,
  }),
  [ActionTypes.ALBUMS_TREE_SUCCESS]: ({ params }, { response }) => ({
    ...noTree,
    params,
    tree: response,
    loaded: true,
  }),
  // The tree that the request kept survives a failure, but loaded stays false.
  [ActionTypes.ALBUMS_TREE_FAIL]: ({ params, tree }, { errorMessage }) => ({ ...noTree, params, tree, errorMessage }),
});

export const photos = combine({ photoActivity, albumTree, updatePhoto: requestOf('MEDIA_UPDATE') });
