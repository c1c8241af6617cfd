import type { Activity, MediaRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord } from '@/store/lists';
import { on } from '@/store/slice';
import type { ActivityRecords } from './record';

/** What this cache reads of the actions on photos and videos. */
interface MediaAction extends Action {
  response?: {
    entities?: Partial<{
      photos: Record<string, MediaRecord>;
      activities: Record<string, Activity>;
      comments: Record<string, Activity>;
    }>;
  };
  photo?: MediaRecord;
  activityIds?: (Id | undefined)[];
  parentActivityId?: Id;
}

const withEmbeddedPosts = (records: ActivityRecords, { response }: MediaAction) =>
  records.merge(
    Object.values(response?.entities?.photos ?? {}).flatMap(({ activity_id, _embedded }): [string, Activity][] => {
      const post = _embedded?.activity?.[0];
      return typeof post?.id === 'number' ? [[String(activity_id), post]] : [];
    }),
  );

const replaceIn = (
  records: ActivityRecords,
  id: Id | undefined,
  list: 'bp_videos' | 'bp_media_ids',
  photo: MediaRecord,
) =>
  changeRecord(records, id, (post) =>
    post[list] ? { ...post, [list]: post[list].map((one) => (one.id === photo.id ? photo : one)) } : post,
  );

/** Each photo of a post has an activity of its own. The post goes with its last photo. */
function withoutPhoto(records: ActivityRecords, id: Id, parentId?: Id) {
  if (!parentId) return records.delete(String(id));
  const post = records.get(String(parentId));
  if (!post) return records;
  const others = (list?: MediaRecord[]) => (list ?? []).filter(({ activity_id }) => !isSameId(activity_id, id));
  const [bp_videos, bp_media_ids] = [others(post.bp_videos), others(post.bp_media_ids)];
  return bp_videos.length + bp_media_ids.length > 0
    ? records.set(String(parentId), { ...post, bp_videos, bp_media_ids })
    : records.delete(String(parentId));
}

/** How the activity cache follows what is done to photos and videos. */
export const mediaChanges = {
  ...on([ActionTypes.PHOTO_ACTIVITY_FETCH_SUCCESS], (records: ActivityRecords, { response }: MediaAction) =>
    records.merge(response?.entities?.activities ?? {}, response?.entities?.comments ?? {}),
  ),
  ...on(
    [
      ActionTypes.GLOBAL_PHOTOS_FETCH_SUCCESS,
      ActionTypes.PROFILE_PHOTOS_REQUEST_SUCCESS,
      ActionTypes.GROUP_PHOTOS_REQUEST_SUCCESS,
      ActionTypes.ALBUM_PHOTOS_FETCH_SUCCESS,
      ActionTypes.GLOBAL_VIDEOS_FETCH_SUCCESS,
      ActionTypes.PROFILE_VIDEOS_REQUEST_SUCCESS,
      ActionTypes.GROUP_VIDEOS_REQUEST_SUCCESS,
    ],
    withEmbeddedPosts,
  ),
  ...on([ActionTypes.MEDIA_UPDATE_SUCCESS], (records: ActivityRecords, { photo }: MediaAction) =>
    photo
      ? replaceIn(records, photo.activity_id, photo.type === 'video' ? 'bp_videos' : 'bp_media_ids', photo)
      : records,
  ),
  ...on(
    [ActionTypes.VIDEO_THUMB_REPLACE_SUCCESS, ActionTypes.VIDEO_THUMB_DELETE_SUCCESS],
    (records: ActivityRecords, { photo, parentActivityId }: MediaAction) =>
      photo ? replaceIn(records, parentActivityId || photo.activity_id, 'bp_videos', photo) : records,
  ),
  ...on(
    [ActionTypes.PHOTOS_DELETE_SUCCESS],
    (records: ActivityRecords, { activityIds, parentActivityId }: MediaAction) =>
      (activityIds ?? []).reduce((rest, id) => (id ? withoutPhoto(rest, id, parentActivityId) : rest), records),
  ),
};
