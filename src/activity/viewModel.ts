/*
 * Turns an activity record, as the site sends it and the cache keeps it, into the object that the
 * screens show, with a default for most of what may be absent. `activityToViewModel` takes the
 * options once and gives back a converter, which calls itself for the comments, joins them to the
 * fields that `build` makes and hands the whole to the customer's filter. Reading and writing meet
 * in the result: its `actions` close over the store's bound actions and turn an editor's values
 * into the arguments of a request.
 */
import type { Map } from 'immutable';
import type { Activity, MemberRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { durationToDaysHours, formatDate, readDate } from '@/lib/dates';
import { isSameId, type Id } from '@/lib/id';
import { rememberRecord } from '@/lib/remember';
import { siteNow } from '@/lib/siteClock';
import { titleTrim } from '@/lib/text';
import { getGamipressBadgeData } from '@/members/gamification/badges';
import type { AppConfig, ShownBadges } from '@/store/config';
import { integer, type OpenProfile } from '@/store/viewModels/shared';
import type { activityActions, ActivityRef } from './actions';
import type { ActivityRecord } from './cache/record';
import { ActivityStatus, ActivityTypes, BuddyPressComponents } from './constants';
import { groupFields, type SubmitPost } from './draft';
import { formatSchedule } from './scheduleText';

type Actions = Pick<typeof activityActions, 'activityReplyRequest' | 'activityUpdateRequest'>;
/**
 * Drops the first two parameters, the ids that `reply` works out itself. The rest follows the
 * action's own signature, so a change there shows up as a type error in `reply`.
 */
type ReplyValues = Parameters<Actions['activityReplyRequest']> extends [unknown, unknown, ...infer Rest] ? Rest : never;

/**
 * The converter closes over these options when it is made. Another user, language or list needs a
 * new converter, not a changed object.
 */
export interface ActivityViewOptions {
  config: Pick<AppConfig, 'language'>;
  /** Bound to the store. */
  actions: Actions;
  currentUser?: { id?: Id } | null;
  /** On their own profile, a member's name leads nowhere. */
  isProfileList?: boolean;
  /**
   * Without it, a tap on the author does nothing.
   */
  toUserBasedOnSettings?: OpenProfile;
  shouldRetrieveGamipressBadges?: ShownBadges;
  /**
   * Keyed by the id as text, which is why `build` looks members up with `String(user_id)`.
   */
  users?: Map<string, MemberRecord>;
}

/** The site sends null, false or an empty text in the place of an empty list. */
const listOf = <Item>(items: Item[] | undefined) => (Array.isArray(items) ? items : []);

/**
 * Tries four sources in turn: the embedded user whose id matches `user_id`, the `user` field, the
 * bare `user_id` with `name`, and last the first embedded user, whoever that is. The id is 0 if
 * none of them has one.
 */
function authorOf({
  user,
  user_id,
  name,
  user_avatar,
  _embedded,
}: Activity): Partial<MemberRecord> & { id: number; name: string } {
  const embedded = listOf(_embedded?.user);
  const author = embedded.find(({ id }) => isSameId(id, user_id));
  // `name` comes after the spread so that the trimmed profile name wins over a `name` of the
  // embedded record. This is the one branch that keeps the embedded record's own avatars.
  if (author) return { ...author, name: titleTrim(author.profile_name) };
  const avatar_urls = { full: user_avatar?.full ?? '', thumb: user_avatar?.thumb ?? '' };
  if (user) return { id: user.user_id ?? 0, name: titleTrim(user.profile_name), avatar_urls };
  // Both are needed: an id of 0 or an empty name falls through to the last resort.
  if (user_id && name) return { id: user_id, name: titleTrim(name), avatar_urls };
  return { id: embedded[0]?.id ?? 0, name: titleTrim(embedded[0]?.profile_name), avatar_urls };
}

/**
 * Neither function sends anything by itself; each gives back the one that does. In `edit`, later
 * spreads win, so `extraFields` can replace what `groupFields` or the named values set. A `gif`
 * that is undefined leaves `media_gif` out of the request altogether.
 */
const writersOf = ({ activityReplyRequest, activityUpdateRequest }: Actions) => ({
  /** Gives the function that sends the comment. */
  reply:
    (
      item: ActivityRef & { type?: string },
      ...[content, medias, videos, files, gif, preview, blogId = 0]: ReplyValues
    ) =>
    () => {
      // The request needs both the item that is answered and the post it belongs to. Comment 12
      // under post 5 gives 12 and 5; post 5 itself gives 5 and 5. A comment whose `parentId` is 0
      // or absent counts as its own post.
      const post = (item.type === ActivityTypes.activityComment && item.parentId) || item.id;
      return activityReplyRequest(item.id, post, content, medias, videos, files, gif, preview, blogId);
    },
  /** Gives the post editor's `submit`. */
  edit:
    (item: ActivityRef): SubmitPost =>
    (content, medias, videos, files, _mediaType, gif, extraFields, groupId, privacy, date) =>
      activityUpdateRequest(item, {
        content,
        medias,
        videos,
        files,
        privacy,
        date,
        ...groupFields(groupId),
        ...extraFields,
        // An empty record removes an earlier GIF.
        ...(gif !== undefined && { media_gif: gif?.url ? gif : { url: '', mp4: '' } }),
      }),
});

/**
 * Makes everything but `children`, which the converter adds. `ActivityViewModel` is derived from
 * what this returns, so a field added here is in the type at once. The age in `dateRecordedLong`
 * is reckoned at the moment of building, against the site's clock.
 */
function build(record: ActivityRecord, options: ActivityViewOptions) {
  const { config, currentUser, isProfileList, toUserBasedOnSettings, shouldRetrieveGamipressBadges, users } = options;
  const { type, date, user_id, activity_data: data, feature_media: picture } = record;
  const isMine = isSameId(user_id, currentUser?.id);
  // Just the first embedded topic counts, and it is passed on only if it has an id.
  const topic = record._embedded?.topic?.[0];
  return {
    id: record.id,
    action: record.title ?? '',
    component: record.component ?? '',
    type,
    link: record.link,
    parentId: record.primary_item_id ?? 0,
    firstParentId: record.secondary_item_id ?? 0,
    privacy: record.privacy,

    user: authorOf(record),
    name: record.name ?? '',
    avatarUrl: record.user_avatar?.thumb ?? '',
    isMine,
    authorClick: () => {
      // An author without an id can't be opened. A member's own name is dead only in their own
      // profile's list; in other lists it still leads to the profile.
      if (user_id && !(isProfileList && isMine)) toUserBasedOnSettings?.(undefined, { id: user_id });
    },
    gamipressBadges: getGamipressBadgeData(shouldRetrieveGamipressBadges, users?.get(String(user_id))),

    content: record.content?.rendered ?? '',
    raw: record.content?.raw ?? '',
    contentStripped: record.content_stripped ?? '',
    preview: record.preview_data ?? '',
    linkEmbedUrl: record.link_embed_url ?? '',
    media: listOf(record.bp_media_ids),
    videos: listOf(record.bp_videos),
    documents: listOf(record.bp_documents),
    platformMedia: listOf(record.platform_media),
    gif: record.media_gif ?? {},
    featureMedia: picture,
    feature_media: picture
      ? { attachment_data: picture, large: picture, full: picture, thumb: picture, date_created: date }
      : undefined,
    topicObject: topic?.id ? topic : undefined,

    date: date ?? '',
    dateRecorded: date ? formatDate(config.language)(date) : '',
    dateRecordedLong: durationToDaysHours(siteNow() - readDate(date ?? '').getTime()),
    scheduleDate: date ? formatSchedule(config.language, date) : '',

    isSchedulePost: record.activity_status === ActivityStatus.scheduled,
    isBlogPost: record.component === 'blogs',
    isGroupPost: record.component === BuddyPressComponents.groups,
    isDiscussionActivity: type === ActivityTypes.bbpTopicCreate || type === ActivityTypes.bbpReplyCreate,
    canQuickReply: type === ActivityTypes.bbpTopicCreate,
    is_edited: record.is_edited ?? false,
    is_pinned: record.is_pinned ?? false,
    is_muted: record.is_receive_notification === false,
    is_comment_closed: record.is_comment_closed ?? false,
    comment_closed_notice: record.comment_closed_notice ?? '',

    can_comment: record.can_comment ?? '',
    can_delete: record.can_delete ?? '',
    can_favorite: record.can_favorite ?? '',
    can_edit: record.can_edit ?? false,
    can_pin: record.can_pin ?? false,
    can_mute: record.can_toggle_notification ?? false,
    can_close_comment: record.can_close_comment ?? false,
    can_report: record.can_report ?? false,
    reported: record.reported ?? false,
    report_button_text: record.report_button_text ?? '',
    report_type: record.report_type ?? '',

    isFavorite: record.favorited ?? '',
    favoriteCount: integer(record.favorite_count),
    reactionId: record.reacted_id || 0,
    reactedNames: record.reacted_names || '',
    reactedCounts: listOf(record.reacted_counts),
    commentCount: integer(record.comment_count),
    levelCommentCount: integer(record.level_comment_count),
    commentsLoading: record.commentsLoading ?? false,
    commentsFailed: record.commentsFailed ?? false,

    activityData: data && {
      canEditPrivacy: data.can_edit_privacy,
      albumId: data.album_id,
      groupId: data.group_id,
      groupName: data.group_name,
      folderId: data.folder_id,
      profileMedia: data.profile_media,
      groupMedia: data.group_media,
      profileDocument: data.profile_document,
      groupDocument: data.group_document,
    },
    commentAttachmentPermissions: {
      uploadMedia: record.comment_upload_media,
      uploadVideo: record.comment_upload_video,
      uploadDoc: record.comment_upload_document,
      uploadGif: record.comment_upload_gif,
      uploadEmoji: record.comment_upload_emoji,
    },
    actions: writersOf(options.actions),
  };
}

/**
 * `children` is declared by hand because the type refers to itself, which `build` can't express.
 */
export interface ActivityViewModel extends ReturnType<typeof build> {
  children: ActivityViewModel[];
}

/** The returned function remembers its results: a comment that hasn't changed keeps its view model. */
export function activityToViewModel(options: ActivityViewOptions) {
  // The type is written out because `convert` is used inside its own initializer, where TypeScript
  // can't infer it.
  const convert: (record: ActivityRecord) => ActivityViewModel = rememberRecord((record) => {
    // Entries that are no objects are left out: a list of one record and the number 4 gives one
    // child. Children come first, so the filter below sees a comment's whole subtree, already
    // filtered.
    const children = listOf(record.comments).flatMap((one) => (typeof one === 'object' ? [convert(one)] : []));
    // Read at each conversion and not when the converter is made, so a filter that is set in
    // between still applies to the records converted after it.
    const { activityToViewModelFilter } = getExternalCodeSetup().activitiesScreenApi;
    // What the filter returns is the view model that is kept and shown. It also gets the untouched
    // record, for fields that `build` doesn't carry over.
    return activityToViewModelFilter({ ...build(record, options), children }, record, options);
  });
  return convert;
}

/** The most given reactions. */
export const getLimitedReactedCounts = <Counted extends { count: number }>(
  counts: readonly Counted[] | undefined,
  most: number,
) => [...(counts ?? [])].sort((a, b) => b.count - a.count).slice(0, most);
