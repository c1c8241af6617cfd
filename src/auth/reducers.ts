import { emptySlices, type StateOf } from '@/store/slice';
import { localAuthentication, localAuthenticationTransform } from './appLock/localAuthentication';
import { forgot } from './password/forgot';
import { resetPassword } from './password/resetPassword';
import { auth, authTransform } from './session/auth';
import { signupFields } from './signupFields';
import { user, userTransform } from './session/user';

export const authReducers = {
  auth,
  user,
  localAuthentication,
  signupFields,
  forgot,
  resetPassword,
  ...emptySlices('signup'),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof authReducers> {}
}

export const authTransforms = {
  auth: authTransform,
  user: userTransform,
  localAuthentication: localAuthenticationTransform,
};
