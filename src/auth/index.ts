export { logout, logoutSuccess } from './logout';
export { authReducers } from './reducers';
export { authTransform, type AuthState } from './session';
export { checkForTokenValidation, validateToken } from './tokens';
export { userTransform, type Member, type UserState } from './user';
