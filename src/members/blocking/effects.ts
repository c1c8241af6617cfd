/*
 * Sends the requests to block and unblock a member and turns the answers into actions. After
 * either success the conversations are refreshed too, with the success action going out first so
 * that the store has it before the refresh begins. Unblocking may also reload the member's record,
 * which is found through the list of blocked members.
 */
import { of, type Observable } from 'rxjs';
import { mergeMap } from 'rxjs/operators';
import type { BlockRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { conversationRefresh } from '@/messages/conversationRefresh';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, type StoreAccess } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { getTabContent } from '../tabs/selectors';
import { getAnyUserRequested } from '../users/actions';
import { getCachedUser, getCurrentUserId } from '../users/selectors';
import { blockingActions as actions } from './actions';

/** A block changes whom one may write to. */
const thenRefreshConversations =
  (successType: string) =>
  (output$: Observable<Action>, _action$: unknown, { getState }: StoreAccess) =>
    output$.pipe(
      mergeMap((action) => (action.type === successType ? of(action, ...conversationRefresh(getState())) : of(action))),
    );

/** The app's copy of a member's record goes on saying that they are blocked. */
const reloadOfMember = (state: RootState, blockId: Id) => {
  // An unblock knows only the block's id, so the member is looked up in the logged-in member's own
  // list. If the block isn't in that list, or the member isn't cached, nothing is reloaded.
  const blocks: Iterable<BlockRecord> = getTabContent(state, getCurrentUserId(state), 'blocked_users').items;
  const member = [...blocks].find(({ id }) => isSameId(id, blockId))?._embedded?.user?.[0];
  return member && getCachedUser(state, member.id) ? [getAnyUserRequested(member.id)] : [];
};

const blockUser = createRequestEpic({
  ofType: ActionTypes.BLOCK_USER_REQUEST,
  loadingActionBuilder: actions.blockUserLoading,
  // The params of the action go to the api as they are.
  requestPromiseBuilder: ({ params }, _state, api) => api.blockUser(params),
  successActionBuilder: (_action, block) => actions.blockUserSuccess(block),
  errorActionBuilder: (error) => errorToAction(error, actions.blockUserFailure),
  afterModifications: thenRefreshConversations(ActionTypes.BLOCK_USER_SUCCESS),
});

const unblockUser = createRequestEpic({
  ofType: ActionTypes.UNBLOCK_USER_REQUEST,
  loadingActionBuilder: actions.unblockUserLoading,
  // The promise yields the finished success action and not the bare response. That way the
  // logged-in member is the one from the moment of sending, even if the state changes before the
  // answer.
  requestPromiseBuilder: ({ id }, { user }, api) =>
    api.unblockUser(id).then((response) => actions.unblockUserSuccess(response, user.userObject)),
  // `success` is the action built above. The member is looked up before that action is emitted, so
  // the block is still in the list even if a reducer removes it on success.
  successActionBuilder: ({ id }, success, state) => [success, ...reloadOfMember(state, id)],
  errorActionBuilder: (error) => errorToAction(error, actions.unblockUserFailure),
  afterModifications: thenRefreshConversations(ActionTypes.UNBLOCK_USER_SUCCESS),
});

export const blockingEffects = { blockUser, unblockUser };
