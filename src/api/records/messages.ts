import type { AvatarUrls, Rendered } from './common';
import type { Group } from './groups';

export interface ThreadRecipient {
  user_id: number;
  name?: string;
  user_link?: string;
  user_avatars?: AvatarUrls;
  current_user_permissions?: { can_report?: boolean; reported?: boolean };
  inbox_unread_count?: number;
}

export interface ThreadMessage {
  id: number;
  thread_id?: number;
  sender_id?: number;
  sender_data?: { sender_name?: string; user_link?: string; user_avatars?: AvatarUrls };
  message?: Rendered;
  date_sent?: string;
  date?: string;
  display_date?: string;
  group_text?: string;
}

/** A conversation. */
export interface MessageThread {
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
  can_send_message?: boolean;
  avatar?: AvatarUrls | AvatarUrls[];
  _embedded?: { group?: Group[] };
}
