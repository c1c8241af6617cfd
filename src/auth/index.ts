export { effects } from './effects';
export { authReducers as reducers, authTransforms as transforms } from './reducers';
export { loginRoutes, ResetPasswordScreen } from './routes';
export { toasts } from './toasts';
