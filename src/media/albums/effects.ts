/*
 * Runs the requests behind albums: loading photos, the tree, renaming, creating, adding a file and
 * deleting. Each effect turns a request action into an API call and the answer into store actions.
 * Effects that change an album's contents rebuild the cached record with `albumWith` and dispatch
 * the new copy. Profile and group variants differ mainly in how they report failure: profiles have
 * failure actions, while group requests mostly show an alert and end the shared loading flag.
 */
import { getCountFromHeaders } from '@/api';
import type { AlbumRecord, MediaRecord } from '@/api/records';
import { t } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, nestedListRequestFilter, stoppedBy, untilLogout, untilRepeated } from '@/store/effects';
import { errorToAction, getErrorMessage } from '@/store/effects/errors';
import { getNestedLastLoadedPage } from '@/store/lists';
import type { RootState } from '@/store/state';
import {
  groupAlbumsList,
  groupMedia,
  groupPhotoActions,
  ownerOf,
  profileAlbumsList,
  profileMedia,
  profilePhotoActions,
} from '../owners/actions';
import { getAlbumParamFactory } from '../params';
import { deleteMedia, outcomeOfDeletion } from '../photos/deletion';
import { getAlbumsMap, withMediaNews } from '../records/selectors';
import { albumIn, inTurn, mediaIn, withResult } from '../requests';
import { albumActions, albumPhotosList } from './actions';

/**
 * Also the measure for the last page, so the request and the check in `successActionBuilder` must
 * use the same number.
 */
const PER_PAGE = 24;

/** No plain list: the page comes inside the album's record. */
const loadAlbumPhotos = createRequestEpic({
  ofType: ActionTypes.ALBUM_PHOTOS_FETCH_REQUESTED,
  // The filter looks at the nested list of this album only, so the state of another album's list
  // has no say.
  trigger: (action, state) => nestedListRequestFilter(() => state, 'singleAlbumPhotos', action.albumId, action),
  loadingActionBuilder: albumPhotosList.rules.loading,
  requestPromiseBuilder: ({ filter, refresh, albumId, userId, scope }, state, api) => {
    // A refresh starts over at page 1; otherwise the page after the last loaded one is asked for,
    // so 2 loaded pages give page 3.
    const page = refresh ? 1 : getNestedLastLoadedPage(state, 'singleAlbumPhotos', albumId)(filter) + 1;
    const query = getAlbumParamFactory({ page, per_page: PER_PAGE, _embed: true, albumId, userId, scope });
    // The page travels with the answer, because the state may have moved on by the time the
    // success action is built.
    return withResult(api.getAlbumMedia(query), (response) => ({ ...response, page }));
  },
  successActionBuilder: ({ filter, refresh, albumId, searchTerm }, { data: album, headers, page }, state, asked) => {
    // An album without media counts as an empty page, which also makes it the last one.
    const answered = album.media?.medias ?? [];
    // Receives both the state at the time of asking and the current one, so that changes made in
    // between can be told apart.
    const items = withMediaNews(answered, asked, state);
    // The page is judged by what the site answered, not by `items`. With 24 to a page, 23 items
    // mean the end; a full page of 24 does not, so an album of exactly 24 needs one more, empty
    // page.
    const paging = [page, answered.length < PER_PAGE, refresh, getCountFromHeaders(headers)] as const;
    return albumActions.fetchAlbumPhotosSuccess(items, filter, ...paging, albumId, album, searchTerm);
  },
  errorActionBuilder: (error, _state, action) =>
    errorToAction(error, (message) => albumPhotosList.rules.failure(message, action)),
  // Only a later refresh of the same album matches. A request for a further page, or for another
  // album, leaves this one running.
  afterModifications: (output$, action$, _store, { type, albumId }) =>
    untilRepeated(output$, action$, type, (later) => Boolean(later.refresh) && isSameId(later.albumId, albumId)),
});

/**
 * The tree is not kept per owner here, and a new request stops the one before it, so an older
 * answer can't replace a newer one.
 */
const albumsTree = createRequestEpic({
  ofType: ActionTypes.ALBUMS_TREE_REQUEST,
  requestPromiseBuilder: ({ params }, _state, api) => api.getAlbums(params),
  successActionBuilder: (_action, albums) => albumActions.albumTreeSuccess(albums),
  errorActionBuilder: (error) => errorToAction(error, albumActions.albumTreeFail),
  afterModifications: stoppedBy(ActionTypes.ALBUMS_TREE_REQUEST),
});

const editAlbum = createRequestEpic({
  ofType: ActionTypes.ALBUM_EDIT_REQUESTED,
  loadingActionBuilder: ({ albumId }) => albumActions.editAlbumLoading(albumId),
  requestPromiseBuilder: ({ albumId, title }, _state, api) => api.updateAlbum(albumId, { title }),
  // The album is taken from the answer, so the store gets the name as the site saved it.
  successActionBuilder: ({ albumId }, answer) => albumActions.editAlbumSuccess(albumId, albumIn(answer)),
  errorActionBuilder: (error, _state, { albumId }) =>
    errorToAction(error, (message) => albumActions.editAlbumFailure(albumId, message)),
  afterModifications: untilLogout,
});

/**
 * One effect for both owners: `list` gives the loading and failure actions, and `success` the
 * action that carries the new album.
 */
const creatingAlbum = (
  type: 'CREATE_ALBUM_REQUEST' | 'CREATE_GROUP_ALBUM_REQUEST',
  list: typeof profileAlbumsList | typeof groupAlbumsList,
  success: (answer: { album: AlbumRecord }) => Action,
) =>
  createRequestEpic({
    ofType: type,
    // Creation borrows the loading state of the owner's album list, so a failure has to go to the
    // same list to end it.
    loadingActionBuilder: (action) => list.loading(action.filter, action.refresh, ownerOf(action)),
    // Both ids are passed on, and the one that the action lacks stays undefined.
    requestPromiseBuilder: ({ userId, groupId, title, upload_ids, privacy }, _state, api) =>
      api.createAlbum({ user_id: userId, group_id: groupId, title, upload_ids, privacy }),
    successActionBuilder: (_action, answer) => success({ album: albumIn(answer) }),
    errorActionBuilder: (error, _state, action) => {
      alert(t('common:errorAlertTitle'), getErrorMessage(error));
      return errorToAction<Action>(error, (message) => list.fail(message, action.filter, ownerOf(action)));
    },
    afterModifications: untilLogout,
  });

/** The cached album with other items; nothing if it is not cached with any. */
const albumWith = (state: RootState, albumId: Id, change: (medias: MediaRecord[]) => MediaRecord[]) => {
  // The map is keyed by strings, so a numeric id must be converted or it finds nothing.
  const album = getAlbumsMap(state).get(String(albumId));
  // Copies the album and its media instead of changing them, as they belong to the store. A media
  // object without a list is treated as an empty one.
  return album?.media && { ...album, media: { ...album.media, medias: change(album.media.medias ?? []) } };
};

/**
 * A constant action that ends loading. Each outcome of a group request must include it, or the
 * flag stays on.
 */
const groupAlbumDone = groupMedia.albumLoading(false);
/** These requests name no group, so no list can keep a refusal. */
const groupAlbumRefused = (message: string) => {
  alert(message);
  return groupAlbumDone;
};

/**
 * `side` picks the action type and `actions` the matching creators, so the two must name the same
 * owner.
 */
const addingFile = (side: 'PROFILE' | 'GROUP', actions: typeof profileMedia | typeof groupMedia) =>
  createRequestEpic({
    ofType: `${side}_ALBUM_PHOTO_UPLOAD_REQUEST`,
    loadingActionBuilder: () => actions.albumLoading(true),
    // Two calls in order: the file is uploaded first, and its `upload_id` is then used to create
    // the photo in the album.
    requestPromiseBuilder: ({ path, mimeType, name, albumId }, _state, api) =>
      inTurn(api.uploadMedia(path, mimeType, name), (upload) => {
        // Throwing sends an answer without an id down the error path, before a photo is requested
        // with no file.
        if (!upload?.upload_id) throw new TypeError('The upload has no id');
        return api.createPhotos({ upload_ids: [upload.upload_id], album_id: albumId });
      }),
    successActionBuilder: ({ albumId }, { data }, state) => {
      // One file was sent, so at most one item is added, at the end: cached a and b with an answer
      // of c give a, b, c.
      const album = albumWith(state, albumId, (medias) => [...medias, ...mediaIn(data).slice(0, 1)]);
      // If the album isn't cached there is nothing to update, and only the loading flag is ended.
      return [...(album ? [actions.uploadAlbumPhotoSuccess(albumId, album)] : []), actions.albumLoading(false)];
    },
    // With a `userId` the message goes to that user's album list, and the flag is ended
    // separately. Without one it is treated as a group request, whose refusal shows an alert and
    // ends the flag itself.
    errorActionBuilder: (error, _state, { filter, userId }) =>
      userId
        ? [
            errorToAction(error, (message) => profileAlbumsList.fail(message, filter, userId)),
            actions.albumLoading(false),
          ]
        : [errorToAction(error, groupAlbumRefused)],
    afterModifications: untilLogout,
  });

const deleteProfileAlbumPhoto = createRequestEpic({
  ofType: ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_REQUEST,
  loadingActionBuilder: profilePhotoActions.deleteProfileAlbumPhotoLoading,
  requestPromiseBuilder: ({ photoIds }, _state, api) => deleteMedia(api, photoIds),
  // `goneIds` are the ids that the success action removes; they come from the outcome of the
  // deletion, not straight from the request.
  successActionBuilder: ({ photoIds, albumId }, answer) =>
    outcomeOfDeletion(
      photoIds,
      answer,
      (goneIds) => profileMedia.deleteAlbumPhotoSuccess(albumId, goneIds),
      profilePhotoActions.deleteProfileAlbumPhotoFailure,
    ),
  errorActionBuilder: (error) => errorToAction(error, profilePhotoActions.deleteProfileAlbumPhotoFailure),
  afterModifications: untilLogout,
});

const deleteProfileAlbum = createRequestEpic({
  ofType: ActionTypes.PROFILE_ALBUMS_DELETE_REQUEST,
  requestPromiseBuilder: ({ albumId }, _state, api) => api.deleteAlbum(albumId),
  // The success action takes a list of string ids, so the single id is converted and wrapped.
  successActionBuilder: ({ albumId }) => profilePhotoActions.deleteProfileAlbumSuccess([String(albumId)]),
  // The request set no loading state, so after the alert there is nothing to undo and no action is
  // sent.
  errorActionBuilder: (error) => {
    alert(getErrorMessage(error));
    return [];
  },
  afterModifications: untilLogout,
});

/**
 * Shared by both group deletions. It is spread first, so each effect adds its own type, request
 * and success.
 */
const changingGroupAlbum = {
  loadingActionBuilder: () => groupMedia.albumLoading(true),
  errorActionBuilder: (error: unknown) => errorToAction(error, groupAlbumRefused),
  afterModifications: untilLogout,
};

const deleteGroupAlbumPhoto = createRequestEpic({
  ...changingGroupAlbum,
  ofType: ActionTypes.GROUP_ALBUM_DELETE_PHOTO_REQUEST,
  requestPromiseBuilder: ({ photoIds }, _state, api) => deleteMedia(api, photoIds),
  successActionBuilder: ({ photoIds, albumId }, answer, state) => {
    const success = (goneIds: Id[]) => {
      const gone = goneIds.map(String);
      // Ids are compared as strings, since 7 and "7" may stand for the same photo. Removing 7 from
      // 5, 7, 9 leaves 5 and 9.
      const album = albumWith(state, albumId, (medias) => medias.filter(({ id }) => !gone.includes(String(id))));
      // Without a cached album only the loading flag is ended.
      if (!album) return groupAlbumDone;
      const changed = groupMedia.uploadAlbumPhotoSuccess(albumId, album);
      // The record without the photos goes first, then the ids that are gone, and the flag is
      // ended last.
      return [changed, groupMedia.deleteAlbumPhotoSuccess(albumId, goneIds), groupAlbumDone];
    };
    return outcomeOfDeletion(photoIds, answer, success, groupAlbumRefused);
  },
});

const deleteGroupAlbum = createRequestEpic({
  ...changingGroupAlbum,
  ofType: ActionTypes.GROUP_ALBUMS_DELETE_REQUEST,
  requestPromiseBuilder: ({ albumId }, _state, api) => api.deleteAlbum(albumId),
  // The deletion is reported before the loading flag ends.
  successActionBuilder: ({ albumId }) => [groupPhotoActions.deleteGroupAlbumSuccess([String(albumId)]), groupAlbumDone],
});

export const albumEffects = {
  loadAlbumPhotos,
  albumsTree,
  editAlbum,
  createProfileAlbum: creatingAlbum(
    ActionTypes.CREATE_ALBUM_REQUEST,
    profileAlbumsList,
    profilePhotoActions.createAlbumRequestSuccess,
  ),
  createGroupAlbum: creatingAlbum(
    ActionTypes.CREATE_GROUP_ALBUM_REQUEST,
    groupAlbumsList,
    groupPhotoActions.createGroupAlbumRequestSuccess,
  ),
  uploadProfileAlbumPhotoRequest: addingFile('PROFILE', profileMedia),
  uploadGroupAlbumPhotoRequest: addingFile('GROUP', groupMedia),
  deleteProfileAlbumPhoto,
  deleteProfileAlbum,
  deleteGroupAlbumPhoto,
  deleteGroupAlbum,
};
