import type { AlbumRecord, MediaRecord } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';

/** Photos and videos are deleted from several places. Each of these names the deleted ones as `photoIds`. */
export const photosGone = [
  ActionTypes.PHOTOS_DELETE_SUCCESS,
  ActionTypes.PROFILE_PHOTOS_DELETE_SUCCESS,
  ActionTypes.GROUP_PHOTOS_DELETE_SUCCESS,
  ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_SUCCESS,
  ActionTypes.GROUP_ALBUM_DELETE_PHOTO_SUCCESS,
] as const;

/** After these, lists of photos and videos load their first page again. */
export const photosAdded = [
  ActionTypes.PHOTO_NEW_SUCCESS,
  'PHOTOS_POSTED',
  ActionTypes.PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS,
  ActionTypes.GROUP_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS,
] as const;

/** After these, all others do: the profile's or group's own list has the new photos in front already. */
export const photosAddedByOwner = [
  ActionTypes.PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS,
  ActionTypes.GROUP_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS,
] as const;

/** These say in `albumIds` which albums are gone. A group's album may be deleted by the action for a member's. */
export const albumsGone = [
  ActionTypes.PROFILE_ALBUMS_DELETE_SUCCESS,
  ActionTypes.GROUP_ALBUMS_DELETE_REQUEST_SUCCESS,
] as const;

type Bringing<Kind extends string, Entity> = {
  response?: { entities?: Partial<Record<Kind, Record<string, Entity>>> };
};

// Only custom code dispatches these, to put records into the caches.
declare module '@/store/action' {
  interface ActionFields {
    PHOTOS_REQUEST_SUCCESS: Bringing<'photos', MediaRecord>;
    REFRESH_PHOTOS_CACHE: Bringing<'photos', MediaRecord>;
    REFRESH_ALBUMS_CACHE: Bringing<'albums', AlbumRecord>;
  }
}
