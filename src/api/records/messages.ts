import type { DocumentRecord, MediaRecord } from './media';
import type { AvatarUrls, Rendered } from './common';
import type { Group } from './groups';

export interface ThreadRecipient {
  user_id: number;
  name?: string;
  user_link?: string;
  user_avatars?: AvatarUrls;
  current_user_permissions?: {
    can_report?: boolean;
    reported?: boolean;
    can_user_report?: boolean;
    user_reported?: boolean;
  };
  inbox_unread_count?: number;
}

export interface MessageGif {
  preview_url?: string;
  video_url?: string;
}

/** Each kind comes under one of two names. */
export interface MessageAttachments {
  media?: MediaRecord[] | null;
  bp_media_ids?: MediaRecord[] | null;
  video?: MediaRecord[] | null;
  bp_videos?: MediaRecord[] | null;
  document?: DocumentRecord[] | null;
  bp_documents?: DocumentRecord[] | null;
  gif?: MessageGif | null;
  media_gif?: MessageGif | null;
}

export interface ThreadMessage extends MessageAttachments {
  id: number;
  thread_id?: number;
  sender_id?: number;
  sender_data?: { sender_name?: string; user_link?: string; user_avatars?: AvatarUrls };
  message?: Rendered;
  date_sent?: string;
  date?: string;
  display_date?: string;
  group_text?: string;
  group_message_users?: string;
  /** Holds "join" or "left" where the message only tells who did. */
  group_member_action_type?: string;
  /** The site spells it so. */
  group_message_left_join_memebers?: ThreadRecipient[];
  // Only a message that came over the realtime channel has these.
  /** The time of sending in milliseconds, which orders such messages. */
  hash?: string;
  content?: string;
  excerpt?: string;
  /** Of its thread. */
  unread_count?: number;
}

/** A conversation. */
export interface MessageThread extends MessageAttachments {
  id: number;
  is_group_thread?: boolean;
  is_group?: number | false;
  group_name?: string;
  /** By the participants' user ids, the current member's among them. */
  recipients?: Record<string, ThreadRecipient>;
  recipients_count?: number;
  /** The newest one last. */
  messages?: ThreadMessage[];
  messages_count?: number;
  messages_per_page?: number;
  next_messages_timestamp?: string;
  unread_count?: number;
  is_hidden?: boolean;
  date?: string | number;
  start_date?: string;
  excerpt?: Rendered;
  last_sender_id?: number;
  /** `true`, or the reasons why not: the first one is in force. */
  can_send_message?: boolean | { errors?: Record<string, string[]> };
  loggedin_user_permissions?: Partial<Record<'delete_messages' | 'delete_thread' | 'hide_thread' | 'unread', boolean>>;
  recipients_total_pages?: number;
  recipients_per_page?: number;
  /** The newest message. */
  message?: Rendered;
  /** Null or 0 when no message is left. */
  message_id?: number | string | null;
  current_user?: number;
  unread?: boolean;
  // The app adds these.
  search_content?: string;
  /** The newest message that came over the realtime channel. */
  liveMessage?: Pick<ThreadMessage, 'hash' | 'excerpt' | 'media' | 'video' | 'document' | 'gif' | 'sender_id'>;
  deletedMyMessages?: boolean;
  avatar?: AvatarUrls | AvatarUrls[];
  _embedded?: { group?: Group[] };
}

/** A member who may be written to. */
export interface FoundRecipient {
  id: number;
  text?: string;
  image?: string;
}

export interface Presence {
  id: number;
  status?: string;
}

export interface PusherSettings {
  /** The current member's name in the realtime service. */
  alien_hash?: string;
  group_thread_ids?: Record<string, number> | number[];
  /** The member's threads by their hashes; an empty list when there are none. */
  pusher_thread_ids?: Record<string, number> | [];
}

export interface DeletedThread {
  previous?: MessageThread;
}

/** A message to a group's members: one thread, or one for each of them. */
export interface SentGroupMessage {
  data?: MessageThread[];
}

/** What an event of the realtime service carries. Other members' phones write some of them. */
export interface LivePayload extends Omit<ThreadMessage, 'message'> {
  /** Of the notice that a message was saved. */
  message?: ThreadMessage;
  recipients?: Record<string, ThreadRecipient>;
  /** Who has blocked somebody. */
  creator_id?: number;
  /** Whether a setting was switched on. */
  updated?: boolean;
}
