/*
 * Turns a forum record into the flat shape that the forum components draw. Many missing fields
 * become empty text, false or null, so that components need fewer checks, and a sub-forum's count
 * of 0 stays 0 because only null and undefined turn into '_'. The handlers close over the record
 * and do nothing when their action wasn't passed.
 */
import type { Forum } from '@/api/records';
import type { Translate } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim, fullContent } from '@/lib/text';
import { integer, titleOf, type OpenProfile } from '@/store/viewModels/shared';

interface ForumOptions {
  t: Translate;
  /**
   * Chooses the author's 'full' picture over the 'thumb' one.
   */
  largeAuthorAvatar?: boolean;
  forumActions?: {
    navigateToForum?: (id: Id) => unknown;
    subscribeForum?: (forum: Forum) => unknown;
    unsubscribeForum?: (forum: Forum) => unknown;
  };
  toUserBasedOnSettings?: OpenProfile;
}

/**
 * ForumViewModel is inferred from what this returns, so renaming a property here changes the type
 * for all who use it.
 */
export function forumToViewModel(
  forum: Forum,
  { t, largeAuthorAvatar = false, forumActions, toUserBasedOnSettings }: ForumOptions,
) {
  const { featured_media, user_permission } = forum;
  // Undefined if the record came without embedded users, and the avatar is then empty text.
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
    // A getter, so the full text is worked out only when it is read, and again at each read.
    // Spreading the view model would run it as well.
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
    // The direction depends on the flag in the record this view model was built from, so a changed
    // record needs a new view model. A record without action_states subscribes.
    subscribe: () =>
      forum.action_states?.subscribed === true
        ? forumActions?.unsubscribeForum?.(forum)
        : forumActions?.subscribeForum?.(forum),
    toSingle: () => forumActions?.navigateToForum?.(forum.id),
    navigateToProfile: () => toUserBasedOnSettings?.(undefined, author),
  };
}

export type ForumViewModel = ReturnType<typeof forumToViewModel>;
