import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadAccountSettings loadPrivacySettings updatePrivacySettings loadLoginInfo updateLoginInfo deleteAccount
    sendAppFeedback getEmailInvites revokeEmailInvite
  `),
};
