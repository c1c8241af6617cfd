/*
 * Reduces actions into one map of posts and comments, keyed by id as a string. Loaded pages are
 * merged in, while edits and likes change a record at their loading action and note the earlier
 * values in `told`, from which a failure restores them. Pins, mutes, closed comments and deletions
 * wait for success. `put` may create an entry, as when comments load before their post, whereas
 * `change` is for entries that exist. The handlers return new maps and records and leave the old
 * ones untouched.
 */
import { isSameId, type Id } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord, onBlock } from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
import { BlockTypes } from '@/store/records/contentBlocks';
import { integer } from '@/store/viewModels/shared';
import {
  ActivityTypes,
  BuddyPressComponents,
  CloseCommentStatus,
  defaultFilter,
  MuteStatus,
  PinStatus,
} from '../constants';
import { likeFields, withConfirmedLike, withLike, withoutLike } from './likes';
import { mediaChanges } from './media';
import { idOfComment, withTold, type ActivityRecord, type ActivityRecords } from './record';

/** Sets fields, also of a record that isn't cached yet. */
const put = (records: ActivityRecords, id: Id, fields: Partial<ActivityRecord>) =>
  records.update(String(id), (record) => ({ id: Number(id), ...record, ...fields }));

/** Sets fields of a cached record only. */
const change = (records: ActivityRecords, id: Id | undefined, fields: Partial<ActivityRecord>) =>
  changeRecord(records, id, (record) => ({ ...record, ...fields }));

/**
 * `primary_item_id` is a group's id just for posts of the groups component, so for others the
 * answer is undefined, which `pinned` reads as standing outside groups.
 */
const groupOf = ({ component, primary_item_id }: ActivityRecord) =>
  component === BuddyPressComponents.groups ? primary_item_id : undefined;

/** The main feed and each group have one pinned post. */
function pinned(records: ActivityRecords, { id, action, filter, groupId }: ActionOf<'ACTIVITY_PIN_SUCCESS'>) {
  // The action may lack the group, in which case the post's own `primary_item_id` stands in. Under
  // a filter that is neither the default nor groups, no other post is unpinned.
  const group = groupId || records.get(String(id))?.primary_item_id;
  const isInSameFeed = (other: ActivityRecord) =>
    filter === defaultFilter
      ? !groupOf(other)
      : filter === BuddyPressComponents.groups && isSameId(groupOf(other), group);
  const unpinned = records.filter((other) => other.is_pinned && isInSameFeed(other));
  // The earlier pins are cleared first and the chosen post is set last, because it may be among
  // those cleared. With 7 pinned, pinning 9 leaves 7 false and 9 true.
  return change(records.merge(unpinned.map((other) => ({ ...other, is_pinned: false }))), id, {
    is_pinned: action === PinStatus.pin,
  });
}

/** A comment goes with its replies, and all that it stood under count that many fewer. */
function deleted(
  records: ActivityRecords,
  { id, response: { deleted, previous } }: ActionOf<'ACTIVITY_DELETE_SUCCESS'>,
) {
  // Without an explicit `true` the site has not deleted it, and the cache stays as it was.
  if (deleted !== true) return records;
  let rest = records.delete(String(id));
  if (previous?.type !== ActivityTypes.activityComment) return rest;

  // The secondary id names what the comment answers, the primary id its post. For a direct answer
  // to the post both are the same, and the Set keeps that post from being counted down twice.
  const above = new Set([previous.secondary_item_id, previous.primary_item_id]);
  // A Set being looped over also visits what is added meanwhile, so each parent comment adds its
  // own parent and the walk climbs to the post. Parents that aren't cached are passed over.
  for (const parentId of above) {
    const parent = rest.get(String(parentId));
    if (!parent) continue;
    if (parent.type === ActivityTypes.activityComment) above.add(parent.secondary_item_id);
    // A comment with 2 replies takes 3 off: a parent that counted 5 now counts 2. The floor of 0
    // covers a cached count that was too low. Higher up the filter finds nothing to remove, as the
    // comment is listed under its direct parent.
    rest = change(rest, parentId, {
      comment_count: Math.max(integer(parent.comment_count) - integer(previous.comment_count) - 1, 0),
      comments: (parent.comments ?? []).filter((entry) => !isSameId(idOfComment(entry), id)),
    });
  }
  return rest;
}

function withCommentPage(records: ActivityRecords, { activity, response }: ActionOf<'ACTIVITY_COMMENT_SUCCESS'>) {
  const { comments: ids, level_comment_count } = response.result;
  // Entries may be whole records or bare ids, so they are compared through `idOfComment`.
  const known = records.get(String(activity.id))?.comments ?? [];
  const isNew = (id: Id) => !known.some((entry) => isSameId(idOfComment(entry), id));
  // Known comments keep their place and new ones follow. An empty page adds nothing and marks the
  // thread as having no more.
  return put(records, activity.id, {
    commentsLoading: false,
    comments: [...known, ...ids.filter(isNew)],
    level_comment_count,
    isThereAnyMoreComments: ids.length > 0,
  }).merge(response.entities.comments);
}

/** Forum replies, photos and videos count their ids apart from activities: theirs is the activity that tells of them. */
function reported(records: ActivityRecords, { response }: ActionOf<'REPORT_CONTENT_SUCCESS'>) {
  if (!response) return records;
  const { item_type: type, item_id: id, hide_sitewide, _embedded } = response;
  const told = _embedded?.[type === 'forum_reply' ? 'reply' : 'activity']?.[0];
  // Content hidden for the whole site is marked as reported outright. Otherwise the flags come
  // from the embedded record, and without one there is nothing to set.
  const marks = hide_sitewide ? { reported: true } : told && { can_report: told.can_report, reported: told.reported };
  if (!marks) return records;

  // When the content is hidden, the reported id itself is used, so the embedded record may be
  // absent.
  if (type === 'activity' || type === 'activity_comment') return change(records, hide_sitewide ? id : told?.id, marks);
  if (type === 'media' || type === 'video') {
    // Finds the photo or video among the attachments of cached posts, whose `activity_id` serves
    // when the answer embeds no activity.
    const attached = ({ bp_media_ids, bp_videos }: ActivityRecord) => [...(bp_media_ids ?? []), ...(bp_videos ?? [])];
    const photo = records
      .valueSeq()
      .flatMap(attached)
      .find((one) => isSameId(one.id, id));
    return change(records, told?.id ?? photo?.activity_id, marks);
  }
  if (type !== 'forum_reply') return records;
  // In a group's forum the first id is the group's.
  const replyOf = (post: ActivityRecord) => (groupOf(post) ? post.secondary_item_id : post.primary_item_id);
  // For a group post with primary id 3 and secondary id 40, a report on reply 40 matches, while
  // one on reply 3 does not.
  const own = records.find((post) => post.type === ActivityTypes.bbpReplyCreate && isSameId(replyOf(post), id));
  return change(records, own?.id, marks);
}

/** A feed may load while one of its posts is open over it, which keeps the comments that it has paged through. */
const withThread = (cached: Partial<ActivityRecord> = {}, post: ActivityRecord): ActivityRecord => {
  const { comments, commentsLoading, commentsFailed, isThereAnyMoreComments, hideLoadMore } = cached;
  const thread = { comments, commentsLoading, commentsFailed, isThereAnyMoreComments, hideLoadMore };
  // `commentsLoading` is set as soon as comments are first asked for. While it is undefined there
  // is no paged thread to protect, and the loaded post is taken whole.
  return commentsLoading === undefined ? post : { ...post, ...thread };
};

/** What an edit changes ahead of the site's answer. */
const editFields = ['content', 'privacy'] as const;

/** What a member changes of a post or a comment. */
const ownFields = [
  ...likeFields,
  ...editFields,
  'bp_media_ids',
  'bp_videos',
  'bp_documents',
  'comment_count',
  'is_receive_notification',
  'is_comment_closed',
  'comment_closed_notice',
] as const;

/** Every post and comment that was loaded, by id. Feeds hold only ids. */
export const activitiesCache = createByIdCache<ActivityRecord>('activitiesCache', ownFields, (answered) => ({
  ...answered(
    [
      ActionTypes.ACTIVITIES_FETCH_SUCCESS,
      ActionTypes.ACTIVITY_NEW_SUCCESS,
      ActionTypes.PROFILE_ACTIVITIES_FETCH_SUCCESS,
      ActionTypes.SCHEDULE_ACTIVITIES_FETCH_SUCCESS,
      ActionTypes.GROUP_ACTIVITIES_FETCH_SUCCESS,
    ],
    ({ response }) => response.entities?.activities,
    { join: withThread },
  ),
  ...answered([ActionTypes.ACTIVITY_FETCH_SUCCESS], ({ response }) => response.entities?.activities),
  ...answered(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }) => (block?.type === BlockTypes.PLEXARN_ACTIVITY ? response.entities.activities : undefined),
    { join: withThread },
  ),
  ...mediaChanges,

  // An edit and a like show at once; a failure brings back what was there.
  [ActionTypes.ACTIVITY_UPDATE_LOADING]: (records, { activity, updates }) =>
    changeRecord(records, activity.id, (record) => ({
      ...record,
      told: { content: record.content, privacy: record.privacy, ...record.told },
      content: updates.content === undefined ? record.content : { ...record.content, rendered: updates.content },
      privacy: updates.privacy || record.privacy,
    })),
  // Puts back content and privacy alone; the notes of a like still on its way remain in `told`.
  [ActionTypes.ACTIVITY_UPDATE_FAILURE]: (records, { activity }) =>
    changeRecord(records, activity.id, (record) => withTold(record, editFields)),
  // The answer doesn't hold the comments that were loaded page by page.
  [ActionTypes.ACTIVITY_UPDATE_SUCCESS]: (records, { activity }) => {
    const cached = records.get(String(activity.id));
    // The edit's notes are dropped from `told` without being restored, since the answer now holds
    // the valid values.
    return put(records, activity.id, {
      ...activity,
      comments: cached?.comments ?? activity.comments,
      told: cached && withTold(cached, editFields).told,
    });
  },
  [ActionTypes.ACTIVITY_FAVORITE_LOADING]: (records, { id, action, reaction }) =>
    changeRecord(records, id, (record) => withLike(record, action, reaction)),
  // An answer to an earlier like is noted in `told` while later ones are pending, so the display
  // doesn't jump back.
  [ActionTypes.ACTIVITY_FAVORITE_SUCCESS]: (records, { id, response }) =>
    changeRecord(records, id, (record) => withConfirmedLike(record, response)),
  [ActionTypes.ACTIVITY_FAVORITE_FAIL]: (records, { id }) => changeRecord(records, id, withoutLike),

  [ActionTypes.ACTIVITY_PIN_SUCCESS]: pinned,
  [ActionTypes.ACTIVITY_NOTIFICATION_STATUS_SUCCESS]: (records, { id, action }) =>
    change(records, id, { is_receive_notification: action !== MuteStatus.mute }),
  [ActionTypes.ACTIVITY_COMMENT_CLOSE_SUCCESS]: (records, { id, action, data }) => {
    const isClosed = action === CloseCommentStatus.close;
    // Reopening clears the notice, so the old sentence can't show beside open comments.
    return change(records, id, { is_comment_closed: isClosed, comment_closed_notice: isClosed ? data : null });
  },
  [ActionTypes.ACTIVITY_DELETE_SUCCESS]: deleted,
  [ActionTypes.REPORT_CONTENT_SUCCESS]: reported,
  ...onBlock<ActivityRecord>(({ user_id }) => user_id),

  // The thread arrives complete, so its list replaces the paged one and `hideLoadMore` is set.
  // `secondary_item_id` of the reply picks the record that receives them.
  [ActionTypes.ACTIVITY_REPLY_SUCCESS]: (records, { reply, comments, activityMap }) =>
    change(records, reply?.secondary_item_id, {
      comment_count: Object.keys(activityMap).length,
      comments,
      hideLoadMore: true,
    }).merge(activityMap),
  // Clears an earlier failure, so a retry shows as loading.
  [ActionTypes.ACTIVITY_COMMENT_LOADING]: (records, { activity }) =>
    put(records, activity.id, { commentsLoading: true, commentsFailed: false }),
  // The comments loaded so far are kept, and a further try can continue from them.
  [ActionTypes.ACTIVITY_COMMENT_FAILURE]: (records, { activity }) =>
    put(records, activity.id, { commentsLoading: false, commentsFailed: true }),
  // Leaves the loading flags alone; the next page then fills an empty list.
  [ActionTypes.ACTIVITY_COMMENT_RESET]: (records, { activity }) => put(records, activity.id, { comments: [] }),
  [ActionTypes.ACTIVITY_COMMENT_SUCCESS]: withCommentPage,
}));
