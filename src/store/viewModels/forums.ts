/*
 * Turns the records of forums, topics and replies into flat objects for screens: defaults fill the
 * gaps, counts become translated texts, and press handlers are bound to the record they were built
 * from. The costly fields, cleaned HTML and the hash, are mostly getters, so a list that does not
 * read them does not pay for them. A topic takes one step more than the others: `buildTopic` makes
 * the model, `writable` lets its getters be overwritten, and custom code's filter returns what the
 * caller receives.
 */
import { getExternalCodeSetup } from '@/hooks';
import type { Translate } from '@/i18n';
import type { Forum, ForumReply, ForumTopic } from '@/api/records';
import { rememberRecord } from '@/lib/remember';
import { fullContent, shortContent, titleTrim } from '@/lib/text';
import type { Id } from '@/lib/id';
import { memberToViewModel } from './members';
import { integer, titleOf, writable, type OpenProfile } from './shared';

/** Changes whenever the record does, so that its row renders again. */
const textOf = rememberRecord((record: ForumTopic | ForumReply) => JSON.stringify(record));

/**
 * Handlers are optional at both levels; a press without its handler does nothing.
 */
interface ForumOptions {
  t: Translate;
  largeAuthorAvatar?: boolean;
  forumActions?: {
    navigateToForum?: (id: Id) => unknown;
    subscribeForum?: (forum: Forum) => unknown;
    unsubscribeForum?: (forum: Forum) => unknown;
  };
  toUserBasedOnSettings?: OpenProfile;
}

export function forumToViewModel(
  forum: Forum,
  { t, largeAuthorAvatar = false, forumActions, toUserBasedOnSettings }: ForumOptions,
) {
  const { featured_media, user_permission } = forum;
  // The first embedded user counts as the author. Without one, name and avatar become empty texts
  // and the profile handler receives `undefined`.
  const author = forum._embedded?.user?.[0];
  return {
    id: forum.id,
    title: titleOf(forum.title),
    shortContent: forum.short_content ?? '',
    can_report: forum.can_report ?? false,
    reported: forum.reported ?? false,
    report_button_text: forum.report_button_text ?? '',
    report_type: forum.report_type ?? '',
    is_closed: forum.is_closed,
    author: {
      name: titleTrim(author?.name),
      avatar: author?.avatar_urls?.[largeAuthorAvatar ? 'full' : 'thumb'] ?? '',
    },
    date: forum.date_gmt,
    modified: forum.modified_gmt,
    lastActive: forum.last_active_time,
    actionStates: forum.action_states ?? { subscribed: false, favorited: false },
    replyCount: t('forums:replies', { count: integer(forum.total_reply_count) }),
    topicCount: t('forums:topics', { count: integer(forum.total_topic_count) }),
    group: forum.group ?? null,
    // Spreading the model reads this getter at once and leaves a plain value in the copy.
    get content() {
      return fullContent(forum.content?.rendered ?? '');
    },
    coverImage: featured_media?.full || '',
    coverImageThumbnail: featured_media?.thumb || '',
    canCreateTopic: user_permission?.create_topic || false,
    canSeeTopics: user_permission?.show_topics || false,
    canSeeSubForums: user_permission?.show_subforum || false,
    subForums: (forum.sub_forums ?? []).map(({ id = '0', title = '', count }) => ({
      title,
      replyCount: count?.reply ?? '_',
      topicCount: count?.topic ?? '_',
      id,
      onClick: () => forumActions?.navigateToForum?.(id),
    })),
    // The choice rests on the record held by this model. Once the subscription changes, a model of
    // the new record is needed, or the same action is sent again. Missing states count as not
    // subscribed.
    subscribe: () =>
      forum.action_states?.subscribed === true
        ? forumActions?.unsubscribeForum?.(forum)
        : forumActions?.subscribeForum?.(forum),
    toSingle: () => forumActions?.navigateToForum?.(forum.id),
    navigateToProfile: () => toUserBasedOnSettings?.(undefined, author),
  };
}

export type ForumViewModel = ReturnType<typeof forumToViewModel>;

interface TopicOptions {
  t: Translate;
  /**
   * Presence alone matters here: even an empty object gives the model `subscribe` and `toSingle`,
   * while leaving it out leaves both properties out.
   */
  topicActions?: {
    navigateToTopic?: (id: Id) => unknown;
    subscribeTopic?: (topic: ForumTopic) => unknown;
    unsubscribeTopic?: (topic: ForumTopic) => unknown;
  };
  toUserBasedOnSettings?: OpenProfile;
  navigateToForum?: (forumId: Id) => unknown;
}

/**
 * One object is shared by the topics that come without states, so it must not be changed in place.
 */
const noTopicStates: ForumTopic['action_states'] = {
  subscribed: false,
  favorited: false,
  open: false,
  sticky: false,
  spam: false,
  trash: false,
};

/** Without custom code's filter, for a screen that adds fields before it applies that. */
export function buildTopic(
  topic: ForumTopic,
  { t, topicActions, toUserBasedOnSettings, navigateToForum }: TopicOptions,
) {
  const author = topic._embedded?.user?.[0];
  return {
    id: topic.id,
    // The hash is the record's JSON text, so two records with equal fields in the same order have
    // equal hashes, even if they are different objects.
    get hash() {
      return textOf(topic);
    },
    title: titleOf(topic.title),
    topicTags: topic.topic_tags ?? '',
    shortContent: shortContent(topic.short_content),
    author: {
      id: author?.id ?? '',
      name: titleTrim(author?.profile_name || author?.name),
      avatar: author?.avatar_urls?.thumb ?? '',
    },
    actionStates: topic.action_states ?? noTopicStates,
    replyCount: t('topics:replies', { count: integer(topic.total_reply_count) }),
    voiceCount: t('topics:voices', { count: integer(topic.voice_count) }),
    date: topic.date_gmt ?? '',
    is_closed: topic.is_closed,
    canSeeReplies: topic.current_user_permissions?.show_replies || false,
    canReply: topic.current_user_permissions?.reply || false,
    get content() {
      return fullContent(topic.content?.rendered ?? '');
    },
    // Goes through the same cleaning as `content`, whereas a reply hands on its preview as it
    // came.
    get preview() {
      return fullContent(topic.preview_data ?? '');
    },
    linkEmbedUrl: topic.link_embed_url ?? '',
    mediaItems: topic.bbp_media || [],
    gif: topic.bbp_media_gif,
    lastActive: topic.last_active_time,
    forumTitle: titleTrim(topic._embedded?.forum?.[0]?.title?.raw),
    // A topic without a forum id, or with 0, stays where it is.
    navigateToForum: () => (topic.forum_id ? navigateToForum?.(topic.forum_id) : undefined),
    ...(topicActions && {
      subscribe: () =>
        topic.action_states?.subscribed === true
          ? topicActions.unsubscribeTopic?.(topic)
          : topicActions.subscribeTopic?.(topic),
      toSingle: () => topicActions.navigateToTopic?.(topic.id),
    }),
    ...(toUserBasedOnSettings && { navigateToProfile: () => toUserBasedOnSettings(undefined, author) }),
  };
}

/**
 * Taken from the builder, so fields that a filter adds are not part of this type.
 */
export type TopicViewModel = ReturnType<typeof buildTopic>;

/**
 * `writable` has to run before the filter: assigning to a property that has just a getter throws
 * in module code. Afterwards an assignment replaces the getter with the written value.
 */
export const topicToViewModel = (topic: ForumTopic, options: TopicOptions): TopicViewModel =>
  getExternalCodeSetup().topicsApi.topicToViewModelFilter(writable(buildTopic(topic, options)), topic);

interface ReplyOptions {
  replyActions?: { navigateToTopic?: (topicId: Id | undefined, replyId: Id) => unknown };
  toUserBasedOnSettings?: OpenProfile;
}

/**
 * The options may be left out altogether. The author's record goes through the member model, and
 * with it through the filter for members; a missing author becomes an empty member there.
 */
export function replyToViewModel(reply: ForumReply, { replyActions, toUserBasedOnSettings }: ReplyOptions = {}) {
  const author = reply._embedded?.user?.[0];
  return {
    id: reply.id,
    title: titleOf(reply.title),
    author: memberToViewModel(author),
    shortContent: shortContent(reply.short_content),
    date: reply.date_gmt ?? '',
    // A reply opens inside its topic, so the parent's id goes first and the reply's own id second.
    toSingle: () => replyActions?.navigateToTopic?.(reply.parent, reply.id),
    navigateToProfile: () => toUserBasedOnSettings?.(undefined, author),
    get hash() {
      return textOf(reply);
    },
    preview: reply.preview_data ?? '',
    media: reply.bbp_media,
    gif: reply.bbp_media_gif,
    videos: reply.bbp_videos,
  };
}

export type ReplyViewModel = ReturnType<typeof replyToViewModel>;
