/*
 * Describes the profile card's member and block data, and the props its views share, where the
 * percentage is already a plain number.
 */
import type { Numeric, Texts, VerdinoBlockData } from '../types';

export interface ProfileGroup {
  label?: string;
  completed?: Numeric;
  total?: Numeric;
}

export interface ProfileCardMember extends Texts<'first_name' | 'last_name' | 'avatar_url' | 'profile_link'> {
  /**
   * Progress, percentage and groups can each be missing on their own, so check at every level.
   */
  user_profile_progress?: { completion_percentage?: Numeric; groups?: ProfileGroup[] };
}

export interface ProfileCardData
  extends VerdinoBlockData<ProfileCardMember>, Texts<`text_${1 | 2 | 3 | 4}` | 'url_fragment' | 'icon_url'> {
  android_shadow_opacity?: Numeric;
}

export interface ProfileViewProps {
  member: ProfileCardMember;
  data: ProfileCardData;
  /** In percent. */
  completion: number;
  fullName: string;
  /** Opens the member's profile fields. */
  openProfile: () => void;
  /** Opens the block's `url_fragment`, or else the profile. */
  openFragment: () => void;
}
