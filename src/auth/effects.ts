import { checkBiometricEnrollmentStatus, checkBiometricSupport } from './appLock/effects';
import { forgotEpic as forgot } from './password/forgot';
import { resetPasswordEpic as resetPassword } from './password/resetPassword';
import { clearCookiesOnLogout, resetStateOnLogout } from './session/logout';
import { validateToken } from './session/tokens';
import { googleLogin } from './social/googleLogin';
import { socialLogin } from './social/socialLogin';
import { updateViewAsSession, viewAsRestore, viewAsSwitch } from './viewAs/effects';

/** What follows from actions in this room, by the names that custom code wraps and replaces. */
export const authEpics = {
  checkBiometricEnrollmentStatus,
  checkBiometricSupport,
  clearCookiesOnLogout,
  forgot,
  googleLogin,
  resetPassword,
  resetStateOnLogout,
  socialLogin,
  updateViewAsSession,
  validateToken,
  viewAsRestore,
  viewAsSwitch,
};
