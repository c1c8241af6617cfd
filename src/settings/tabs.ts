/*
 * Holds the names of the account settings forms and the state of the list that says which of them
 * the site offers. The creators in `tabsActions` make the actions, and the `tabs` slice turns all
 * but `requested` into state.
 */
import type { AccountSettingsTab } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';

/** The site's names for the forms of the account settings. */
export const AccountSettingsTabs = Object.freeze({
  loginInfo: 'general',
  privacy: 'profile',
  groupInvite: 'invites',
  notificationPreferences: 'notifications',
  blockedMembers: 'blocked-members',
  exportData: 'export',
  deleteAccount: 'delete-account',
});

/** Which channels a screen of notification settings is about. */
export const NotificationPreferences = Object.freeze({
  none: '',
  push: 'push only',
  all: 'web + push + email',
  email: 'email only',
});

/**
 * `requested` only asks for the list; the state doesn't change until `loading` follows.
 */
export const tabsActions = {
  requested: () => makeAction(ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_REQUEST),
  loading: () => makeAction(ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_LOADING),
  loaded: (response: AccountSettingsTab[]) => makeAction(ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_SUCCESS, { response }),
  failed: (errorMessage: string) => makeAction(ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_FAILURE, { errorMessage }),
};

/**
 * Tells the compiler which fields these actions carry, so that `response` and `errorMessage` are
 * typed in the slice below.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof tabsActions> {}
}

/** Which account settings the site offers. */
export const tabs = slice<{ data: AccountSettingsTab[] | null; loading: boolean; error: string | null }>(
  { data: null, loading: false, error: null },
  {
    // Earlier data and an earlier error both stay during a reload; success clears the error.
    [ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_LOADING]: (state) => ({ ...state, loading: true }),
    [ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_SUCCESS]: (_, { response }) => ({
      data: response,
      loading: false,
      error: null,
    }),
    // The last known list survives a failure, so `data` and `error` can both be set.
    [ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_FAILURE]: (state, { errorMessage }) => ({
      ...state,
      loading: false,
      error: errorMessage,
    }),
  },
);
