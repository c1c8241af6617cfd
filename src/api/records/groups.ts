import type { AvatarUrls, Count, Rendered, Reportable } from './common';
import type { Forum } from './forums';
import type { MemberRecord } from './members';

export interface GroupOrganizer {
  id?: number;
  fullname?: string;
  /** The picture's address. */
  avatar?: string;
}

export interface Group extends Reportable {
  id: number;
  parent_id?: number;
  name?: string;
  description?: Rendered;
  status?: string;
  avatar_urls?: AvatarUrls;
  cover_url?: string;
  cover_is_default?: boolean;
  /** What the current member is in the group. */
  is_member?: boolean;
  is_admin?: boolean;
  is_mod?: boolean;
  role?: string;
  loggedin_user_permissions?: { is_admin?: boolean };
  /** What the group calls its organizers: in the singular when there is one. */
  plural_role?: string;
  /** Whether a message to the group's members may go to this one. */
  send_group_message?: boolean;
  creator_id?: number;
  invite_id?: number;
  request_id?: number;
  can_join?: boolean;
  can_post?: boolean;
  can_schedule?: boolean;
  create_media?: boolean;
  create_video?: boolean;
  create_album?: boolean;
  create_document?: boolean;
  enable_forum?: boolean;
  forum?: number;
  members_count?: Count;
  group_type_label?: string;
  types?: string[];
  subgroups_id?: number[];
  link?: string;
  is_subscribed?: boolean;
  subscribed_id?: number;
  last_activity?: string;
  admins?: GroupOrganizer[];
  _embedded?: { user?: MemberRecord[]; forum?: Forum[] };
}

/** A member as a group's list shows one. */
export interface GroupMember extends MemberRecord {
  role?: string;
  plural_role?: string;
}

/** The answer to joining and leaving: the member, with the group as it is now. */
export interface Membership extends Partial<GroupMember> {
  _embedded?: { group?: Group[] };
}

export interface GroupInvite {
  id: number;
  user_id: number;
  group_id: number;
  message?: Rendered;
  date_modified?: string;
  _embedded?: { inviter?: MemberRecord[]; group?: Group[]; user?: MemberRecord[] };
}

/** Somebody asks to be taken into a group. */
export interface MembershipRequest {
  id: number;
  user_id: number;
  _embedded?: { user?: MemberRecord[]; group?: Group[] };
}

/** The directory's filters and orders, as the site names them. */
export interface GroupsDetails {
  tabs?: Record<string, { title: string; count?: Count }>;
  order_options?: Record<string, string>;
}

export interface GroupType {
  name: string;
  labels: { name: string };
  enable_filter?: Count;
  enable_remove?: Count;
}

export interface GroupTab {
  id: string;
  title?: string;
  count?: Count;
  link?: string;
  hide_in_app?: boolean;
  user_has_access?: boolean;
  /** Of the tab "admin": the sections that an organizer can manage. */
  children?: GroupTab[];
}

export interface GroupSettingOption {
  label?: string;
  value?: Count;
  description?: string;
  disabled?: boolean;
  is_default_option?: Count | boolean;
}

/** One field of a section of a group's settings. */
export interface GroupSetting {
  name: string;
  type?: string;
  label?: string;
  description?: string;
  value?: Count | boolean;
  options?: GroupSettingOption[];
}

/** The answer to saving a section: its fields as they are now. */
export interface SavedGroupSettings {
  data?: GroupSetting[];
}

export interface GroupTabs {
  tabs?: GroupTab[];
}
