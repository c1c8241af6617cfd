/*
 * Registers the app's screens, gates, providers, overlays and logout with the navigation through
 * one installFeatures call, made when the module is loaded. It exports nothing, so it has to be
 * imported for that effect. Members' screens and login screens are two separate tables, each
 * joined from the features' rows and the rows written here.
 */
import { ResetPasswordScreen } from '@/auth';
import { logout } from '@/auth/session/logout';
import { ViewAsBar } from '@/auth/viewAs/ViewAsBar';
import { installFeatures, lazyScreen, type RouteRows } from '@/navigation';
import { AccessPageScreen } from '@/navigation/gates/AccessPageScreen';
import { ContentUnavailableScreen } from '@/navigation/gates/ContentUnavailableScreen';
import { onNavigationStateChange } from '@/notifications/analytics/screenViews';
import { featureProviders, fromFeatures } from './features';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    DevelopmentSessionScreen: NoParams;
    DevelopmentSiteScreen: NoParams;
    TestAppOptionsScreen: NoParams;
    SiteSelectionScreen: NoParams;
    /**
     * Has no row in screens: it is installed as a gate below.
     */
    AuthSiteSelectionScreen: NoParams;
  }
}

/** Every screen that members can open. One screen may go by several names, since pages of the site open some too. */
const screens = {
  DevelopmentSessionScreen: lazyScreen(() => import('./development/screens/DevelopmentSessionScreen')),
  DevelopmentSiteScreen: lazyScreen(() => import('./development/screens/DevelopmentSiteScreen')),
  TestAppOptionsScreen: lazyScreen(() => import('./development/screens/TestAppOptionsScreen')),
  SiteSelectionScreen: lazyScreen(() => import('./sites/screens/SiteSelectionScreen')),
  ContentUnavailableScreen,
  AccessPageScreen,
  SettingsLinkHandlingScreen: lazyScreen(() => import('@/navigation/links/SettingsLinkHandlingScreen')),
  ...fromFeatures('routes'),
} satisfies RouteRows;

const { DevelopmentSessionScreen, DevelopmentSiteScreen } = screens;
/**
 * Spread last, the two development screens win over a feature's login row of the same name.
 */
const loginScreens = { ...fromFeatures('loginRoutes'), DevelopmentSessionScreen, DevelopmentSiteScreen };

installFeatures({
  screens,
  // Turns a row such as DevelopmentSiteScreen: X into DevelopmentSiteScreen: { screen: X }.
  buildAuthStackScreens: () =>
    Object.fromEntries(Object.entries(loginScreens).map(([name, screen]) => [name, { screen }])),
  gates: {
    ResetPasswordScreen,
    AuthSiteSelectionScreen: lazyScreen(() => import('./sites/screens/AuthSiteSelectionScreen')),
  },
  providers: featureProviders,
  overlays: [ViewAsBar],
  logout,
  onNavigationStateChange,
});
