/*
 * Turns a member's record, often a partial one, into the object behind lists, avatars and
 * profiles. `buildMember` gathers the fields from the several names under which they arrive and
 * adds the type label; `memberToViewModel` then lets custom code's filter replace the result. The
 * filter also receives the record and the arguments, except `byId`.
 */
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import type { MemberRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import type { OpenProfile } from './shared';

/** The label of the member's profile type, with its colours. */
export function memberTypeLabel(memberTypes: MemberRecord['member_types']) {
  // The first type counts; further ones are ignored.
  const [memberType] = Object.values(memberTypes ?? {});
  const colors = memberType?.label_colors;
  const hasOwnColors = colors && colors.color_type !== 'default';
  // Two kinds of "no colour" are kept apart: a type without `label_colors` gives `undefined`,
  // while a missing type or one with default colours gives `null`.
  const none = memberType && !colors ? undefined : null;
  return {
    type: titleTrim(memberType?.labels?.singular_name) || t('common:member'),
    labelBgColor: hasOwnColors ? (colors.background_color ?? colors['background-color']) : none,
    labelColor: hasOwnColors ? colors.color : none,
  };
}

/**
 * The chains with `||` also pass over empty texts, so a blank `profile_name` falls through to
 * `name`. Those with `??` keep an empty text or a 0 that the site sent.
 */
function buildMember(
  member: Partial<MemberRecord>,
  openProfile?: OpenProfile,
  isCurrentUser = false,
  isOwnProfile = false,
  byId = false,
) {
  const { avatar_urls, avatar } = member;
  return {
    id: member.id ?? 0,
    someonelse: !isCurrentUser,
    fullname: titleTrim(member.profile_name || member.name || member.fullname),
    avatarUrl: avatar_urls?.thumb || avatar_urls?.full || avatar?.thumb || avatar?.full || avatar_urls?.['96'] || '',
    avatarFull: avatar_urls?.full || avatar?.full || '',
    isFollowing: member.is_following ?? false,
    friendStatus: member.friendship_status ?? '',
    createFriendship: member.create_friendship ?? '',
    canFollow: member.can_follow ?? '',
    canSendMessage: member.can_send_message || false,
    nicename: member.member_rest?.mention_name || member.user_nicename || member.nicename || member.mention_name || '',
    isWpAdmin: member.is_wp_admin ?? false,
    friendshipId: member.friendship_id ?? 0,
    lastActivity: member.last_activity ?? '',
    onClick: () => {
      // Both flags are needed: the current member's entry in a list still opens the profile, but
      // on the own profile a press would open the same screen again.
      if (isOwnProfile && isCurrentUser) return;
      // Hands over the id alone and sets `skipCache`, so a partial record is not shown as the
      // profile.
      if (byId) openProfile?.(undefined, { id: member.id }, {}, true);
      else openProfile?.(undefined, member);
    },
    coverSrc: member.cover_url ?? '',
    points: member.points?.point ?? 0,
    userPoints: member.user_points ?? [],
    ...memberTypeLabel(member.member_types),
    registeredDate: member.registered_date ?? '',
    groupJoiningDate: member.date_modified ?? '',
    followers: member.followers ?? 0,
    following: member.following ?? 0,
    can_report: member.can_report || false,
    can_user_report: member.can_user_report || false,
    reported: member.reported || false,
    isReportedUser: member.user_reported || false,
    avatar_urls: avatar_urls ?? '',
  };
}

export type MemberViewModel = ReturnType<typeof buildMember>;

/** With `byId` the profile is fetched instead of shown from the record, which may be partial. */
export const memberToViewModel = (
  member: Partial<MemberRecord> = {},
  openProfile?: OpenProfile,
  isCurrentUser = false,
  isOwnProfile = false,
  byId = false,
): MemberViewModel =>
  getExternalCodeSetup().membersListHooksApi.memberViewModelFilter(
    buildMember(member, openProfile, isCurrentUser, isOwnProfile, byId),
    member,
    openProfile,
    isCurrentUser,
    isOwnProfile,
  );
