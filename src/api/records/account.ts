import type { Id } from '@/lib/id';
import type { MemberRecord } from './members';

export interface Tokens {
  access_token?: string;
  refresh_token?: string;
}

/** What the site answers to a login. */
export interface Login extends Tokens {
  /** The access token, where the login was by a code or a social account. */
  token?: string;
  user_id: number;
  user_email?: string;
  user_nicename?: string;
  user_display_name?: string;
}

/** WordPress's own record of a member. */
export interface User extends MemberRecord {
  /** The community's fields of the member. */
  platform_user?: Partial<MemberRecord>;
}

/** The site answers a refused sign-up with status 200 too, and a code. */
export interface SignupResult {
  success?: boolean;
  code?: string;
  /** One text, or one for each refused field. */
  message?: string | Record<string, string>;
  data?: { user_email?: string };
}

/** A sub-site of a multi-site network, as the site lists it. */
export interface Site {
  blog_id: string | number;
  blogname?: string;
  siteurl: string;
  app_splash?: string;
  app_home_screen_logo?: string;
}

/** A field of one of the forms in which members change their account. */
export interface AccountSettingsField {
  name: string;
  type?: string;
  label?: string;
  value?: unknown;
  /** Of a choice: the names by their values, or a list of both. */
  options?: Record<string, string> | { value: string; label: string }[];
  /** An entry with one is no field, but starts a section. */
  headline?: string;
  /** The channels of a kind of notification. */
  subfields?: { name?: string; label?: string; value?: string; disabled?: boolean }[];
}

export interface AccountSettingsTab {
  slug: string;
  name: string;
  children?: AccountSettingsTab[];
}

export interface SavedAccountSettings {
  notices?: string;
  data?: AccountSettingsField[];
  /** Why fields were refused. */
  error?: string | string[] | Record<string, string> | false;
}

/** An invitation to the site that a member has sent by e-mail. */
export interface EmailInvite {
  id: Id;
  name?: string;
  email?: string;
  date?: string;
  status?: string;
}

/** What is left out, the site words itself. */
export interface InviteMessage {
  email_subject?: string;
  email_content?: string;
}

export interface InviteProfileType {
  value: Id;
  label: string;
}

export interface SentInvites {
  /** Those that went out; `message` says why others didn't. */
  data?: EmailInvite[];
  message?: string;
}
