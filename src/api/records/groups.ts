import type { AvatarUrls, Count, Rendered, Reportable } from './common';
import type { Forum } from './forums';
import type { Member } from './members';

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
  creator_id?: number;
  invite_id?: number;
  request_id?: number;
  can_join?: boolean;
  can_post?: boolean;
  create_media?: boolean;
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
  admins?: Member[];
  _embedded?: { user?: Member[]; forum?: Forum[] };
}

export interface GroupInvite {
  id: number;
  message?: Rendered;
  date_modified?: string;
  _embedded?: { inviter?: Member[]; group?: Group[]; user?: Member[] };
}

/** Somebody asks to be taken into a group. */
export interface MembershipRequest {
  id: number;
  _embedded?: { user?: Member[]; group?: Group[] };
}
