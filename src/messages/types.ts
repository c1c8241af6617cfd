import type { DocumentUpload, MediaUpload, ThreadMessage } from '@/api/records';
import type { Id } from '@/lib/id';

/** A message as a screen hands it over. */
export interface SendParams {
  /** The thread of a reply. */
  id?: number;
  subject?: string;
  message: string;
  recipients?: Id[];
  medias?: (MediaUpload & { local_dimensions?: { width?: number; height?: number } })[];
  videos?: MediaUpload[];
  files?: (Partial<DocumentUpload> & { id: number })[];
  gif?: { url: string; mp4: string } | null;
  /** The newest message that the phone knew of when this one was first sent. The site isn't told. */
  after?: number;
  // Of a message to the members of a group
  group_id?: Id;
  type?: 'open' | 'private';
  users?: 'all' | 'individual';
  users_list?: Id[];
}

export type ThreadAction = 'unread' | 'hide_thread' | 'delete_messages';

/** What a conversation lists: a saved message, or one that the site hasn't saved yet. */
export interface ListedMessage extends ThreadMessage {
  isLiveMessage?: boolean;
  sender_is_you?: boolean;
  sender_name?: string;
  sender_avatar?: string;
  /** The site hasn't answered yet. */
  sending?: boolean;
  /** It is being sent again. */
  loading?: boolean;
  ajaxFailed?: boolean;
  /** What it takes to send the member's own message again. */
  params?: SendParams;
}

export interface LiveMessage extends ListedMessage {
  hash: string;
  /** The id of the newest message that the site had when this one was written. */
  after?: number;
}

/** The site's notice that a message is saved. */
export interface LiveMessageAfterAjax {
  thread_id: number;
  hash: string;
  message: ThreadMessage;
}

/** One piece of a payload that is too large for the realtime service. */
export interface LiveMessageChunk {
  message_chunk_id: number;
  message_chunk_index: number;
  message_total_chunk: number;
  message_chunk_final: boolean;
  message_chunk: string;
}

/** Somebody whom a new message is for. */
export interface ChosenRecipient {
  id: Id;
  text?: string;
  /** The conversation by which they were chosen. */
  threadId?: number;
}

export interface GroupMessagePrivacyOption {
  value: 'open' | 'private';
  text: string;
}

/** Route parameters, which a screen of custom code may also pass as props. */
export interface ConversationParams {
  isNewMessage?: boolean;
  focusOnCreate?: boolean;
  initialUsers?: ChosenRecipient[];
  screenTitle?: string;
  hideBackButton?: boolean;
  hideNavigationHeader?: boolean;
  hideActionButton?: boolean;
  hideCancelButton?: boolean;
}
