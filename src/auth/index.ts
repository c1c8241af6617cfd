export * from './appLock';
export { authEpics } from './effects';
export { logout, logoutSuccess } from './session/logout';
export { authReducers, authTransforms } from './reducers';
export type { AuthState } from './session/auth';
export { checkForTokenValidation } from './session/tokens';
export type { Member, UserState } from './session/user';
export { viewAsRestoreRequest, viewAsSwitchRequest } from './viewAs/effects';
export { ViewAsBar } from './viewAs/ViewAsBar';
