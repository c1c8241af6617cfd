import { lazyScreen, type RouteRows } from '@/navigation';
import type { SocialLoginArguments } from './social/actions';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    LoginScreen: NoParams;
    SignupScreen: NoParams;
    CodeVerificationScreen: { email?: string; code?: string; fromPurchase?: boolean };
    LinkAccountScreen: { loginParams: SocialLoginArguments };
    SocialLoginDataInputScreen: { loginParams: SocialLoginArguments };
    ForgotScreen: NoParams;
    SocialLoginScreen: NoParams;
    ResetPasswordScreen: { key?: string; login?: string };
    UserAgreementScreen: { url?: string };
  }
}

/** The screens around login and sign-up. They form a stack of their own. */
export const loginRoutes = {
  LoginScreen: lazyScreen(() => import('./login/screens/LoginScreen')),
  SignupScreen: lazyScreen(() => import('./signup/screens/SignupScreen')),
  CodeVerificationScreen: lazyScreen(() => import('./activation/screens/CodeVerificationScreen')),
  LinkAccountScreen: lazyScreen(() => import('./social/screens/LinkAccountScreen')),
  SocialLoginDataInputScreen: lazyScreen(() => import('./social/screens/SocialLoginDataInputScreen')),
  ForgotScreen: lazyScreen(() => import('./password/screens/ForgotScreen')),
  SocialLoginScreen: lazyScreen(() => import('./social/screens/SocialLoginScreen')),
} satisfies RouteRows;

/** Takes the place of the whole app while a member chooses a new password. */
export const ResetPasswordScreen = lazyScreen(() => import('./password/screens/ResetPasswordScreen'));
