import type { AvatarUrls, Rendered } from './common';
import type { Forum, ForumTopic } from './forums';
import type { MemberRecord } from './members';

export interface NotificationRequest {
  endpoint: string;
  method: string;
}

export interface NotificationRecord {
  id: number;
  user_id?: number;
  date?: string;
  is_new?: 0 | 1;
  component?: string;
  action?: string;
  object?: string;
  object_id?: number;
  readonly?: boolean | number | string;
  title?: string;
  description?: Rendered;
  link_url?: string;
  avatar_urls?: AvatarUrls;
  user?: { id: number; name?: string };
  /** The first entry may itself be a list. */
  _embedded?: { user?: (MemberRecord | MemberRecord[])[] };
  /** A request that the notification carries. */
  rest_actions?: { status?: string; accept?: NotificationRequest; reject?: NotificationRequest };
}

/** A member follows a forum, a discussion or a group. */
export interface SubscriptionRecord {
  id: number;
  type?: string;
  item_id?: number;
  title?: string;
  link?: string;
  icon?: { thumb?: string };
  /** Where the item lives, such as a discussion's forum. */
  parent_html?: string;
  description_html?: string;
  _embedded?: { forum?: Forum[]; topic?: ForumTopic[] };
}

export interface SubscriptionTypeRecord {
  type: string;
  label?: string;
  count?: number;
}

export interface PushSetting {
  label?: string;
  enabled?: boolean;
  /** False hides the switch. */
  available?: boolean;
  /** The phone itself subscribes to these messages, under the name `topic`. */
  is_topic?: boolean;
  topic?: string;
}

export interface PushSettingsSection {
  label?: string;
  /** The key "global" marks the switch for all. */
  settings?: Record<string, PushSetting>;
}

/** The site's record of a phone that gets push messages. */
export interface AppDeviceRecord {
  device_token: string;
  secret_key: string;
  uuid: string;
}

export interface EndedSubscription {
  previous?: Partial<SubscriptionRecord>;
}
