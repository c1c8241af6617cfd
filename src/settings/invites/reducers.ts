/*
 * Keeps the list of sent invitations along with the state of loading and revoking. The two have
 * separate flags and errors, so a failed revocation doesn't make the list look as if it had failed
 * to load.
 */
import type { EmailInvite } from '@/api/records';
import { isSameId } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { createFieldsTransform } from '@/store/lists';
import { slice } from '@/store/slice';

interface State {
  /**
   * `null` until a list has arrived, while an empty array means that there are no invitations.
   */
  data: EmailInvite[] | null;
  loading: boolean;
  error: string | null;
  revoking: boolean;
  revokeError: string | null;
}

const initialState: State = { data: null, loading: false, error: null, revoking: false, revokeError: null };

/** The invitations that the member has sent. */
export const emailInvites = slice(initialState, {
  [ActionTypes.EMAIL_INVITES_REQUEST_LOADING]: (state) => ({ ...state, loading: true, error: null }),
  [ActionTypes.EMAIL_INVITES_REQUEST_SUCCESS]: (state, { data }) => ({ ...state, loading: false, data }),
  // Rows from an earlier load stay.
  [ActionTypes.EMAIL_INVITES_REQUEST_FAILURE]: (state, { error }) => ({ ...state, loading: false, error }),
  [ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_LOADING]: (state) => ({ ...state, revoking: true, revokeError: null }),
  // Of the ids 4 and 7, revoking 7 leaves 4. Without a list, `null` stays `null` and doesn't turn
  // into an empty list.
  [ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_SUCCESS]: (state, { id }) => ({
    ...state,
    revoking: false,
    data: state.data?.filter((invite) => !isSameId(invite.id, id)) ?? null,
  }),
  [ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_FAILURE]: (state, { error }) => ({
    ...state,
    revoking: false,
    revokeError: error,
  }),
});

/**
 * Names `data` alone, as the other fields describe requests in progress.
 */
export const persistorTransform = createFieldsTransform(initialState, 'data');
