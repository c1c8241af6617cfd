/*
 * Makes the store actions of sign-up and of social login, and derives the types of their fields.
 * Nothing here talks to the site: the actions only carry data to the reducers and effects. For
 * either kind of login an in-process action marks the start, and success, failure or exit marks
 * the end.
 */
import type { SiteResponse } from '@/api';
import type { Login, MemberRecord } from '@/api/records';
import type { SocialProvider, SocialToken } from '@/platform/socialLogin';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { SignupProblem, SignupState } from '../signup/signup';

// Sign-up

export const signupInProcess = () => makeAction(ActionTypes.SIGNUP_IN_PROCESS);
/**
 * Called with nothing it reports 'default'. Left out, `fieldErrors` is undefined, which the
 * sign-up slice turns into null.
 */
export const signupFailure = (errorCode: SignupProblem = 'default', fieldErrors?: Record<string, string>) =>
  makeAction(ActionTypes.SIGNUP_FAILURE, { errorCode, fieldErrors });
export const signupRequested = (data: FormData) => makeAction(ActionTypes.SIGNUP_REQUESTED, { data });
export const signupVerificationRequested = (data: FormData, signupEmail?: string, whenToBuyOnRegister?: unknown) =>
  makeAction(ActionTypes.SIGNUP_VERIFICATION_REQUESTED, { data, signupEmail, whenToBuyOnRegister });
export const signupSuccess = (user: SignupState['user']) => makeAction(ActionTypes.SIGNUP_SUCCESS, { user });
/**
 * The slice takes the email from this action, so leaving it out forgets an earlier one;
 * `signupSuccess` and `signupFailure` keep it.
 */
export const signupVerificationSuccess = (data: FormData, signupEmail?: string) =>
  makeAction(ActionTypes.SIGNUP_VERIFICATION_SUCCESS, { data, signupEmail });
/**
 * The slice only stops the fetching and leaves an error or a user in place.
 */
export const signupExit = () => makeAction(ActionTypes.SIGNUP_EXIT);
export const verifyingCode = (status: boolean) => makeAction(ActionTypes.VERIFYING_SIGNUP_CODE, { status });

// Login with an account elsewhere

/** What the site is told of somebody whom a provider has signed in, in its own names. */
export interface SocialLoginArguments extends SocialToken {
  service: SocialProvider;
  email?: string;
  /** Of the account on the site that the provider's is joined with. */
  link_password?: string;
}

export const socialLoginInProcess = () => makeAction(ActionTypes.SOCIALLOGIN_IN_PROCESS);
export const socialLoginFailure = (code = 'default', message = 'Something went wrong') =>
  makeAction(ActionTypes.SOCIALLOGIN_FAILURE, { code, message });
export const socialLoginRequested = (args: SocialLoginArguments) =>
  makeAction(ActionTypes.SOCIALLOGIN_REQUESTED, { args });
/**
 * `siteIsGoingToChange` is false unless the caller says otherwise.
 */
export const socialLoginSuccess = (
  response: SiteResponse<Login>,
  user: MemberRecord,
  service: string,
  siteIsGoingToChange = false,
) => makeAction(ActionTypes.SOCIALLOGIN_SUCCESS, { response, user, service, siteIsGoingToChange });
export const socialLoginExit = () => makeAction(ActionTypes.SOCIALLOGIN_EXIT);

/**
 * The field types come from the functions above, so a changed parameter reaches the reducers'
 * types without an edit here.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof signupFailure
    | typeof signupRequested
    | typeof signupVerificationRequested
    | typeof signupSuccess
    | typeof signupVerificationSuccess
    | typeof verifyingCode
    | typeof socialLoginFailure
    | typeof socialLoginRequested
    | typeof socialLoginSuccess
  > {
    // Only custom code dispatches it.
    SIGNUP_VERIFICATION_FAILURE: { errorCode: SignupProblem };
  }
}
