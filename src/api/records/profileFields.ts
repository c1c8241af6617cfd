import type { Rendered } from './common';

/** Addresses by the key of their social network. */
export type SocialAddresses = Record<string, string>;

export type FieldValue = string | number | string[] | SocialAddresses;

/** A member's answer. In a repeater group each answer has a field id of its own. */
export interface ProfileFieldData {
  id?: number;
  value?: { raw?: FieldValue | null; unserialized?: FieldValue | null; rendered?: string };
}

export interface ProfileFieldOption {
  id: number | string;
  name: string;
  value?: string;
  /** Of a social network: its logo as SVG markup. */
  icon?: string;
}

export interface ProfileField {
  id: number;
  type?: string;
  name?: string;
  alternate_name?: string;
  description?: Rendered;
  /** A date field has its years here, the latest first. */
  options?: ProfileFieldOption[] | { year?: { name: string | number }[] };
  is_required?: boolean;
  can_delete?: boolean;
  visibility_level?: string;
  allow_custom_visibility?: string;
  data?: ProfileFieldData;
  /** One entry for each set. */
  repeater_data?: (ProfileFieldData & { id: number })[];
}

export interface ProfileFieldGroup {
  id: number;
  name?: string;
  fields?: ProfileField[];
  /** Its fields repeat in sets. */
  repeater_enabled?: boolean;
}

/** By the id of the refused field. */
export type ProfileFieldErrors = Record<string, { message?: string | Record<string, string> } | undefined>;

export interface ProfileSaveResult {
  updated?: boolean | ProfileFieldErrors;
  data?: ProfileFieldGroup[];
}

export interface ReorderResult {
  error?: Record<string, { message?: string } | undefined>;
  data?: ProfileFieldGroup;
}
