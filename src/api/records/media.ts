import type { Id } from '@/lib/id';
import type { Count, Reportable } from './common';
import type { Activity } from './activity';
import type { Group } from './groups';
import type { MemberRecord } from './members';

interface MediaEmbedded {
  activity?: Activity[];
  user?: MemberRecord[];
  group?: Group[];
}

interface SharedItem extends Reportable {
  id: number;
  title?: string;
  description?: string;
  user_id?: number;
  display_name?: string;
  activity_id?: number;
  group_id?: number;
  group_name?: string;
  privacy?: string;
  visibility?: string;
  date_created?: string;
  download_url?: string;
  _embedded?: MediaEmbedded;
}

export interface AttachmentData {
  thumb?: string;
  full?: string;
  large?: string;
  media_theatre_popup?: string;
  activity_thumb?: string;
  mime_type?: string;
  length_formatted?: string;
  meta?: {
    width?: number;
    height?: number;
    mime_type?: string;
    length_formatted?: string;
    file?: string;
    sizes?: Record<string, { file?: unknown }>;
  };
}

/** A photo or a video. */
export interface MediaRecord extends SharedItem {
  type?: 'photo' | 'video';
  album_id?: number;
  /** Set by the app only. */
  is_selected?: boolean;
  attachment_id?: number;
  attachment_data?: AttachmentData;
  url?: string;
  user_permissions?: DocumentPermissions;
  hide_activity_actions?: boolean;
  // Attachments of posts and messages may carry these in place of `attachment_data`.
  thumb?: string;
  thumbnail?: string;
  large?: string;
  full?: string;
  ext?: string;
  vid_ids_fake?: string;
  meta?: { mime_type?: string };
}

/** The tabs of the site-wide photos or videos, and the labels of the privacy values. */
export interface MediaDetails {
  tabs?: Record<string, { title?: string; count?: Count }>;
  privacy?: Record<string, string>;
}

/** `deleted` has an entry for each id that was asked for, with `errors` where the site refused. */
export interface DeletedMedia {
  deleted?: boolean | Record<Id, boolean | { errors?: unknown } | null> | null;
  previous?: MediaRecord[];
}

export interface AlbumRecord {
  id: number;
  title?: string;
  user_id?: number;
  group_id?: number;
  privacy?: string;
  date_created?: string;
  display_name?: string;
  user_email?: string;
  user_nicename?: string;
  media?: { medias?: MediaRecord[]; total?: Count; total_media?: Count; total_video?: Count };
}

/** What the current member may do; the post whose privacy governs the item goes by its id. */
export interface DocumentPermissions {
  download?: boolean;
  copy_download_link?: boolean;
  rename?: boolean;
  move?: boolean;
  delete?: boolean;
  edit_description?: boolean;
  edit_privacy?: boolean | 0 | 1;
  edit_post_privacy?: Id;
}

/** A document or a folder; the two count their ids apart. */
export interface DocumentRecord extends SharedItem {
  type: 'document' | 'folder';
  attachment_id?: number;
  filename?: string;
  extension?: string;
  extension_description?: string;
  size?: string;
  /** How much a folder holds. */
  count?: Count;
  folder_id?: number;
  group_status?: string;
  date_modified?: string;
  svg_icon?: string;
  user_permissions?: DocumentPermissions;
}

/** A photo or a video that waits on the site until a post names its `upload_id`. */
export interface MediaUpload {
  upload_id: number;
  id?: number;
  name?: string;
  /** The address of its picture. */
  upload?: string;
  upload_thumb?: string;
  /** Of a video. */
  url?: string;
  vid_ids_fake?: Id;
  /** Of an upload for a message: where its other participants can see it before the message is saved. */
  msg_url?: string;
  vid_msg_url?: string;
  ext?: string;
}

export interface DocumentUpload extends DocumentRecord {
  name?: string;
  url?: string;
  /** Its kind, in words. */
  text?: string;
}

export interface GifRendition {
  url: string;
  /** Of an animated one: the same as a video. */
  mp4?: string;
  width?: string;
  height?: string;
}

export interface ServiceGif {
  id: string;
  title: string;
  images: Record<`fixed_height${'' | '_small'}${'' | '_still'}`, GifRendition>;
}

/** What the GIF service answers. */
export interface GifPage {
  data: ServiceGif[];
  pagination?: { count?: number; offset?: number; total_count?: number };
}

export interface DeletedDocument {
  deleted?: boolean;
  previous?: DocumentRecord;
}

/** The directory's tabs, and the labels of the privacy values. */
export interface DocumentDetails {
  tabs?: Record<string, { title?: string; count?: Count }>;
  privacy?: Record<string, string>;
}

/** A folder or album of a tree; `parent` is "0" at the top level. */
export interface FolderEntry {
  id: number;
  parent?: Id;
  title?: string;
}

/** A still image that a video can show before it plays. Only uploaded ones can be deleted. */
export interface PosterRecord {
  attachment_id: Id;
  can_delete?: boolean;
  url?: { full?: string };
}

export interface VimeoDownload {
  width?: number;
  link?: string;
}

/** What the video service tells the site about one of its videos. */
export interface VimeoVideo {
  download?: VimeoDownload[] | VimeoDownload;
  pictures?: { base_link?: string };
}

export interface SavedAlbum {
  album?: AlbumRecord;
}
