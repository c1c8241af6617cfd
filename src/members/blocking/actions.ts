/*
 * Builds the store actions for blocking and unblocking a member and adds their fields to the
 * store's action types. The two request actions start the work; the effects beside them answer
 * with loading, then success or failure.
 */
import type { BlockRecord, MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

export const blockingActions = {
  // `item_id` is the id of the member to block.
  blockUser: (params: { item_id: Id; type: 'user' }) => makeAction(ActionTypes.BLOCK_USER_REQUEST, { params }),
  blockUserLoading: () => makeAction(ActionTypes.BLOCK_USER_LOADING),
  // The record is partial, so whoever reads it must allow for absent fields.
  blockUserSuccess: (response: Partial<BlockRecord>) => makeAction(ActionTypes.BLOCK_USER_SUCCESS, { response }),
  blockUserFailure: (error: string) => makeAction(ActionTypes.BLOCK_USER_FAILURE, { error }),

  /** Takes the block's id, not the member's. */
  unblockUser: (id: Id) => makeAction(ActionTypes.UNBLOCK_USER_REQUEST, { id }),
  unblockUserLoading: () => makeAction(ActionTypes.UNBLOCK_USER_LOADING),
  /** `user` is the member who had made the block. */
  unblockUserSuccess: (response: { previous?: BlockRecord }, user: MemberRecord | undefined) =>
    makeAction(ActionTypes.UNBLOCK_USER_SUCCESS, { response, user }),
  unblockUserFailure: (error: string) => makeAction(ActionTypes.UNBLOCK_USER_FAILURE, { error }),
};

/**
 * The fields are derived from the creators, so changing a creator's arguments changes what readers
 * of the action see.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof blockingActions> {}
}
