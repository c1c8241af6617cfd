/*
 * Loads the settings tabs and gathers this epic with those of the account, feedback and
 * invitations into one object. The request action leads to a loading action and the API call,
 * whose outcome becomes `loaded` or `failed`.
 */
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { accountEpics } from './account/effects';
import { sendAppFeedback } from './feedback/sendAppFeedback';
import { inviteEpics } from './invites/effects';
import { tabsActions } from './tabs';

const loadAccountSettings = createRequestEpic({
  ofType: ActionTypes.ACCOUNT_SETTINGS_TABS_FETCH_REQUEST,
  loadingActionBuilder: tabsActions.loading,
  requestPromiseBuilder: (_action, _state, api) => api.getAccountSettingsTabs(),
  successActionBuilder: (_action, tabs) => tabsActions.loaded(tabs),
  errorActionBuilder: (error) => errorToAction(error, tabsActions.failed),
  afterModifications: untilLogout,
});

/**
 * Epics of equal name would replace each other here.
 */
export const effects = { loadAccountSettings, ...accountEpics, sendAppFeedback, ...inviteEpics };
