/*
 * Describes forums, topics and replies as the site sends them; these are types only and check
 * nothing at run time. Related records come as lists under `_embedded`, so a reply can lead to its
 * forum through `_embedded.topic[0]._embedded.forum[0]`. Any step on that way may be missing.
 */
import type { NativeBlock } from './blocks';
import type { Count, Rendered, Reportable } from './common';
import type { Group } from './groups';
import type { DocumentRecord, MediaRecord } from './media';
import type { MemberRecord } from './members';

/**
 * Not a short `Forum`: the title is plain text instead of `Rendered`, the counts sit together
 * under `count`, and even the id may be missing.
 */
export interface SubForum {
  id?: number;
  title?: string;
  count?: { reply?: Count; topic?: Count };
}

export interface Forum extends Reportable {
  id: number;
  title?: Rendered;
  content?: Rendered;
  short_content?: string;
  link?: string;
  is_closed?: boolean;
  date_gmt?: string;
  modified_gmt?: string;
  last_active_time?: string;
  action_states?: { subscribed?: boolean; favorited?: boolean };
  /**
   * May be a text, so convert it before adding: `'9' + 1` gives `'91'`.
   */
  total_topic_count?: Count;
  total_reply_count?: Count;
  featured_media?: { full?: string; thumb?: string };
  group?: Group | null;
  user_permission?: { create_topic?: boolean; show_topics?: boolean; show_subforum?: boolean };
  sub_forums?: SubForum[];
  /** Where the site embedded no group, a subscription leaves one that holds only the subscription. */
  _embedded?: { user?: MemberRecord[]; group?: Partial<Group>[] };
}

/**
 * Shared by topics and replies. The media fields can be null as well as missing, so a test for
 * `undefined` alone isn't enough.
 */
interface Attachments {
  bbp_media?: MediaRecord[] | null;
  bbp_media_gif?: { preview_url?: string; video_url?: string } | null;
  bbp_videos?: MediaRecord[] | null;
  bbp_documents?: DocumentRecord[] | null;
  preview_data?: string;
  link_embed_url?: string;
}

export interface ForumTopic extends Reportable, Attachments {
  id: number;
  forum_id?: number;
  title?: Rendered;
  content?: Rendered;
  short_content?: string;
  /** Names joined by commas. */
  topic_tags?: string;
  topic_status?: string;
  content_native?: NativeBlock[];
  link?: string;
  is_closed?: boolean;
  date_gmt?: string;
  last_active_time?: string;
  /**
   * `open` is separate from `is_closed` above; the type doesn't keep the two opposite.
   */
  action_states?: Partial<
    Record<'subscribed' | 'favorited' | 'open' | 'sticky' | 'super_sticky' | 'spam' | 'trash', boolean>
  >;
  total_reply_count?: Count;
  voice_count?: Count;
  /**
   * `trash` is a permission here, but a state in `action_states`.
   */
  current_user_permissions?: Partial<Record<'show_replies' | 'reply' | 'edit' | 'moderate' | 'trash', boolean>>;
  _embedded?: { user?: MemberRecord[]; forum?: Forum[]; group?: Group[] };
}

/**
 * Replies form a tree within a topic: one that answers reply 30 in topic 12 has `parent` 12 and
 * `reply_to` 30.
 */
export interface ForumReply extends Reportable, Attachments {
  id: number;
  /** The topic. */
  parent?: number;
  /** The reply that this one answers, or 0. */
  reply_to?: number;
  /** 1 for a reply to the topic itself. */
  depth?: number;
  status?: string;
  current_user_permissions?: Partial<Record<'edit' | 'move' | 'split' | 'spam' | 'trash', boolean>>;
  title?: Rendered;
  content?: Rendered;
  short_content?: string;
  date_gmt?: string;
  action_states?: { spam?: boolean; trash?: boolean };
  _embedded?: { user?: MemberRecord[]; topic?: ForumTopic[] };
}
