/*
 * Gathers the reducers of the settings for the store, adds their state to the type of the whole
 * store, and says what is written to storage. Of these, accountSettings and emailInvites have a
 * transform for that.
 */
import { requestOf, type PersistorTransform } from '@/store/lists';
import { sessionReducers } from '@/store/slices/reset';
import { combine, type StateOf } from '@/store/slice';
import type { RootState } from '@/store/state';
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

/**
 * Merges into the store's own interface, so a reducer added above is typed in RootState without a
 * change there.
 */
declare module '@/store/state' {
  interface RootState extends StateOf<typeof settingsReducers> {}
}

/** Of the account settings only the tabs, so that their rows are there at the next start, with or without network. */
const accountTransform: PersistorTransform<RootState['accountSettings'], Pick<RootState['accountSettings'], 'tabs'>> = {
  // Loading and error are reset, or a start could begin with a request that no longer runs or a
  // failure long past.
  beforeWrite: ({ tabs: { data } }) => ({ tabs: { data, loading: false, error: null } }),
  // The cast claims the full state, though the kept value holds only the tabs.
  afterRead: (kept) => kept as RootState['accountSettings'],
};

export const settingsTransforms = { accountSettings: accountTransform, emailInvites: persistorTransform };
