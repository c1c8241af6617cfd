/** Loads and saves whether anybody may invite the member to a group, or only their connections. */
import { refusalOf } from '@/settings/accountForm';
import { groupInviteSettingsActions as actions } from '@/settings/groupInviteSettings';
import { AccountSettingsTabs } from '@/settings/tabs';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';

const loadGroupInviteSettings = createRequestEpic({
  ofType: ActionTypes.GROUP_INVITE_SETTINGS_FETCH_REQUEST,
  loadingActionBuilder: actions.groupInviteSettingsLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getAccountSettings(AccountSettingsTabs.groupInvite),
  successActionBuilder: (_action, fields) => actions.groupInviteSettingsFetchSuccess(fields),
  errorActionBuilder: (error) => errorToAction(error, actions.groupInviteSettingsFetchFailure),
});

const updateGroupInviteSettings = createRequestEpic({
  ofType: ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_REQUEST,
  loadingActionBuilder: actions.groupInviteSettingsUpdateLoading,
  requestPromiseBuilder: ({ params }, _state, api) =>
    api.updateAccountSettings(AccountSettingsTabs.groupInvite, params),
  successActionBuilder: (_action, reply) => {
    const refusal = refusalOf(reply);
    return refusal
      ? actions.groupInviteSettingsUpdateFailure(refusal)
      : actions.groupInviteSettingsUpdateSuccess(reply);
  },
  errorActionBuilder: (error) => errorToAction(error, actions.groupInviteSettingsUpdateFailure),
});

export const inviteSettingsEpics = { loadGroupInviteSettings, updateGroupInviteSettings };
