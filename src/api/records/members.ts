import type { AvatarUrls, Count, Reportable } from './common';

export interface MemberType {
  labels?: { name?: string; singular_name?: string };
  label_colors?: { color_type?: string; color?: string; background_color?: string; 'background-color'?: string };
}

export interface Member extends Reportable {
  id: number;
  name?: string;
  fullname?: string;
  profile_name?: string;
  nicename?: string;
  user_nicename?: string;
  mention_name?: string;
  user_email?: string;
  display_name?: string;
  /** Where the record is that of a login. */
  user_id?: number;
  is_admin?: boolean;
  loggedin_user_permissions?: { is_admin?: boolean; can_moderate?: boolean };
  /** The profile's address; a profile opens only for a member who has one. */
  link?: string;
  avatar_urls?: AvatarUrls;
  avatar?: AvatarUrls;
  cover_url?: string;
  cover_is_default?: boolean;
  friendship_status?: 'not_friends' | 'pending' | 'awaiting_response' | 'is_friend';
  friendship_id?: number;
  create_friendship?: boolean;
  is_following?: boolean;
  can_follow?: boolean;
  can_send_message?: boolean;
  followers?: Count;
  following?: Count;
  is_wp_admin?: boolean;
  member_types?: Record<string, MemberType>;
  points?: { point?: Count };
  user_points?: unknown[];
  last_activity?: string;
  registered_date?: string;
  /** When the member joined the group whose members are listed. */
  date_modified?: string;
  can_user_report?: boolean;
  user_reported?: boolean;
  /** The member's community profile, where the record itself is that of the site's user. */
  member_rest?: Partial<Member>;
}

/** The author whom the site embeds in posts, lessons and comments. */
export type Author = Partial<Member>;

/** A member as the search for mentions offers them. */
export interface MentionedMember {
  /** What follows the "@". */
  display_id: string;
  name?: string;
  image?: string;
}
