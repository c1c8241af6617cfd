import type { Id } from '@/lib/id';
import type { Count, Rendered, Reportable, AvatarUrls } from './common';
import type { DocumentRecord } from './media';
import type { MediaRecord } from './media';
import type { MemberRecord } from './members';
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
  user?: { user_id?: number; profile_name?: string };
  name?: string;
  action?: string;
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
  platform_media?: object[];
  activity_data?: {
    can_edit_privacy?: boolean;
    album_id?: number;
    group_id?: number;
    group_name?: string;
    folder_id?: number;
    profile_media?: boolean;
    group_media?: boolean;
    profile_document?: boolean;
    group_document?: boolean;
  };
  link_embed_url?: string;
  can_comment?: boolean;
  can_favorite?: boolean;
  can_edit?: boolean;
  can_delete?: boolean;
  can_pin?: boolean;
  can_toggle_notification?: boolean;
  can_close_comment?: boolean;
  comment_upload_media?: boolean;
  comment_upload_video?: boolean;
  comment_upload_document?: boolean;
  comment_upload_gif?: boolean;
  comment_upload_emoji?: boolean;
  preview_data?: string;
  feature_media?: string;
  _embedded?: { user?: MemberRecord[]; topic?: ForumTopic[] };
}

/** What the site found behind a link. */
export interface LinkPreview {
  title?: string;
  /** With `wp_embed` it is HTML that holds the embed. */
  description?: string;
  images?: string[];
  wp_embed?: boolean;
}

/** The feed's tabs by filter, and the labels of the audiences that a post may have. */
export interface ActivityDetails {
  nav?: Record<string, { title?: string; count?: Count | null }>;
  privacy?: Record<string, string>;
}

export interface ActivityCommentPage {
  comments?: Activity[];
  /** How many comments this level has in all. */
  level_comment_count?: Count;
}

/** The answer to pinning, muting and closing comments. */
export interface ActivityFeedback {
  feedback?: string;
  activity?: Activity;
}

export interface ActivityDeletion {
  deleted?: boolean;
  previous?: Activity;
}

/** One of the reactions that the site offers. */
export interface ReactionEmotion {
  id: number;
  icon_text?: string;
  text_color?: string;
  type?: string;
  icon?: string;
  icon_color?: string;
  icon_path?: string;
  uri?: string;
}

/** A member's reaction to a post or comment. */
export interface UserReaction {
  id: number;
  reaction_id?: number;
  _embedded?: { user?: MemberRecord[] };
}

export interface ReportCategory {
  options?: {
    name?: string;
    description?: string;
    value?: string | number;
    is_default_option?: boolean;
    /** Names "content", "members" or both. */
    show_when?: string;
  }[];
}

/** The site's answer to a report; its `item_type` says what was reported. */
export interface ReportResponse {
  item_type?: string;
  item_id?: Id;
  hide_sitewide?: unknown;
  _embedded?: Record<string, { id: Id; can_report?: boolean; reported?: boolean }[] | undefined>;
}

export interface SentComment {
  created?: boolean;
  comments?: Activity[];
}
