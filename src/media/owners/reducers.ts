/*
 * Builds the state of the photo, video and album lists that belong to a profile or a group. Two
 * builders take the side and derive from it the action types to listen to and the field that names
 * the owner, so both sides follow the same rules. `nestedListsOf` keeps the ids under the owner's
 * id as a text, and the handlers here change those ids when media or albums are deleted.
 */
import { List } from 'immutable';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { nestedListsOf, requestOf, type NestedListState } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { changingList } from '../photos/reducers';
import { albumsGone, photosAdded, photosGone } from '../records/actions';
import { defaultAlbumFilter, defaultPhotoFilter, defaultVideoFilter, ownerOf } from './actions';

type IdLists = NestedListState['ids'];
type Side = 'PROFILE' | 'GROUP';

/** The site sends ids as numbers, and a selection holds them as texts. */
export const withoutIds = (lists: IdLists, key: Id, goneIds: Id[]) => {
  // Both sides of the comparison become texts, so a gone '301' also removes 301. An owner without
  // a list counts as having an empty one.
  const gone = new Set(goneIds.map(String));
  return lists.update(String(key), List(), (ids) => ids.filter((id) => !gone.has(String(id))));
};

/** The view that was chosen on the photos tabs, of whichever owner. */
const detailsOf = (filter: string, type: `SET_${Side}_PHOTOS_FILTER_SUCCESS` | 'SET_GROUP_VIDEOS_FILTER_SUCCESS') => {
  // A chosen view replaces `filter` alone, and the other three fields keep these values.
  const initial = { filter, errorMessage: null, loading: false, loaded: false };
  return slice(
    initial,
    on([type], (details: typeof initial, action) => ({ ...details, filter: action.filter })),
  );
};

/**
 * By default a video list follows the photos filter of its side, and just the group's videos name
 * a type of their own.
 */
const mediaList = <const Filter extends string>(
  side: Side,
  kind: 'PHOTOS' | 'VIDEOS',
  filter: Filter,
  filterType: Parameters<typeof detailsOf>[1] = `SET_${side}_PHOTOS_FILTER_SUCCESS`,
) => {
  // Built without `kind`, so a video list drops ids on the same type as the photo list of its
  // side.
  const deleted = `${side}_PHOTOS_DELETE_SUCCESS` as const;
  return {
    details: detailsOf(filter, filterType),
    changingList,
    deleteState: requestOf(`${side}_PHOTOS_DELETE`),
    ...nestedListsOf([filter], `${side}_${kind}`, side === 'PROFILE' ? 'userId' : 'groupId', {
      resetOn: [...photosAdded, ...photosGone],
      changeIds: () => on([deleted], (lists: IdLists, action) => withoutIds(lists, ownerOf(action), action.photoIds)),
    }),
  };
};

const albumList = (side: Side) => ({
  details: combine({
    loading: slice(
      false,
      on([`${side}_PHOTO_ALBUM_LOADING`], (_: boolean, { loading }) => loading),
    ),
  }),
  ...nestedListsOf([defaultAlbumFilter], `${side}_PHOTOS_ALBUM`, side === 'PROFILE' ? 'userId' : 'groupId', {
    resetOn: [
      side === 'PROFILE' ? ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS : ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS,
    ],
    // Albums leave their owner's list at the delete request, before the site has answered.
    changeIds: () => ({
      ...on(albumsGone, (lists: IdLists, { albumIds }) => {
        // No owner is looked up here, so the lists of every owner are filtered. The lookup is by
        // text and relies on `albumIds` being texts already.
        const gone = new Set(albumIds);
        return lists.map((ids) => ids.filter((id) => !gone.has(String(id))));
      }),
      ...on([`${side}_PHOTOS_ALBUM_DELETE_REQUEST`], (lists: IdLists, action) =>
        withoutIds(lists, ownerOf(action), action.albumIds),
      ),
      // Custom code that took albums out beforehand puts them back with the failure.
      ...on([`${side}_PHOTOS_ALBUM_REQUEST_FAILURE`], (lists: IdLists, action) => {
        // Without `albumIds` a failure changes nothing. Otherwise they go to the end, not to their
        // old places: 72 put back into [71, 73] gives [71, 73, 72].
        const { albumIds }: Action & { albumIds?: Id[] } = action;
        return albumIds ? lists.update(String(ownerOf(action)), List(), (ids) => ids.concat(albumIds)) : lists;
      }),
    }),
  }),
});

export const ownerReducers = {
  profilePhotos: combine(mediaList('PROFILE', 'PHOTOS', defaultPhotoFilter)),
  profileVideos: combine(mediaList('PROFILE', 'VIDEOS', defaultVideoFilter)),
  profileAlbums: combine(albumList('PROFILE')),
  groupPhotos: combine(mediaList('GROUP', 'PHOTOS', defaultPhotoFilter)),
  groupVideos: combine(mediaList('GROUP', 'VIDEOS', defaultVideoFilter, 'SET_GROUP_VIDEOS_FILTER_SUCCESS')),
  groupAlbums: combine(albumList('GROUP')),
};
