import { laterScreen as later } from '@/navigation';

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
};
