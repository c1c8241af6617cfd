/*
 * Actions for listing, sending and revoking email invitations. The epics answer `load`, `send` and
 * `revoke` with the outcome actions, which the reducer and the screens follow. Loading and
 * revoking also announce their start, while sending has no such action.
 */
import type { EmailInvite, SentInvites } from '@/api/records';
import type { Fields } from '@/api/types';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

export const inviteActions = {
  load: () => makeAction(ActionTypes.EMAIL_INVITES_REQUEST),
  loading: () => makeAction(ActionTypes.EMAIL_INVITES_REQUEST_LOADING),
  loaded: (data: EmailInvite[]) => makeAction(ActionTypes.EMAIL_INVITES_REQUEST_SUCCESS, { data }),
  loadFailed: (error: string) => makeAction(ActionTypes.EMAIL_INVITES_REQUEST_FAILURE, { error }),
  send: (params: Fields) => makeAction(ActionTypes.EMAIL_INVITE_SEND_REQUEST, { params }),
  sent: (response: SentInvites) => makeAction(ActionTypes.EMAIL_INVITE_SEND_REQUEST_SUCCESS, { response }),
  sendFailed: (error: string) => makeAction(ActionTypes.EMAIL_INVITE_SEND_REQUEST_FAILURE, { error }),
  revoke: (id: Id) => makeAction(ActionTypes.EMAIL_INVITE_REVOKE_REQUEST, { id }),
  revoking: () => makeAction(ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_LOADING),
  // Repeats the id of the request, by which the reducer drops the row without loading the list
  // again.
  revoked: (id: Id) => makeAction(ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_SUCCESS, { id }),
  revokeFailed: (error: string) => makeAction(ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_FAILURE, { error }),
};

/**
 * Adds the payloads to the store's action type by declaration merging.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof inviteActions> {}
}
