/*
 * Gathers the reducers and storage transforms of the login features and merges their state types
 * into `RootState`; the keys are the names under which selectors read, as in `state.forgot`.
 */
import type { StateOf } from '@/store/slice';
import { localAuthentication, localAuthenticationTransform } from './appLock/localAuthentication';
import { forgot } from './password/forgot';
import { resetPassword } from './password/resetPassword';
import { auth, authTransform } from './session/auth';
import { user, userTransform } from './session/user';
import { signup } from './signup/signup';
import { signupFields } from './signup/signupFields';

export const authReducers = {
  auth,
  user,
  localAuthentication,
  signup,
  signupFields,
  forgot,
  resetPassword,
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof authReducers> {}
}

/**
 * `forgot`, `resetPassword` and the two sign-up slices have no transform here.
 */
export const authTransforms = {
  auth: authTransform,
  user: userTransform,
  localAuthentication: localAuthenticationTransform,
};
