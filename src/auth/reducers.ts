import { emptySlices, type StateOf } from '@/store/slice';
import { localAuthentication, localAuthenticationTransform } from './appLock/localAuthentication';
import { auth, authTransform } from './session/auth';
import { signupFields } from './signupFields';
import { user, userTransform } from './session/user';

export const authReducers = {
  auth,
  user,
  localAuthentication,
  signupFields,
  ...emptySlices('forgot', 'resetPassword', 'signup'),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof authReducers> {}
}

export const authTransforms = {
  auth: authTransform,
  user: userTransform,
  localAuthentication: localAuthenticationTransform,
};
