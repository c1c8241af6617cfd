import { checkBiometricEnrollmentStatus, checkBiometricSupport } from './appLock/effects';
import { forgotEpic as forgot } from './password/forgot';
import { resetPasswordEpic as resetPassword } from './password/resetPassword';
import { clearCookiesOnLogout, resetStateOnLogout } from './session/logout';
import { validateToken } from './session/tokens';
import { signup, signupVerification } from './signup/effects';
import { loadSignupFields } from './signup/signupFields';
import { googleLogin } from './social/googleLogin';
import { socialLogin } from './social/socialLogin';
import { updateViewAsSession, viewAsRestore, viewAsSwitch } from './viewAs/effects';

/** The effect handlers, under the keys by which custom code wraps and replaces them. */
export const effects = {
  checkBiometricEnrollmentStatus,
  checkBiometricSupport,
  clearCookiesOnLogout,
  forgot,
  googleLogin,
  loadSignupFields,
  resetPassword,
  resetStateOnLogout,
  signup,
  signupVerification,
  socialLogin,
  updateViewAsSession,
  validateToken,
  viewAsRestore,
  viewAsSwitch,
};
