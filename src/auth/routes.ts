/*
 * Types the parameters of the login screens and loads the screens through dynamic imports given to
 * `lazyScreen`. For the two password screens the second argument is the same name that they pass
 * to `useTranslation`. `satisfies` checks the rows and still keeps their exact keys.
 */
import { lazyScreen, type RouteRows } from '@/navigation';
import type { SocialLoginArguments } from './social/actions';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    LoginScreen: NoParams;
    SignupScreen: NoParams;
    CodeVerificationScreen: { email?: string; password?: string; code?: string; fromPurchase?: boolean };
    /**
     * These arguments must be given, whereas the parameters of the code, reset and agreement
     * screens may each be missing.
     */
    LinkAccountScreen: { loginParams: SocialLoginArguments };
    SocialLoginDataInputScreen: { loginParams: SocialLoginArguments };
    ForgotScreen: NoParams;
    SocialLoginScreen: NoParams;
    /**
     * Both come from the link's query; `ResetPasswordScreen` reads them with `getParam` and sends
     * them along with the new password.
     */
    ResetPasswordScreen: { key?: string; login?: string };
    UserAgreementScreen: { url?: string };
  }
}

/** The screens around login and sign-up. They form a stack of their own. */
export const loginRoutes = {
  LoginScreen: lazyScreen(() => import('./login/screens/LoginScreen'), 'login'),
  SignupScreen: lazyScreen(() => import('./signup/screens/SignupScreen'), 'signup'),
  CodeVerificationScreen: lazyScreen(() => import('./activation/screens/CodeVerificationScreen'), 'verification'),
  LinkAccountScreen: lazyScreen(() => import('./social/screens/LinkAccountScreen'), 'login'),
  SocialLoginDataInputScreen: lazyScreen(() => import('./social/screens/SocialLoginDataInputScreen'), 'login'),
  ForgotScreen: lazyScreen(() => import('./password/screens/ForgotScreen'), 'forgot'),
  SocialLoginScreen: lazyScreen(() => import('./social/screens/SocialLoginScreen'), 'login'),
} satisfies RouteRows;

/** Takes the place of the whole app while a member chooses a new password. */
export const ResetPasswordScreen = lazyScreen(() => import('./password/screens/ResetPasswordScreen'), 'resetPassword');
