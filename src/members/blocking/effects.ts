import { of, type Observable } from 'rxjs';
import { mergeMap } from 'rxjs/operators';
import { conversationRefresh } from '@/messages/conversationRefresh';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, type StoreAccess } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { blockingActions as actions } from './actions';

/** A block changes whom one may write to. */
const thenRefreshConversations =
  (successType: string) =>
  (output$: Observable<Action>, _action$: unknown, { getState }: StoreAccess) =>
    output$.pipe(
      mergeMap((action) => (action.type === successType ? of(action, ...conversationRefresh(getState())) : of(action))),
    );

const blockUser = createRequestEpic({
  ofType: ActionTypes.BLOCK_USER_REQUEST,
  loadingActionBuilder: actions.blockUserLoading,
  requestPromiseBuilder: ({ params }, _state, api) => api.blockUser(params),
  successActionBuilder: (_action, block) => actions.blockUserSuccess(block),
  errorActionBuilder: (error) => errorToAction(error, actions.blockUserFailure),
  afterModifications: thenRefreshConversations(ActionTypes.BLOCK_USER_SUCCESS),
});

const unblockUser = createRequestEpic({
  ofType: ActionTypes.UNBLOCK_USER_REQUEST,
  loadingActionBuilder: actions.unblockUserLoading,
  requestPromiseBuilder: ({ id }, { user }, api) =>
    api.unblockUser(id).then((response) => actions.unblockUserSuccess(response, user.userObject)),
  successActionBuilder: (_action, success) => success,
  errorActionBuilder: (error) => errorToAction(error, actions.unblockUserFailure),
  afterModifications: thenRefreshConversations(ActionTypes.UNBLOCK_USER_SUCCESS),
});

export const blockingEffects = { blockUser, unblockUser };
