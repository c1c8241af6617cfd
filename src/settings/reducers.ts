import { createFieldsTransform, initialSimpleLoadingState, requestOf } from '@/store/lists';
import { sessionReducers } from '@/store/slices/reset';
import { combine, emptySlices, type StateOf } from '@/store/slice';
import { accountForm } from './accountForm';
import { notificationSubscriptions } from './notificationSubscriptions';
import { tabs } from './tabs';

export const settingsReducers = sessionReducers({
  accountSettings: combine({
    tabs,
    groupInviteSettings: accountForm('GROUP_INVITE_SETTINGS'),
    notificationPreferences: accountForm('NOTIFICATION_PREFERENCES'),
    notificationSubscriptions,
  }),
  appFeedback: requestOf('APP_FEEDBACK'),
  emailInvites: requestOf('EMAIL_INVITES'),
  ...emptySlices('privacySettings'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof settingsReducers> {}
}

export const settingsTransforms = { emailInvites: createFieldsTransform(initialSimpleLoadingState, 'data') };
