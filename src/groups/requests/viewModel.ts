/*
 * Flattens a membership request and its embedded user into the fields that a row shows, with empty
 * texts and false where the user or a field is missing. The callback and the current member are
 * optional.
 */
import type { MembershipRequest } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import type { OpenProfile } from '@/store/viewModels/shared';

/** The member who requests to join a group. */
export function requestToViewModel(
  request: MembershipRequest,
  openProfile?: OpenProfile,
  currentUserId?: Id,
  isOwnProfile = false,
) {
  // The user comes embedded as an array of one, and may be absent altogether. Every later read of
  // user allows for that.
  const user = request._embedded?.user?.[0];
  const isCurrentUser = isSameId(currentUserId, user?.id);
  return {
    id: request.id,
    someonelse: Boolean(currentUserId) && !isCurrentUser,
    fullname: titleTrim(user?.name),
    avatarUrl: user?.avatar_urls?.thumb || user?.avatar_urls?.full || '',
    isFollowing: user?.is_following || false,
    friendStatus: user?.friendship_status || '',
    nicename: user?.mention_name || '',
    // Only one's own entry on one's own profile ignores the tap, as it would open the profile that
    // is already showing. Elsewhere one's own entry opens too.
    onClick: () => {
      if (!(isOwnProfile && isCurrentUser)) openProfile?.(undefined, user);
    },
    rest: request,
  };
}
