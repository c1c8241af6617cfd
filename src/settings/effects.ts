import { ActionTypes } from '@/store/actionTypes';
import { awaited, createRequestEpic, untilLogout } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { tabsActions } from './tabs';

const loadAccountSettings = createRequestEpic({
  ofType: ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_REQUEST,
  loadingActionBuilder: tabsActions.loading,
  requestPromiseBuilder: (_action, _state, api) => api.getAccountSettingsTabs(),
  successActionBuilder: (_action, tabs) => tabsActions.loaded(tabs),
  errorActionBuilder: (error) => errorToAction(error, tabsActions.failed),
  afterModifications: untilLogout,
});

export const effects = {
  loadAccountSettings,
  ...awaited(`
    loadPrivacySettings updatePrivacySettings loadLoginInfo updateLoginInfo deleteAccount
    sendAppFeedback getEmailInvites revokeEmailInvite
  `),
};
