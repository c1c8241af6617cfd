/*
 * Maps a reply record to what the components read, in two steps. replyToViewModel covers what a
 * reply shows anywhere, with navigation that is optional. extendReplyViewModel adds what a thread
 * needs: depth, permissions, attachments, and callbacks bound to the topic's shared context.
 */
import type { ForumReply } from '@/api/records';
import { fullContent, shortContent } from '@/lib/text';
import type { Id } from '@/lib/id';
import { memberToViewModel } from '@/store/viewModels';
import { titleOf, type OpenProfile } from '@/store/viewModels/shared';
import { attachmentsOf, textOf, type MediaContext } from '../topic/viewModel';

interface ReplyOptions {
  replyActions?: { navigateToTopic?: (topicId: Id | undefined, replyId: Id) => unknown };
  toUserBasedOnSettings?: OpenProfile;
}

/**
 * Without options the view model still works: toSingle and navigateToProfile then do nothing when
 * called.
 */
export function replyToViewModel(reply: ForumReply, { replyActions, toUserBasedOnSettings }: ReplyOptions = {}) {
  const author = reply._embedded?.user?.[0];
  return {
    id: reply.id,
    title: titleOf(reply.title),
    author: memberToViewModel(author),
    shortContent: shortContent(reply.short_content),
    date: reply.date_gmt ?? '',
    toSingle: () => replyActions?.navigateToTopic?.(reply.parent, reply.id),
    navigateToProfile: () => toUserBasedOnSettings?.(undefined, author),
    // Computed at each read here. Spreading the view model, as extendReplyViewModel does, reads it
    // once and stores the plain value.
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

/** What all replies on a topic's screen have in common. */
export interface ReplyContext extends MediaContext {
  canReply: boolean;
  /** The topic takes no replies from this member. */
  topicClosed: boolean;
  toUserBasedOnSettings: OpenProfile;
  /**
   * Like openActions, it gets the raw record and not the view model.
   */
  answer: (reply: ForumReply) => void;
  openActions: (reply: ForumReply) => void;
  openClosedSheet: () => void;
}

/**
 * Order matters: later keys replace those from the spreads, so preview ends up as the fullContent
 * version. A reply without a depth counts as top level.
 */
export function extendReplyViewModel(reply: ForumReply, isPending: boolean, context: ReplyContext) {
  // Only a strict true counts among the permissions. With can_report false and permissions of {
  // edit: false, trash: true } there are actions; with no permissions at all there are none, and
  // openActionSheet becomes null.
  const hasActions = reply.can_report || Object.values(reply.current_user_permissions ?? {}).includes(true);
  return {
    ...replyToViewModel(reply, { toUserBasedOnSettings: context.toUserBasedOnSettings }),
    ...attachmentsOf(reply, context),
    depth: reply.depth ?? 1,
    isPending,
    content: fullContent(reply.content?.rendered ?? ''),
    preview: fullContent(reply.preview_data ?? ''),
    status: reply.status,
    actionStates: reply.action_states ?? { spam: false, trash: false },
    canReply: context.canReply,
    can_report: reply.can_report ?? false,
    reported: reply.reported ?? false,
    newReply: () => context.answer(reply),
    openActionSheet: hasActions ? () => context.openActions(reply) : null,
    /** Custom code relies on this spelling. */
    openClosedModel: context.openClosedSheet,
  };
}

export type ThreadedReplyViewModel = ReturnType<typeof extendReplyViewModel>;
