import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    SettingsScreen: NoParams;
    LoginInfoScreen: NoParams;
    PrivacySettingsScreen: NoParams;
    SettingsPrivacyScreen: NoParams;
    GroupInviteSettingsScreen: NoParams;
    ExportDataScreen: NoParams;
    SendFeedbackScreen: NoParams;
    ReportBugScreen: NoParams;
    SettingsAboutScreen: NoParams;
    ProfileInvites: ProfileParams;
    EmailInvitesSendScreen: NoParams;
    EmailInvitesSentScreen: NoParams;
    EmailInviteMessageScreen: NoParams;
  }
}

export const routes = {
  SettingsScreen: later('settings:headerTitle'),
  LoginInfoScreen: later('loginInfo:title'),
  PrivacySettingsScreen: later('privacySettings:title'),
  SettingsPrivacyScreen: later('common:privacyPolicy'),
  GroupInviteSettingsScreen: later('groupInviteSetting:title'),
  ExportDataScreen: later('exportData:title'),
  SendFeedbackScreen: later('sendFeedback:title'),
  ReportBugScreen: later('reportBug:title'),
  SettingsAboutScreen: later('settings:about'),
  ProfileInvites: later('profile:emailInvites'),
  EmailInvitesSendScreen: later('emailInvites:sendInvites'),
  EmailInvitesSentScreen: later('emailInvites:sentInvites'),
  EmailInviteMessageScreen: later('emailInvites:messageModalTitle'),
} satisfies RouteRows;
