import { requestOf } from '@/store/lists';
import { sessionReducers } from '@/store/slices/reset';
import { combine, type StateOf } from '@/store/slice';
import { accountForm } from './accountForm';
import { emailInvites, persistorTransform } from './invites/reducers';
import { notificationSubscriptions } from './notificationSubscriptions';
import { tabs } from './tabs';

export const settingsReducers = sessionReducers({
  accountSettings: combine({
    tabs,
    loginInfo: accountForm('LOGIN_INFO'),
    deletion: requestOf('DELETE_ACCOUNT'),
    groupInviteSettings: accountForm('GROUP_INVITE_SETTINGS'),
    notificationPreferences: accountForm('NOTIFICATION_PREFERENCES'),
    notificationSubscriptions,
  }),
  appFeedback: requestOf('APP_FEEDBACK'),
  emailInvites,
  privacySettings: accountForm('PRIVACY_SETTINGS'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof settingsReducers> {}
}

export const settingsTransforms = { emailInvites: persistorTransform };
