import { lazyScreen } from '@/navigation';

/** The screens around login and sign-up. They form a stack of their own. */
export const loginRoutes = {
  LoginScreen: lazyScreen(() => import('./login/screens/LoginScreen')),
  SignupScreen: lazyScreen(() => import('./signup/screens/SignupScreen')),
  CodeVerificationScreen: lazyScreen(() => import('./activation/screens/CodeVerificationScreen')),
  LinkAccountScreen: lazyScreen(() => import('./social/screens/LinkAccountScreen')),
  SocialLoginDataInputScreen: lazyScreen(() => import('./social/screens/SocialLoginDataInputScreen')),
  ForgotScreen: lazyScreen(() => import('./password/screens/ForgotScreen')),
  SocialLoginScreen: lazyScreen(() => import('./social/screens/SocialLoginScreen')),
};

/** Takes the place of the whole app while a member chooses a new password. */
export const ResetPasswordScreen = lazyScreen(() => import('./password/screens/ResetPasswordScreen'));
