import type { Id } from '@/lib/id';
import type { AvatarUrls, Count, Rendered, Reportable } from './common';

export interface MemberType {
  labels?: { name?: string; singular_name?: string };
  label_colors?: { color_type?: string; color?: string; background_color?: string; 'background-color'?: string };
}

/** A kind of member, as the list of all kinds has it. */
export interface ProfileTypeRecord {
  name: string;
  labels: { singular_name: string };
  enable_filter?: unknown;
}

interface PointKind {
  image?: string;
  singular_name?: string;
  plural_name?: string;
}

export interface EarnedPoints extends PointKind {
  point?: Count;
}

export interface Badge {
  title?: string;
  thumbnail_url?: string;
}

/** In both, `image` stands in for a badge that has no picture of its own. */
export interface EarnedRank {
  image?: string;
  rank?: Badge | null;
}

export interface EarnedAchievements {
  image?: string;
  achievement?: Badge[];
}

export interface MemberRecord extends Reportable {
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
  user_points?: EarnedPoints[];
  user_ranks?: EarnedRank[];
  user_achievements?: EarnedAchievements[];
  last_activity?: string;
  registered_date?: string;
  /** When the member joined the group whose members are listed. */
  date_modified?: string;
  is_mod?: boolean;
  is_banned?: boolean;
  send_message?: boolean;
  send_group_message?: boolean;
  can_user_report?: boolean;
  user_reported?: boolean;
  /** The member's community profile, where the record itself is that of the site's user. */
  member_rest?: Partial<MemberRecord>;
}

/** The author whom the site embeds in posts, lessons and comments. */
export type Author = Partial<MemberRecord>;

/** A member as the search for mentions offers them. */
export interface MentionedMember {
  /** What follows the "@". */
  display_id: string;
  name?: string;
  image?: string;
}

/** The filters and orders that the directory offers. */
export interface MembersDetails {
  tabs?: Record<string, { title?: string; count?: Count }>;
  order_options?: Record<string, string>;
}

/** A request to connect. */
export interface FriendshipRecord {
  id: number;
  initiator_id: number;
  is_confirmed?: boolean | number;
}

/** The id is the block's own, not the blocked member's. */
export interface BlockRecord {
  id: number;
  last_updated?: string;
  /** The site has suspended the member for everybody. */
  hide_sitewide?: boolean;
  _embedded?: { user?: MemberRecord[] };
}

/** A tab of a member's profile; those of groups have the same shape. */
export interface ProfileTab {
  id: string;
  title?: string;
  count?: Count;
  link?: string;
  children?: ProfileTab[];
  show_for_displayed_user?: boolean;
  hide_in_app?: boolean;
  user_has_access?: boolean;
}

export interface PointsRecord extends PointKind {
  points?: Count;
}

export interface AchievementRecord {
  title?: Rendered;
  content?: Rendered;
  image?: string;
  points?: Count;
  points_type?: string;
}

export interface RankRecord {
  title?: Rendered;
  image?: string;
  points?: Count;
  settings?: { allow_with_points?: boolean };
}

export interface FormOption {
  id: string | number;
  key?: string | number;
  name: string;
  value?: string | number;
  is_default_option?: string | boolean | number;
}

/** A date's options say between which years it lies. */
export interface DateOptions {
  year?: { name: string | number }[];
  [part: string]: unknown;
}

/** Choices may also come as captions by their values. An empty text stands for none. */
export type FormOptions = string | FormOption[] | DateOptions;

/** A field of a form that a site has put together. */
export interface FormFieldRecord {
  id?: string | number;
  code?: string;
  type?: string;
  label?: string;
  name?: string;
  value?: string;
  description?: string;
  required?: boolean;
  options?: FormOptions;
  member_type?: string[];
  display?: string;
  group?: Id;
}

export interface SearchFormRecord {
  id: Count;
  fields?: FormFieldRecord[];
}

export interface ProfileTabs {
  tabs?: ProfileTab[];
}

/** What the current member may do on the site. */
export type MemberPermissions = Record<string, boolean>;

export interface EndedBlock {
  previous?: BlockRecord;
}
