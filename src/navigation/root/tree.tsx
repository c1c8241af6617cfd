/*
 * Builds the root navigator's routes and options from the current state. The login stack, the app
 * lock and the signed-in app are made first, then placed beside the gate screens in one record,
 * and custom code has the last word on both routes and options. The state is read once per call,
 * so a later change of settings shows only after another call. `moreSections` is passed through
 * from `buildSignedIn` for the caller.
 */
import { Easing } from 'react-native';
import { configureRouteMap, getExternalCodeSetup } from '@/hooks';
import { Features, shouldUseSocialLogin } from '@/store/config';
import { globalStyle } from '@/ui/theme';
import { AppLockStackNavigator, AuthStackNavigator, type StackOptions } from '../containers';
import { getFeatures } from '../features';
import { AccessPageScreen } from '../gates/AccessPageScreen';
import { MaintenanceModeScreen } from '../gates/MaintenanceModeScreen';
import { VersionControlScreen } from '../gates/VersionControlScreen';
import { defaultStackHeaderOptions, type Routes } from '../screens/screenOptions';
import { screensWithActiveCallBacks } from '../screens/withActiveCallBacks';
import { _getInitialSwitchRoute } from './initialRoute';
import { findRestriction, type RootInputs } from './inputs';
import { buildSignedIn } from './signedIn';

/** How login, gates and the signed-in app take each other's place. */
const replacement = {
  animation: 'timing',
  config: { duration: 260, easing: Easing.inOut((progress) => Easing.ease(progress)) },
} as const;

/**
 * Social login needs three consents: custom code, the build's configuration and the site's
 * feature. In the native previewer the plain login opens even when all three are given.
 */
const getFirstLoginScreen = ({ buildConfig, isFeatureEnabled }: RootInputs) => {
  const isPreview = Boolean((globalThis as { native_previewer?: unknown }).native_previewer);
  const isSocial =
    getExternalCodeSetup().navigationApi.socialLoginEnabled &&
    shouldUseSocialLogin(buildConfig) &&
    isFeatureEnabled(Features.SOCIAL_LOGIN);
  return isSocial && !isPreview ? 'SocialLoginScreen' : 'LoginScreen';
};

/** Everything that can be opened, from the state as it is now. */
export const _initNavigator = (inputs: RootInputs) => {
  const setup = getExternalCodeSetup();
  const _commonConfiguration: StackOptions = defaultStackHeaderOptions(
    globalStyle(inputs.config.styles).global.appHeaderTitle,
  );

  // Custom code may change the login routes before they are wrapped, so the routes it adds get the
  // active callbacks as well.
  const authRoutes = configureRouteMap(setup, 'Auth')(getFeatures().buildAuthStackScreens()) as Routes;
  const authScreens = screensWithActiveCallBacks(authRoutes);
  const authOptions = { ..._commonConfiguration, initialRouteName: getFirstLoginScreen(inputs) };
  // These components are created per call. React takes those of a second call for different types
  // and would mount them anew, losing their state, so this isn't a function to run on each render.
  const Login = () => <AuthStackNavigator authScreens={authScreens} options={authOptions} />;
  const AppLock = () => <AppLockStackNavigator options={_commonConfiguration} />;
  const { SignedIn, moreSections } = buildSignedIn(inputs, _commonConfiguration);

  // `noAuth` is decided here: with a restriction in the settings it holds the access page in place
  // of the app, while the route's name stays the same.
  const rootRoutes: Routes = {
    Auth: { screen: Login },
    noAuth: { screen: findRestriction(inputs.settings) ? AccessPageScreen : SignedIn },
    AccessPageScreen: { screen: AccessPageScreen },
    AppLockScreen: { screen: AppLock },
    ResetPasswordScreen: { screen: getFeatures().gates.ResetPasswordScreen },
    AuthSiteSelectionScreen: { screen: getFeatures().gates.AuthSiteSelectionScreen },
    VersionControlScreen: { screen: VersionControlScreen },
    MaintenanceModeScreen: { screen: MaintenanceModeScreen },
  };
  // The spread comes first, so the start route and the transition can't be overridden by the
  // common header options.
  const rootOptions: StackOptions = {
    ..._commonConfiguration,
    initialRouteName: _getInitialSwitchRoute(inputs),
    transitionSpec: { open: replacement, close: replacement },
  };

  // What comes back is used in place of `rootRoutes` and `rootOptions`; whatever custom code
  // leaves out of its result is gone.
  const { routes, options } = setup.navigationApi.animatedSwitchNavigator(rootRoutes, rootOptions, inputs) as {
    routes: Routes;
    options: StackOptions;
  };
  return { routes, options, moreSections };
};
