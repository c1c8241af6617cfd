/** The tabs of the main feed. */
export const filters = ['all', 'friends', 'favorites', 'groups', 'mentions', 'following'] as const;
/**
 * Derived from the list, so a filter added there extends this type by itself.
 */
export type FeedFilter = (typeof filters)[number];
/**
 * Taken by position: putting another entry first in filters changes the default, now 'all'.
 */
export const defaultFilter = filters[0];

export const PAGE_SIZE = 10;

// The site's own words.

export const BuddyPressScopes = {
  justMe: 'just-me',
  friends: 'friends',
  groups: 'groups',
  favorites: 'favorites',
  mentions: 'mentions',
  following: 'following',
} as const;

/**
 * The keys may be renamed in code, but the values must stay as the site spells them. groupFields
 * in draft.ts writes 'groups' as a literal, so a change here doesn't reach it.
 */
export const BuddyPressComponents = {
  xprofile: 'xprofile',
  settings: 'settings',
  friends: 'friends',
  messages: 'messages',
  activity: 'activity',
  notifications: 'notifications',
  groups: 'groups',
  members: 'members',
  photos: 'photos',
} as const;

/**
 * as const keeps each value's literal type, so a misspelt status fails to compile where one of
 * these is expected.
 */
export const ActivityStatus = { scheduled: 'scheduled', published: 'published' } as const;
export const RawActivities = { scheduled: 'scheduled' } as const;
export const PinStatus = { pin: 'pin', unpin: 'unpin' } as const;
export const MuteStatus = { mute: 'mute', unmute: 'unmute' } as const;
export const CloseCommentStatus = { close: 'close', open: 'open' } as const;
export const GroupStatuses = { public: 'public', private: 'private', hidden: 'hidden' } as const;

/**
 * The comment components write 'activity_comment' out themselves instead of reading
 * activityComment, so both places have to agree.
 */
export const ActivityTypes = {
  newMember: 'new_member',
  newAvatar: 'new_avatar',
  updatedProfile: 'updated_profile',
  activityUpdate: 'activity_update',
  activityComment: 'activity_comment',
  friendshipAccepted: 'friendship_accepted',
  friendshipCreated: 'friendship_created',
  createdGroup: 'created_group',
  joinedGroup: 'joined_group',
  groupDetailsUpdated: 'group_details_updated',
  bbpTopicCreate: 'bbp_topic_create',
  bbpReplyCreate: 'bbp_reply_create',
} as const;

/** Where a feed is shown; the post editor gets it as `parent`. */
export type ActivityPageType = 'Global' | 'Profile' | 'Group';
