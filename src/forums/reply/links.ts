import { lookUpLinks } from '@/navigation';
import type { ForumReply } from '@/api/records';

/** Resolves the links in replies in advance, so that a tap on one opens its screen at once. */
export const lookUpLinksInReplies = lookUpLinks<ForumReply>(({ content }) => content?.rendered);
