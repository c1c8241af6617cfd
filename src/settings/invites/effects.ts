/*
 * Turns the requests for listing, sending and revoking invitations into API calls and their
 * outcomes into actions. Sending is the special case, because a reply that arrives as a success
 * can still be a refusal.
 */
import { t } from '@/i18n';
import { shortContent } from '@/lib/text';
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
  // A load has no parameters to tell it from another, so the test accepts every repeat.
  afterModifications: (output$, action$, _store, { type }) => untilRepeated(output$, action$, type, () => true),
});

const sendEmailInvites = createRequestEpic({
  ofType: ActionTypes.EMAIL_INVITE_SEND_REQUEST,
  requestPromiseBuilder: ({ params }, _state, api) => api.sendEmailInvite(params),
  successActionBuilder: (_action, reply) => {
    // Only an empty list means that nothing was sent. A reply without `data` counts as sent, since
    // `undefined === 0` is false.
    const isRefused = reply.data?.length === 0;
    // Used for a refusal only. Where the message is missing or shortens to nothing, the general
    // failure text stands in.
    const reason = shortContent(reply.message ?? '') || t('common:failDefaultMessage');
    return isRefused ? inviteActions.sendFailed(reason) : inviteActions.sent(reply);
  },
  errorActionBuilder: (error) => errorToAction(error, inviteActions.sendFailed),
  afterModifications: untilLogout,
});

const revokeEmailInvite = createRequestEpic({
  ofType: ActionTypes.EMAIL_INVITE_REVOKE_REQUEST,
  loadingActionBuilder: inviteActions.revoking,
  requestPromiseBuilder: ({ id }, _state, api) => api.revokeEmailInvite(id),
  // The id comes from the request action, not from the reply.
  successActionBuilder: ({ id }) => inviteActions.revoked(id),
  errorActionBuilder: (error) => errorToAction(error, inviteActions.revokeFailed),
  afterModifications: untilLogout,
});

export const inviteEpics = { getEmailInvites, sendEmailInvites, revokeEmailInvite };
