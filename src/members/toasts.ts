/*
 * Turns the states of members' requests into toast rows. Requests with a single state go through
 * `answered` with their success text, accepting and cancelling pass separate error and success
 * fields to `ended`, and opening a topic reports only its failure.
 */
import { answered, ended, failed, type ToastRows } from '@/ui/toasts/rows';

const followToasts: Record<string, string> = {
  follow: 'membersFriendFollowSuccess',
  unfollow: 'membersFriendUnfollowSuccess',
};

/** What members hear of how their requests ended. */
export const toasts = {
  userProfile: ({ topicLoading }) => ({ topic: failed(topicLoading?.errorCode) }),
  blockUser: ({ blocking, unblocking }) => ({
    block: answered(blocking, 'blockUserSuccess'),
    unblock: answered(unblocking, 'unblockUserSuccess'),
  }),
  // `success` tells which action went through: 'unfollow' picks its own text, and a missing value
  // becomes the key 'undefined', which has no entry.
  members: ({ follow }) => ({ follow: answered(follow, followToasts[String(follow?.success)] ?? '') }),
  friendRequests: ({ create, modify, remove }) => ({
    create: answered(create, 'membersFriendRequestCreateSuccess'),
    accept: ended(modify?.acceptError, modify?.acceptSuccess, 'membersFriendAddSuccess'),
    cancel: ended(modify?.cancelError, modify?.cancelSuccess, 'membersFriendRequestCancelSuccess'),
    remove: answered(remove, 'membersFriendRemoveSuccess'),
  }),
} satisfies ToastRows;
