import { RowPlaceholders } from '@/ui/lists';
import { BlogRow, PICTURE_SIZE } from './BlogItem';

/** What the blog and a member's posts have in common. */
export const postRows = {
  Row: BlogRow,
  empty: { title: 'empty:blogPosts', icon: { fontIconName: 'article-slash', weight: 400 } },
} as const;

export const postsPlaceholder = <RowPlaceholders avatarSize={PICTURE_SIZE} lines={2} />;
