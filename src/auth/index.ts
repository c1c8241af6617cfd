export { logout, logoutSuccess } from './logout';
export { authReducers, authTransforms } from './reducers';
export type { AuthState } from './session';
export { checkForTokenValidation, validateToken } from './tokens';
export type { Member, UserState } from './user';
