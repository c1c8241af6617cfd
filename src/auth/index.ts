export * from './appLock';
export {
  FloatingLabelInput,
  type FloatingLabelInputHandle,
  type FloatingLabelInputProps,
} from './components/FloatingLabelInput';
export { AuthScreen } from './components/AuthScreen';
export { FooterButton } from './components/FooterButton';
export { authEpics } from './effects';
export { logout, logoutSuccess } from './session/logout';
export { authReducers, authTransforms } from './reducers';
export type { AuthState } from './session/auth';
export { checkForTokenValidation } from './session/tokens';
export { authSelector, type Member, type UserState } from './session/user';
export { loadProductsForRegisterProductScreen, REGISTRATION } from './signup/products';
export { viewAsRestoreRequest, viewAsSwitchRequest } from './viewAs/effects';
export { ViewAsBar } from './viewAs/ViewAsBar';
