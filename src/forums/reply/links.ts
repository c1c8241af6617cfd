import { lookUpLinks } from '@/navigation';
import type { Reply } from '@/store/records';

/** Ahead of the first tap, so that it opens its screen at once. */
export const lookUpLinksInReplies = lookUpLinks<Reply>(({ content }) => content?.rendered);
