import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout, untilRepeated } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { inviteActions } from './actions';

const getEmailInvites = createRequestEpic({
  ofType: ActionTypes.EMAIL_INVITES_REQUEST,
  loadingActionBuilder: inviteActions.loading,
  requestPromiseBuilder: (_action, _state, api) => api.getEmailInvites(),
  successActionBuilder: (_action, invites) => inviteActions.loaded(invites),
  errorActionBuilder: (error) => errorToAction(error, inviteActions.loadFailed),
  afterModifications: (output$, action$, _store, { type }) => untilRepeated(output$, action$, type, () => true),
});

const revokeEmailInvite = createRequestEpic({
  ofType: ActionTypes.EMAIL_INVITE_REVOKE_REQUEST,
  loadingActionBuilder: inviteActions.revoking,
  requestPromiseBuilder: ({ id }, _state, api) => api.revokeEmailInvite(id),
  successActionBuilder: ({ id }) => inviteActions.revoked(id),
  errorActionBuilder: (error) => errorToAction(error, inviteActions.revokeFailed),
  afterModifications: untilLogout,
});

export const inviteEpics = { getEmailInvites, revokeEmailInvite };
