import type { AvatarUrls, Rendered } from './common';
import type { Member } from './members';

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
  _embedded?: { user?: (Member | Member[])[] };
  /** A request that the notification carries. */
  rest_actions?: { status?: string; accept?: NotificationRequest; reject?: NotificationRequest };
}

/** A member follows a forum, a discussion or a group. */
export interface SubscriptionRecord {
  id: number;
  type?: string;
  item_id?: number;
  title?: string;
}
