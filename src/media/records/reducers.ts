/*
 * Keeps the known records of photos, videos and albums in two caches by id and updates them from
 * the answers to many requests. Lists bring whole sets of entities, while other actions change,
 * replace or delete single records. An edit of a photo or video is written before the site has
 * answered and is undone field by field if it is refused. Records embedded in posts are merged
 * into the known ones.
 */
import type { Map } from 'immutable';
import type { Activity, AlbumRecord, MediaRecord } from '@/api/records';
import type { Action, ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord } from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
import { on } from '@/store/slice';
import type { MediaUpdates } from '../photos/actions';
import { albumsGone, photosGone } from './actions';

type Media = Map<string, MediaRecord>;
type Albums = Map<string, AlbumRecord>;

/** The answer to a post's report has the post's number, so only a photo that it embeds is marked. */
const afterReport = (media: Media, { response = {} }: ActionOf<'REPORT_CONTENT_SUCCESS'>) => {
  const { item_type: kind = '', item_id, hide_sitewide, _embedded } = response;
  // Other kinds, and an answer without a response, leave the cache as it is.
  if (!['media', 'video', 'activity'].includes(kind)) return media;
  // For a photo or video, item_id is the record's own id and can be marked directly. An activity's
  // number could hit an unrelated photo, so that case goes on to the embedded record.
  if (hide_sitewide && kind !== 'activity')
    return changeRecord(media, item_id, (item) => ({ ...item, reported: true }));
  // A video is embedded under 'video'; for a photo and for an activity the first record under
  // 'media' is taken.
  const told = _embedded?.[kind === 'video' ? 'video' : 'media']?.[0];
  return changeRecord(media, told?.id, (item) => ({ ...item, can_report: told?.can_report, reported: told?.reported }));
};

interface Posts extends Action {
  response?: { entities?: { activities?: Record<string, Activity>; comments?: Record<string, Activity> } };
}

/** A post may bring a photo newer than the list did from which it is known. */
const asPosted = (media: Media, { response }: Posts) => {
  const { activities = {}, comments = {} } = response?.entities ?? {};
  // Gathers the items of posts and comments in one flat list. Both fields are tried, and whatever
  // is not an array is dropped: a post with two entries in bp_media_ids and no bp_videos adds two
  // items.
  const posted = [...Object.values(activities), ...Object.values(comments)]
    .flatMap(({ bp_media_ids, bp_videos }) => [bp_media_ids, bp_videos])
    .flatMap((items) => (Array.isArray(items) ? items : []));
  // The posted fields are laid over the known record, so fields that the post leaves out survive.
  // When an item occurs twice, the later one wins.
  return posted.reduce((all, item) => changeRecord(all, item.id, (known) => ({ ...known, ...item })), media);
};

/** A refused update leaves what has come from the site meanwhile. */
const takenBack = (cached: MediaRecord, before: MediaRecord, updates: MediaUpdates): MediaRecord => {
  // A copy, so the cached record itself is not changed. The loose type allows reading and writing
  // fields by a name known only at run time.
  const now: Partial<Record<string, unknown>> = { ...cached };
  const then: Partial<Record<string, unknown>> = { ...before };
  // A field goes back only if it still holds the value from the update. If a title went from A to
  // B and is still B, it becomes A again; if an answer has meanwhile made it C, it stays C.
  for (const [field, value] of Object.entries(updates)) if (now[field] === value) now[field] = then[field];
  return now as unknown as MediaRecord;
};

const mediaFields = ['title', 'description', 'privacy', 'visibility', 'album_id'] as const;

/**
 * An edit runs through LOADING and then SUCCESS or FAILURE. On success, as after a change or
 * deletion of a poster, the action's photo replaces the cached record as a whole.
 */
export const mediaCache = createByIdCache<MediaRecord>('mediaCache', mediaFields, (answered) => ({
  // The second argument is the starting value for an id that is not cached, so the edit shows for
  // that photo too.
  [ActionTypes.MEDIA_UPDATE_LOADING]: (media, { photo, updates }) =>
    media.update(String(photo.id), photo, (cached) => ({ ...cached, ...updates })),
  // Here photo is the record to return to. Without updates there are no fields to compare, so it
  // is put back whole.
  [ActionTypes.MEDIA_UPDATE_FAILURE]: (media, { photo, updates }) =>
    media.update(String(photo.id), photo, (cached) => (updates ? takenBack(cached, photo, updates) : photo)),
  ...on(
    [ActionTypes.MEDIA_UPDATE_SUCCESS, ActionTypes.VIDEO_THUMB_REPLACE_SUCCESS, ActionTypes.VIDEO_THUMB_DELETE_SUCCESS],
    (media: Media, { photo }) => changeRecord(media, photo.id, () => photo),
  ),
  ...answered(
    [
      ActionTypes.PHOTOS_REQUEST_SUCCESS,
      ActionTypes.GROUP_PHOTOS_REQUEST_SUCCESS,
      ActionTypes.GROUP_VIDEOS_REQUEST_SUCCESS,
      ActionTypes.PROFILE_PHOTOS_REQUEST_SUCCESS,
      ActionTypes.PROFILE_VIDEOS_REQUEST_SUCCESS,
      ActionTypes.GLOBAL_PHOTOS_FETCH_SUCCESS,
      ActionTypes.GLOBAL_VIDEOS_FETCH_SUCCESS,
      ActionTypes.ALBUM_PHOTOS_FETCH_SUCCESS,
      ActionTypes.HOSTED_PHOTOS_FETCH_SUCCESS,
      ActionTypes.HOSTED_VIDEOS_FETCH_SUCCESS,
      ActionTypes.PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS,
      ActionTypes.GROUP_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS,
      ActionTypes.REFRESH_PHOTOS_CACHE,
    ],
    ({ response }) => response?.entities?.photos,
  ),
  ...on<Media, string>(
    [
      ActionTypes.ACTIVITIES_FETCH_SUCCESS,
      ActionTypes.PROFILE_ACTIVITIES_FETCH_SUCCESS,
      ActionTypes.GROUP_ACTIVITIES_FETCH_SUCCESS,
      ActionTypes.ACTIVITY_FETCH_SUCCESS,
      ActionTypes.PHOTO_ACTIVITY_FETCH_SUCCESS,
    ],
    asPosted,
  ),
  // Replaces the record instead of merging, so fields that the action's photo lacks are not kept.
  [ActionTypes.SELECT_SINGLE_PHOTO_SUCCESS]: (media, { photo }) =>
    changeRecord(media, photo.id, () => ({ ...photo, is_selected: true })),
  ...on(photosGone, (media: Media, { photoIds }) => media.deleteAll(photoIds.map(String))),
  [ActionTypes.REPORT_CONTENT_SUCCESS]: afterReport,
}));

/**
 * Actions that may come without an album leave the cache alone in that case. When photos are
 * deleted from an album, its total is lowered and they are taken out of medias: a total of 12 less
 * two photos is 10. Ids are compared as strings there, so 5 matches '5'.
 */
export const albumsCache = createByIdCache<AlbumRecord>('albumsCache', ['title', 'privacy'], (answered) => ({
  ...answered(
    [
      ActionTypes.PROFILE_PHOTOS_ALBUM_REQUEST_SUCCESS,
      ActionTypes.GROUP_PHOTOS_ALBUM_REQUEST_SUCCESS,
      ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS,
      ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS,
      ActionTypes.REFRESH_ALBUMS_CACHE,
    ],
    ({ response }) => response?.entities?.albums,
  ),
  ...on(
    [
      ActionTypes.PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS,
      ActionTypes.GROUP_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS,
      ActionTypes.ALBUM_PHOTOS_FETCH_SUCCESS,
    ],
    (albums: Albums, { albumId, album }) => (album ? changeRecord(albums, albumId, () => album) : albums),
  ),
  ...on(albumsGone, (albums: Albums, { albumIds }) => albums.deleteAll(albumIds)),
  // Uses set, so the edited album is stored even if it was not cached before. Without an albumId
  // nothing changes.
  [ActionTypes.ALBUM_EDIT_SUCCESS]: (albums, { albumId, album }) =>
    albumId ? albums.set(String(albumId), album) : albums,
  ...on(
    [ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_SUCCESS, ActionTypes.GROUP_ALBUM_DELETE_PHOTO_SUCCESS],
    (albums: Albums, { albumId, photoIds }) =>
      changeRecord(albums, albumId, (album) =>
        album.media
          ? {
              ...album,
              media: {
                ...album.media,
                total: Number(album.media.total) - photoIds.length,
                medias: album.media.medias?.filter(({ id }) => !photoIds.map(String).includes(String(id))),
              },
            }
          : album,
      ),
  ),
}));
