export * from './appLock';
export { authEpics } from './effects';
export { logout, logoutSuccess } from './logout';
export { authReducers, authTransforms } from './reducers';
export type { AuthState } from './session';
export { checkForTokenValidation } from './tokens';
export type { Member, UserState } from './user';
