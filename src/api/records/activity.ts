import type { Id } from '@/lib/id';
import type { Count, Rendered, Reportable, AvatarUrls } from './common';
import type { DocumentRecord } from './media';
import type { MediaRecord } from './media';
import type { Member } from './members';
import type { ForumTopic } from './forums';

/** A post in the activity feed, or a comment on one. */
export interface Activity extends Reportable {
  id: number;
  component?: string;
  type?: string;
  /** For a comment the post that it belongs to, for a post in a group the group. */
  primary_item_id?: number;
  /** For a comment what it answers. */
  secondary_item_id?: number;
  user_id?: number;
  name?: string;
  title?: string;
  content?: Rendered;
  content_stripped?: string;
  link?: string;
  date?: string;
  privacy?: string;
  user_avatar?: AvatarUrls;
  favorited?: boolean;
  favorite_count?: Count;
  reacted_id?: number | null;
  reacted_counts?: { id: number; count: number }[];
  reacted_names?: string;
  is_pinned?: boolean;
  is_receive_notification?: boolean;
  is_edited?: boolean;
  is_comment_closed?: boolean;
  comment_closed_notice?: string | null;
  comment_count?: Count;
  level_comment_count?: Count;
  /** Comments as the site nests them, or their ids once they are in the cache. */
  comments?: (Activity | Id)[];
  bp_media_ids?: MediaRecord[];
  bp_videos?: MediaRecord[];
  bp_documents?: DocumentRecord[];
  media_gif?: { url?: string; mp4?: string; video_url?: string; preview_url?: string };
  activity_status?: 'scheduled' | 'published';
  activity_data?: Record<string, unknown>;
  preview_data?: unknown;
  feature_media?: string;
  _embedded?: { user?: Member[]; topic?: ForumTopic[] };
}

/** What the site found behind a link. */
export interface LinkPreview {
  title?: string;
  /** With `wp_embed` it is HTML that holds the embed. */
  description?: string;
  images?: string[];
  wp_embed?: boolean;
}
