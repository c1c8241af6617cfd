/*
 * Runs the requests behind the media actions of members and groups: loading list pages, posting
 * uploaded photos, deleting photos and confirming a chosen view. The six list effects join a
 * list's rules with shared page settings and the slice to work on. Posting and deletion are
 * written once and made for each side by a factory, which takes its creators from the sides table.
 * Their results go back to the store as the actions built in the actions module.
 */
import { map } from 'rxjs';
import type { Query, SiteApiClient } from '@/api';
import { t } from '@/i18n';
import type { Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createListEpic, createRequestEpic, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction, getErrorMessage } from '@/store/effects/errors';
import { getNestedListState } from '@/store/lists';
import { getGroupPhotoParamFactory, getPhotoParamFactory } from '../params';
import { deleteMedia, outcomeOfDeletion } from '../photos/deletion';
import { withMediaNews } from '../records/selectors';
import { mediaIn, withResult } from '../requests';
import {
  groupAlbumsList,
  groupMedia,
  groupPhotoActions,
  groupPhotosList,
  groupVideosList,
  ownerOf,
  profileAlbumsList,
  profileMedia,
  profilePhotoActions,
  profilePhotosList,
  profileVideosList,
  type OwnerField,
} from './actions';

/**
 * Either field may be missing: an action names its owner by userId or by groupId.
 */
type Owned = Partial<Record<OwnerField, Id>>;

/**
 * Compares with undefined instead of testing for a falsy value, so a groupId of 0, which
 * useGroupOwner falls back to, still counts as a group and is not asked for as personal photos.
 */
const mediaParams = ({ userId, groupId }: Owned, page: number) => {
  const values = { page, per_page: 32, _embed: true };
  return groupId === undefined
    ? getPhotoParamFactory({ ...values, userId, scope: 'personal' })
    : getGroupPhotoParamFactory({ ...values, groupId });
};

const photoPages = {
  isUnguarded: true,
  params: mediaParams,
  send: (api: SiteApiClient, query: Query) => api.getPhotos(query),
  withNews: withMediaNews,
};
/**
 * send has to follow the spread, to replace the one for photos. Paging, parameters and news stay
 * shared.
 */
const videoPages = { ...photoPages, send: (api: SiteApiClient, query: Query) => api.getVideos(query) };
const albumPages = {
  isUnguarded: true,
  // Both ids are passed, and the one that the action lacks is undefined. Pages hold 10 albums,
  // against 32 photos or videos.
  params: ({ userId, groupId }: Owned, page: number) => ({ page, per_page: 10, user_id: userId, group_id: groupId }),
  // An album list counts the albums of its last page.
  send: (api: SiteApiClient, query: Query) =>
    withResult(api.getAlbums(query), (data) => ({ data, headers: { 'x-wp-total': String(data.length) } })),
};

/**
 * success is the creator wrapped in placing and not list.success, because posting needs the
 * isFront argument. The const assertion keeps the slice names literal.
 */
const sides = {
  PROFILE: {
    actions: profileMedia,
    list: profilePhotosList,
    success: profilePhotoActions.profilePhotosSuccess,
    slice: 'profilePhotos',
  },
  GROUP: {
    actions: groupMedia,
    list: groupPhotosList,
    success: groupPhotoActions.groupPhotosSuccess,
    slice: 'groupPhotos',
  },
} as const;
type Side = keyof typeof sides;

const postingPhotos = (side: Side) => {
  const { actions, list, success, slice } = sides[side];
  return createRequestEpic({
    ofType: `${side}_PHOTO_UPLOAD_MEDIA_REQUEST`,
    // Posting uses the list's own loading action. Both outcomes therefore include a success or
    // fail action of the same list, filter and owner.
    loadingActionBuilder: (action) => list.loading(action.filter, action.refresh, ownerOf(action)),
    // For a member groupId is undefined, and the request names no owner.
    requestPromiseBuilder: ({ upload_ids, privacy, title, groupId }, _state, api) =>
      api.createPhotos({ upload_ids, privacy, title, group_id: groupId }),
    successActionBuilder: (action, { data }, state) => {
      const photos = mediaIn(data);
      // The new photos go in front of the loaded pages, and the paging stays as it was.
      const { filter } = action;
      const { getLastLoadedPage, getIsLastPage, getCount } = getNestedListState(state, slice, ownerOf(action));
      // Follows the order of Page from page to count, since it is spread by position. With 2 pages
      // loaded, more to come and a count of 40, it is 2, false, false, 40; the third value is
      // refresh.
      const paging = [getLastLoadedPage(filter), getIsLastPage(filter), false, getCount(filter)] as const;
      const inFront = success(photos, filter, ...paging, ownerOf(action), true);
      return [actions.createPhotosMediaRequestSuccess(photos), inFront];
    },
    errorActionBuilder: (error, _state, action) => {
      // The form has closed already.
      alert(t('common:errorAlertTitle'), getErrorMessage(error));
      // Fails under the filter and owner that the loading action named, so that it concerns the
      // same list.
      return errorToAction<Action>(error, (message) => list.fail(message, action.filter, ownerOf(action)));
    },
    afterModifications: untilLogout,
  });
};

/**
 * refusal is passed to outcomeOfDeletion and so serves an answer that did arrive. A request that
 * fails goes through errorActionBuilder to deletePhotoFailure on both sides.
 */
const deletingPhotos = (side: Side, refusal: (message: string) => Action) => {
  const { actions } = sides[side];
  return createRequestEpic({
    ofType: `${side}_PHOTOS_DELETE_REQUEST`,
    loadingActionBuilder: () => actions.deletePhotoLoading(),
    requestPromiseBuilder: ({ photoIds }, _state, api) => deleteMedia(api, photoIds),
    // The success action names the ids that outcomeOfDeletion reports as gone, along with the
    // owner from the request.
    successActionBuilder: (action, answer) =>
      outcomeOfDeletion(action.photoIds, answer, (gone) => actions.deletePhotoSuccess(gone, ownerOf(action)), refusal),
    errorActionBuilder: (error) => errorToAction<Action>(error, actions.deletePhotoFailure),
    afterModifications: untilLogout,
  });
};

/**
 * Makes an effect that sends no request: each filter action is followed at once by its success
 * action with the same filter.
 */
const choosingView =
  (type: `SET_${Side}_PHOTOS_FILTER` | 'SET_GROUP_VIDEOS_FILTER', success: (filter: string) => Action): Epic =>
  (action$) =>
    action$.pipe(
      ofType(type),
      map(({ filter }) => success(filter)),
    );

/**
 * The slice names must agree with those in the owner module, from which the tabs read their lists.
 */
export const ownerEffects = {
  loadProfilePhotos: createListEpic({ ...profilePhotosList.rules, ...photoPages, slice: 'profilePhotos' }),
  loadProfileVideos: createListEpic({ ...profileVideosList.rules, ...videoPages, slice: 'profileVideos' }),
  fetchProfileAlbums: createListEpic({ ...profileAlbumsList.rules, ...albumPages, slice: 'profileAlbums' }),
  loadGroupPhotos: createListEpic({ ...groupPhotosList.rules, ...photoPages, slice: 'groupPhotos' }),
  loadGroupVideos: createListEpic({ ...groupVideosList.rules, ...videoPages, slice: 'groupVideos' }),
  fetchGroupAlbums: createListEpic({ ...groupAlbumsList.rules, ...albumPages, slice: 'groupAlbums' }),

  uploadProfilePhoto: postingPhotos('PROFILE'),
  uploadGroupPhoto: postingPhotos('GROUP'),
  deleteProfilePhoto: deletingPhotos('PROFILE', profileMedia.deletePhotoFailure),
  deleteGroupPhoto: deletingPhotos('GROUP', (message) => {
    // A group's refusal is told here, and the failure action that follows carries no message. The
    // profile side puts the message into the action instead.
    alert(message);
    return groupMedia.deletePhotoFailure();
  }),

  setFilterPhoto: choosingView(ActionTypes.SET_PROFILE_PHOTOS_FILTER, profileMedia.setFilterPhotoSuccess),
  setGroupFilterPhoto: choosingView(ActionTypes.SET_GROUP_PHOTOS_FILTER, groupMedia.setFilterPhotoSuccess),
  setFilterVideo: choosingView(ActionTypes.SET_GROUP_VIDEOS_FILTER, groupPhotoActions.setFilterVideoSuccess),
};
