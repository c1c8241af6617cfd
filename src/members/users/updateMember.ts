/*
 * Works out how a friendship or follow action changes a member's record. `memberChangeTypes` says
 * which actions count, `changedMemberId` finds the member they concern, and
 * `updateMemberFromAction` lays the changed fields over a copy. The cache uses all three, so a new
 * action type has to be added to the list and to `changeOf` together.
 */
import type { MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** The actions that change what ties a member to the one who is logged in. */
export const memberChangeTypes = [
  ActionTypes.MEMBER_FOLLOW_SUCCESS,
  ActionTypes.FRIEND_REMOVE_SUCCESS,
  ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS,
  ActionTypes.FRIEND_REQUEST_CREATE_SUCCESS,
] as const;

/**
 * `friendId` wins over `userId`; 0 is the result when the action names neither.
 */
export const changedMemberId = ({ friendId, userId }: ActionOf<(typeof memberChangeTypes)[number]>): Id =>
  friendId ?? userId ?? 0;

const changeOf = (action: Action): Partial<MemberRecord> | undefined => {
  if (isOfType(action, ActionTypes.FRIEND_REQUEST_CREATE_SUCCESS)) {
    return { friendship_status: 'pending', friendship_id: action.friendRequest.id };
  }
  if (isOfType(action, ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS)) {
    // Anything but 'accept' ends as not friends. The request is settled either way, so its id goes
    // back to 0.
    return { friendship_status: action.modifyAction === 'accept' ? 'is_friend' : 'not_friends', friendship_id: 0 };
  }
  if (isOfType(action, ActionTypes.FRIEND_REMOVE_SUCCESS)) return { friendship_status: 'not_friends' };
  if (isOfType(action, ActionTypes.MEMBER_FOLLOW_SUCCESS)) return { is_following: action.action === 'follow' };
  // Spreading undefined adds no fields, so an unrelated action yields an equal copy of the member.
  return undefined;
};

/** For the cache, and for lists that keep copies of their members. */
export const updateMemberFromAction = <Kept extends MemberRecord>(member: Kept, action: Action): Kept => ({
  ...member,
  ...changeOf(action),
});
