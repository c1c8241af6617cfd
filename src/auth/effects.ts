import { checkBiometricEnrollmentStatus, checkBiometricSupport } from './appLock/effects';
import { clearCookiesOnLogout, resetStateOnLogout } from './session/logout';
import { validateToken } from './session/tokens';
import { updateViewAsSession, viewAsRestore, viewAsSwitch } from './viewAs/effects';

/** What follows from actions in this room, by the names that custom code wraps and replaces. */
export const authEpics = {
  checkBiometricEnrollmentStatus,
  checkBiometricSupport,
  clearCookiesOnLogout,
  resetStateOnLogout,
  updateViewAsSession,
  validateToken,
  viewAsRestore,
  viewAsSwitch,
};
