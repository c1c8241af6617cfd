/*
 * Declares the navigation parameters of the settings screens and pairs each route name with a
 * component that is imported lazily. The names declared for `RouteParams` and the keys of `routes`
 * have to agree, so a new screen is entered in both places.
 */
import type { InviteMessage } from '@/api/records';
import { lazyScreen, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    SettingsScreen: NoParams;
    LoginInfoScreen: NoParams;
    PrivacySettingsScreen: NoParams;
    /**
     * Easily confused with `PrivacySettingsScreen`: this one is loaded from the `about` folder,
     * the other from `account`.
     */
    SettingsPrivacyScreen: NoParams;
    GroupInviteSettingsScreen: NoParams;
    ExportDataScreen: NoParams;
    SendFeedbackScreen: NoParams;
    ReportBugScreen: NoParams;
    SettingsAboutScreen: NoParams;
    ProfileInvites: ProfileParams;
    EmailInvitesSendScreen: NoParams;
    EmailInvitesSentScreen: NoParams;
    /**
     * The message's own fields are the parameters. `onChange` is a function, so these parameters
     * can't be written out as JSON and read back whole.
     */
    EmailInviteMessageScreen: InviteMessage & { onChange?: (message: InviteMessage) => void };
  }
}

/**
 * `satisfies` checks the rows and still keeps the exact keys in the type of `routes`.
 */
export const routes = {
  SettingsScreen: lazyScreen(() => import('./menu/screens/SettingsScreen')),
  LoginInfoScreen: lazyScreen(() => import('./account/screens/LoginInfoScreen')),
  PrivacySettingsScreen: lazyScreen(() => import('./account/screens/PrivacySettingsScreen')),
  SettingsPrivacyScreen: lazyScreen(() => import('./about/screens/SettingsPrivacyScreen')),
  GroupInviteSettingsScreen: lazyScreen(() => import('./account/screens/GroupInviteSettingsScreen')),
  ExportDataScreen: lazyScreen(() => import('./account/screens/ExportDataScreen')),
  SendFeedbackScreen: lazyScreen(() => import('./feedback/screens/SendFeedbackScreen')),
  ReportBugScreen: lazyScreen(() => import('./feedback/screens/ReportBugScreen')),
  SettingsAboutScreen: lazyScreen(() => import('./about/screens/SettingsAboutScreen')),
  ProfileInvites: lazyScreen(() => import('./invites/screens/ProfileInvites')),
  EmailInvitesSendScreen: lazyScreen(() => import('./invites/screens/EmailInvitesSendScreen')),
  EmailInvitesSentScreen: lazyScreen(() => import('./invites/screens/EmailInvitesSentScreen')),
  EmailInviteMessageScreen: lazyScreen(() => import('./invites/screens/EmailInviteMessageScreen')),
} satisfies RouteRows;
