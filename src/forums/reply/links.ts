import { lookUpLinks } from '@/navigation';
import type { ForumReply } from '@/api/records';

/** Ahead of the first tap, so that it opens its screen at once. */
export const lookUpLinksInReplies = lookUpLinks<ForumReply>(({ content }) => content?.rendered);
