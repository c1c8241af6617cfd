import type { ForumReply } from '@/api/records';
import { fullContent } from '@/lib/text';
import { replyToViewModel } from '@/store/viewModels';
import type { OpenProfile } from '@/store/viewModels/shared';
import { attachmentsOf, type MediaContext } from '../topic/viewModel';

/** What all replies on a topic's screen have in common. */
export interface ReplyContext extends MediaContext {
  canReply: boolean;
  /** The topic takes no replies from this member. */
  topicClosed: boolean;
  toUserBasedOnSettings: OpenProfile;
  answer: (reply: ForumReply) => void;
  openActions: (reply: ForumReply) => void;
  openClosedSheet: () => void;
}

export function extendReplyViewModel(reply: ForumReply, isPending: boolean, context: ReplyContext) {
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
