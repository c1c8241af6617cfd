import { lazyScreen } from '@/navigation';

/** The screens around login and sign-up. They form a stack of their own. */
export const loginRoutes = {
  LoginScreen: lazyScreen(() => import('./login/LoginScreen')),
  SignupScreen: lazyScreen(() => import('./signup/SignupScreen')),
  CodeVerificationScreen: lazyScreen(() => import('./activation/CodeVerificationScreen')),
  LinkAccountScreen: lazyScreen(() => import('./social/LinkAccountScreen')),
  SocialLoginDataInputScreen: lazyScreen(() => import('./social/SocialLoginDataInputScreen')),
  ForgotScreen: lazyScreen(() => import('./password/ForgotScreen')),
  SocialLoginScreen: lazyScreen(() => import('./social/SocialLoginScreen')),
};

/** Takes the place of the whole app while a member chooses a new password. */
export const ResetPasswordScreen = lazyScreen(() => import('./password/ResetPasswordScreen'));
