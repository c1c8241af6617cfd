import type { AvatarUrls, Count, FeaturedMedia, NativeBlock, Rendered, Reportable } from './common';
import type { AccessRecord } from './';
import type { Author } from './members';

export interface BlogPost {
  id: number;
  link?: string;
  title?: Rendered;
  content?: Rendered;
  content_native?: NativeBlock[] | string;
  excerpt?: Rendered;
  author?: number;
  author_name?: string;
  date_gmt?: string;
  comment_status?: string;
  comments_count?: Count;
  featured_media?: number;
  categories?: number[];
  tq_bookmark?: { is_bookmarked: boolean; bookmark_id: number };
  tq_access?: AccessRecord;
  _embedded?: {
    author?: (Author & { avatar?: AvatarUrls })[];
    replies?: BlogComment[][];
    'wp:featuredmedia'?: FeaturedMedia[];
    /** The post's categories, then its tags. */
    'wp:term'?: { id?: number; name: string }[][];
  };
}

export interface BlogCategory {
  id: number;
  name?: string;
}

/** A month that has posts. */
export interface BlogArchiveMonth {
  year?: Count;
}

/** A member's mark on a post. */
export interface Bookmark {
  id: number;
  /** The post's. */
  item_id?: number;
  _embedded?: { post?: BlogPost[] };
}

/** A comment on a blog post, a lesson or an assignment. */
export interface BlogComment extends Reportable {
  id: number;
  post?: number;
  parent?: number;
  author?: number;
  author_name?: string;
  author_url?: string;
  author_avatar_urls?: AvatarUrls;
  content?: Rendered;
  date_gmt?: string;
  /** "hold" until somebody of the site has approved it. */
  status?: string;
  can_delete?: boolean;
  can_reply?: boolean;
  children?: BlogComment[];
  _embedded?: { author?: Author[] };
}

/** A page of the site, such as its terms. */
export type Page = Partial<Pick<BlogPost, 'id' | 'link' | 'title' | 'content' | 'content_native'>>;

export interface BookmarkList {
  bookmarks?: Bookmark[];
}
