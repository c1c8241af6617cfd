/*
 * Keeps cached posts in step with their photos, videos and documents, of which a post holds copies
 * in `bp_media_ids`, `bp_videos` and `bp_documents`. `mediaChanges` maps action types to functions
 * from the whole map of records to the next one, and is spread into the handlers of the activity
 * cache. Loaded media bring embedded posts to merge, an update changes the copy, and a deletion
 * takes out the copy and sometimes the post with it.
 */
import type { Activity, DocumentRecord, MediaRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { shortContent } from '@/lib/text';
import { albumsGone, photosGone } from '@/media/records/actions';
import type { Action, ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord } from '@/store/lists';
import { on } from '@/store/slice';
import type { ActivityRecord, ActivityRecords } from './record';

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
  photoIds?: Id[];
  albumIds?: Id[];
  activityIds?: (Id | undefined)[];
  /**
   * For a changed video thumbnail this id goes before the video's own `activity_id`.
   */
  parentActivityId?: Id;
}

/** An embedded record is short: what it lacks stays, but for the written text where another one is shown by now. */
const withShort = (known: ActivityRecord | undefined, post: Activity): ActivityRecord => {
  // A post without content counts as having the same text, so the known content survives. With a
  // new text the content is replaced whole, lest fields belonging to the old text stay beside it.
  const isSameText = !post.content || post.content.rendered === known?.content?.rendered;
  return { ...known, ...post, content: isSameText ? { ...known?.content, ...post.content } : post.content };
};

const withEmbeddedPosts = (records: ActivityRecords, { response }: MediaAction) =>
  records.merge(
    Object.values(response?.entities?.photos ?? {}).flatMap(
      ({ activity_id, _embedded }): [string, ActivityRecord][] => {
        const post = _embedded?.activity?.[0];
        // The entry is keyed by the photo's `activity_id`, not by the id of the embedded post.
        const id = String(activity_id);
        // `flatMap` removes one level of arrays, so the double brackets leave the pair of key and
        // record that `merge` takes. An empty array skips a photo without a usable post.
        return typeof post?.id === 'number' ? [[id, withShort(records.get(id), post)]] : [];
      },
    ),
  );

/**
 * Lays the changed photo over the copy with the same id, so fields missing from the answer stay. A
 * post without that list is left as it is.
 */
const replaceIn = (
  records: ActivityRecords,
  id: Id | undefined,
  list: 'bp_videos' | 'bp_media_ids',
  photo: MediaRecord,
) =>
  changeRecord(records, id, (post) =>
    post[list]
      ? { ...post, [list]: post[list].map((one) => (one.id === photo.id ? { ...one, ...photo } : one)) }
      : post,
  );

/** Whether a post has more to show than its photos. */
const hasMore = ({ content, bp_documents }: ActivityRecord) =>
  shortContent(content?.rendered) !== '' || (Array.isArray(bp_documents) && bp_documents.length > 0);

/** A photo has an activity of its own, or shares its post's with the others. A post of photos alone goes with the last. */
function withoutPhotos(records: ActivityRecords, { photoIds = [], albumIds = [], activityIds = [] }: MediaAction) {
  // Ids become strings on both sides, since a Set holds 12 and '12' to be different.
  const [photos, albums] = [new Set(photoIds.map(String)), new Set(albumIds.map(String))];
  const isGone = ({ id, album_id }: MediaRecord) => photos.has(String(id)) || albums.has(String(album_id));
  const others = (list: MediaRecord[] | undefined) => (list ?? []).filter((one) => !isGone(one));
  const isWith = (list: MediaRecord[] | undefined) => list?.some(isGone) ?? false;
  // Collected before anything is removed, as both loops below depend on it.
  const carrying = records.filter((post) => isWith(post.bp_media_ids) || isWith(post.bp_videos));
  return records.withMutations((rest) => {
    // A post that carries one of the photos is left to the next loop, which may keep it.
    for (const id of activityIds) if (id && !carrying.has(String(id))) rest.delete(String(id));
    for (const [id, post] of carrying) {
      const [bp_videos, bp_media_ids] = [others(post.bp_videos), others(post.bp_media_ids)];
      // With photos 1 and 2, losing 1 leaves the post with 2. Losing 2 as well deletes it, unless
      // it has text or documents.
      if (bp_videos.length + bp_media_ids.length > 0 || hasMore(post))
        rest.set(id, { ...post, bp_videos, bp_media_ids });
      else rest.delete(id);
    }
  });
}

/** Puts others, or none, in the place of a post's document. Its `activity_id` need not be that post's. */
function replaceDocument(records: ActivityRecords, { id, type }: DocumentRecord, others: DocumentRecord[]) {
  // An entry with the same id but another type is not the one meant.
  const isIt = (one: DocumentRecord) => one.id === id && one.type === type;
  // The search ends at the first post that holds the document.
  const postId = records.findKey(({ bp_documents }) => Array.isArray(bp_documents) && bp_documents.some(isIt));
  // `flatMap` puts the contents of `others` in the entry's place, so an empty list takes it out.
  return changeRecord(records, postId, (post) => ({
    ...post,
    bp_documents: post.bp_documents?.flatMap((one) => (isIt(one) ? others : one)),
  }));
}

/** How the activity cache follows what is done to photos, videos and documents. */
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
  ...on([...photosGone, ...albumsGone], withoutPhotos),
  [ActionTypes.DOCUMENT_UPDATE_SUCCESS]: (
    records: ActivityRecords,
    { document }: ActionOf<'DOCUMENT_UPDATE_SUCCESS'>,
  ) => replaceDocument(records, document, [document]),
  // The deleted document comes back as `previous`, which supplies the id and type to look for.
  [ActionTypes.DOCUMENT_DELETE_SUCCESS]: (
    records: ActivityRecords,
    { response }: ActionOf<'DOCUMENT_DELETE_SUCCESS'>,
  ) => replaceDocument(records, response.previous, []),
};
