import { ActionTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

/** What is wrong with a sign-up: a text, or one for each field by its key. */
export type SignupProblem = string | Record<string, string>;

export interface SignupState {
  /** The checked form of somebody who is buying something before their account is made. */
  signupData: FormData | null;
  errorCode: SignupProblem | null;
  /** What is wrong with each field, by its key, where the site says so. */
  fieldErrors: Record<string, string> | null;
  isFetching: boolean;
  /** The site's whole answer to the last sign-up. */
  user: { data?: Record<string, any> } | null;
  verifyingCode: boolean;
  /** Whom the purchase belongs to. */
  signupEmail: string | null;
}

const initialState: SignupState = {
  signupData: null,
  errorCode: null,
  fieldErrors: null,
  isFetching: false,
  user: null,
  verifyingCode: false,
  signupEmail: null,
};

export const signup = slice<SignupState>(initialState, {
  ...on(
    [ActionTypes.SIGNUP_IN_PROCESS, ActionTypes.SIGNUP_VERIFICATION_IN_PROCESS],
    ({ signupEmail }: SignupState) => ({ ...initialState, signupEmail, isFetching: true }),
  ),
  [ActionTypes.SIGNUP_SUCCESS]: ({ signupEmail }, { user }) => ({ ...initialState, signupEmail, user }),
  [ActionTypes.SIGNUP_FAILURE]: ({ signupEmail }, { errorCode, fieldErrors = null }) => ({
    ...initialState,
    signupEmail,
    errorCode,
    fieldErrors,
  }),
  [ActionTypes.SIGNUP_VERIFICATION_SUCCESS]: (_, { data, signupEmail = null }) => ({
    ...initialState,
    signupData: data,
    signupEmail,
  }),
  [ActionTypes.SIGNUP_VERIFICATION_FAILURE]: (_, { errorCode }) => ({ ...initialState, errorCode }),
  [ActionTypes.VERIFYING_SIGNUP_CODE]: ({ signupEmail }, { status }) => ({
    ...initialState,
    signupEmail,
    verifyingCode: status,
  }),
  // Whoever gave up may try again.
  [ActionTypes.SIGNUP_EXIT]: (state) => (state.isFetching ? { ...state, isFetching: false } : state),
  ...on(
    [ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS, ActionTypes.LOGOUT_SUCCESS, ActionTypes.CHANGE_URL],
    () => initialState,
  ),
});
