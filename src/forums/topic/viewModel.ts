/*
 * Maps a raw topic record to the object that a list row or the topic's screen renders. buildTopic
 * does the mapping and puts in fallbacks for missing fields, and topicToViewModel hands the result
 * to custom code's filter. For the topic's own screen, extendTopicViewModel adds attachments and
 * button handlers to a base model before the same filter runs.
 */
import type { ForumReply, ForumTopic, MediaRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import type { Translate } from '@/i18n';
import type { Id } from '@/lib/id';
import { rememberRecord } from '@/lib/remember';
import { fullContent, shortContent, titleTrim } from '@/lib/text';
import { navigateCommand, type Target } from '@/navigation';
import { integer, titleOf, writable, type OpenProfile } from '@/store/viewModels/shared';

/** Changes whenever the record does, so that its row renders again. */
export const textOf = rememberRecord((record: ForumTopic | ForumReply) => JSON.stringify(record));

/**
 * What is given here decides which methods the model has: subscribe and toSingle need
 * topicActions, navigateToProfile needs toUserBasedOnSettings.
 */
interface TopicOptions {
  t: Translate;
  topicActions?: {
    navigateToTopic?: (id: Id) => unknown;
    subscribeTopic?: (topic: ForumTopic) => unknown;
    unsubscribeTopic?: (topic: ForumTopic) => unknown;
  };
  toUserBasedOnSettings?: OpenProfile;
  navigateToForum?: (forumId: Id) => unknown;
}

/**
 * One object shared by all topics that come without states, so that a reader of actionStates needs
 * no check for a missing one.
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
    // A getter, like content and preview below, so that the work is done when the field is read
    // and not while the model is built.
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
    get preview() {
      return fullContent(topic.preview_data ?? '');
    },
    linkEmbedUrl: topic.link_embed_url ?? '',
    mediaItems: topic.bbp_media || [],
    gif: topic.bbp_media_gif,
    lastActive: topic.last_active_time,
    forumTitle: titleTrim(topic._embedded?.forum?.[0]?.title?.raw),
    // A missing forum_id or one of 0 gives undefined and opens nothing.
    navigateToForum: () => (topic.forum_id ? navigateToForum?.(topic.forum_id) : undefined),
    ...(topicActions && {
      // Only an explicit true unsubscribes, so a topic without states is subscribed to.
      subscribe: () =>
        topic.action_states?.subscribed === true
          ? topicActions.unsubscribeTopic?.(topic)
          : topicActions.subscribeTopic?.(topic),
      toSingle: () => topicActions.navigateToTopic?.(topic.id),
    }),
    ...(toUserBasedOnSettings && { navigateToProfile: () => toUserBasedOnSettings(undefined, author) }),
  };
}

export type TopicViewModel = ReturnType<typeof buildTopic>;

export const topicToViewModel = (topic: ForumTopic, options: TopicOptions): TopicViewModel =>
  getExternalCodeSetup().topicsApi.topicToViewModelFilter(writable(buildTopic(topic, options)), topic);

export interface MediaContext {
  navigation: Target;
  /** The site's switch for photos and videos in forums. */
  showsMedia: boolean;
}

/** The fields that a topic and a reply have alike on the topic's screen. */
export const attachmentsOf = (post: ForumTopic | ForumReply, { navigation, showsMedia }: MediaContext) => ({
  media: showsMedia ? post.bbp_media : null,
  videos: showsMedia ? post.bbp_videos : null,
  documents: post.bbp_documents,
  onMediaClick: (_item: MediaRecord, currentIndex = 0) => {
    // Takes the photos in the order of bbp_media, the same list that media shows, so currentIndex
    // points at the tapped photo in the full view too.
    const tqMedia = (post.bbp_media ?? []).map((photo) => {
      // The photo's own fields win over those in attachment_data. With attachment_data { full:
      // 'a', thumb: 'c' } and the photo's thumb 'b', full is 'a' and thumb is 'b', so the url is
      // 'a'; without a full it would be 'b'.
      const { full, thumb } = { ...photo.attachment_data, ...photo };
      return { ...photo, url: full || thumb };
    });
    // A reply may be begun above the photos of another one.
    navigation.dispatch(navigateCommand({ name: 'TQMediaFullView', params: { tqMedia, currentIndex } }, false));
  },
});

interface TopicContext extends MediaContext {
  newReply: () => void;
  favourite: () => void;
}

export function extendTopicViewModel(
  base: TopicViewModel,
  topic: ForumTopic,
  { newReply, favourite, ...media }: TopicContext,
) {
  // The spread reads any getters still on base, so hash, content and preview are plain values from
  // here on. The handlers are added before the filter, which lets custom code replace them.
  const model = { ...base, ...attachmentsOf(topic, media), newReply, favourite };
  const filtered: typeof model = getExternalCodeSetup().topicsApi.topicToViewModelFilter(model, topic);
  return filtered;
}

export type SingleTopicViewModel = ReturnType<typeof extendTopicViewModel>;
