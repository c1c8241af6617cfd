/*
 * Asks the site for the e-mail that helps with a forgotten password, and keeps the state of that
 * request. `forgotRequested` starts the epic, which reports progress, success or failure through
 * the private actions, and the slice turns these into what a screen shows. Leaving the screen,
 * logging out or changing the site's address resets it.
 */
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, unlessLeft } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { on, slice } from '@/store/slice';

export interface ForgotState {
  errorMessage: string | null;
  isFetching: boolean;
  /** The site has sent the e-mail. */
  success: boolean;
}

const initialState: ForgotState = { errorMessage: null, isFetching: false, success: false };

export const forgotRequested = (data: { email: string }) => makeAction(ActionTypes.FORGOT_REQUESTED, { data });
const forgotInProcess = () => makeAction(ActionTypes.FORGOT_IN_PROCESS);
const forgotSuccess = () => makeAction(ActionTypes.FORGOT_SUCCESS);
const forgotFailure = (errorMessage = '') => makeAction(ActionTypes.FORGOT_FAILURE, { errorMessage });
export const forgotExit = () => makeAction(ActionTypes.FORGOT_EXIT);

/**
 * Adds the fields of these actions to the shared action type, so that the slice and the epic can
 * read `errorMessage` and `data`.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof forgotRequested | typeof forgotFailure> {}
}

/**
 * Every case starts from `initialState`, so a new request clears the last error and success, and
 * no two outcomes stand together.
 */
export const forgot = slice(initialState, {
  [ActionTypes.FORGOT_IN_PROCESS]: () => ({ ...initialState, isFetching: true }),
  [ActionTypes.FORGOT_SUCCESS]: () => ({ ...initialState, success: true }),
  [ActionTypes.FORGOT_FAILURE]: (_, { errorMessage }) => ({ ...initialState, errorMessage }),
  ...on([ActionTypes.FORGOT_EXIT, ActionTypes.LOGOUT, ActionTypes.CHANGE_URL], () => initialState),
});

export const forgotEpic = createRequestEpic({
  ofType: ActionTypes.FORGOT_REQUESTED,
  loadingActionBuilder: forgotInProcess,
  requestPromiseBuilder: ({ data }, _state, api, _token, appId, appVersion) =>
    api.forgotPassword(data, appId, appVersion),
  successActionBuilder: forgotSuccess,
  errorActionBuilder: (error) => errorToAction(error, forgotFailure),
  // An exit or a login counts as having left this request.
  afterModifications: (output$, action$) =>
    unlessLeft(output$, action$, ({ type }) => [ActionTypes.FORGOT_EXIT, 'LOGIN'].includes(type), forgotExit),
});
