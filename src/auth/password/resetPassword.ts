/*
 * Sends a member's new password to the site and keeps the progress for the screen to read. The
 * requested action carries the data to the epic, which calls the API and answers with the
 * in-process, success or failure action; the slice turns those into state. The request itself
 * changes nothing in the slice.
 */
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, unlessLeft } from '@/store/effects';
import { getErrorCode, getErrorMessage } from '@/store/effects/errors';
import { on, slice } from '@/store/slice';

export interface ResetPasswordState {
  errorMessage: string | null;
  errorCode: string | null;
  isFetching: boolean;
  success: boolean;
}

const initialState: ResetPasswordState = { errorMessage: null, errorCode: null, isFetching: false, success: false };

interface NewPassword {
  password: string;
  confirm_password: string;
  /** From the link in the e-mail. */
  key?: string;
  login?: string;
}

export const resetPasswordRequested = (data: NewPassword) => makeAction(ActionTypes.RESET_PASSWORD_REQUESTED, { data });
const resetPasswordInProcess = () => makeAction(ActionTypes.RESET_PASSWORD_IN_PROCESS);
const resetPasswordSuccess = () => makeAction(ActionTypes.RESET_PASSWORD_SUCCESS);
const resetPasswordFailure = (errorMessage = '', errorCode = '') =>
  makeAction(ActionTypes.RESET_PASSWORD_FAILURE, { errorMessage, errorCode });
export const resetPasswordExit = () => makeAction(ActionTypes.RESET_PASSWORD_EXIT);

/**
 * Each handler starts again from `initialState`, so at most one of fetching, success and an error
 * holds at a time. A retry thus sets the old message to null first, and the same refusal twice
 * still shows up as a change.
 */
export const resetPassword = slice(initialState, {
  [ActionTypes.RESET_PASSWORD_IN_PROCESS]: () => ({ ...initialState, isFetching: true }),
  [ActionTypes.RESET_PASSWORD_SUCCESS]: () => ({ ...initialState, success: true }),
  [ActionTypes.RESET_PASSWORD_FAILURE]: (_, { errorMessage, errorCode }) => ({
    ...initialState,
    errorMessage,
    errorCode,
  }),
  ...on([ActionTypes.RESET_PASSWORD_EXIT, ActionTypes.LOGOUT, ActionTypes.CHANGE_URL], () => initialState),
});

/**
 * Typed as plain strings so that `includes` takes the type of whatever action comes by. The slice
 * has no handler for `LOGIN_REQUEST`, but it does handle the exit action that `unlessLeft` is
 * given.
 */
const leaving: string[] = [ActionTypes.RESET_PASSWORD_EXIT, ActionTypes.LOGIN_REQUEST];

export const resetPasswordEpic = createRequestEpic({
  ofType: ActionTypes.RESET_PASSWORD_REQUESTED,
  loadingActionBuilder: resetPasswordInProcess,
  requestPromiseBuilder: ({ data }, _state, api) => api.resetPasswordPassword(data),
  successActionBuilder: resetPasswordSuccess,
  errorActionBuilder: (error) => resetPasswordFailure(getErrorMessage(error), getErrorCode(error)),
  afterModifications: (output$, action$) =>
    unlessLeft(output$, action$, ({ type }) => leaving.includes(type), resetPasswordExit),
});

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof resetPasswordRequested | typeof resetPasswordFailure> {}
}
