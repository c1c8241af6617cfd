/** Loads and saves whether anybody may invite the member to a group, or only their connections. */
import { formEpics } from '@/settings/account/formEpics';
import { groupInviteSettingsActions as actions } from '@/settings/groupInviteSettings';
import { AccountSettingsTabs } from '@/settings/tabs';

const { load, save } = formEpics('GROUP_INVITE_SETTINGS', AccountSettingsTabs.groupInvite, {
  loading: actions.groupInviteSettingsLoading,
  loaded: actions.groupInviteSettingsFetchSuccess,
  loadFailed: actions.groupInviteSettingsFetchFailure,
  saving: actions.groupInviteSettingsUpdateLoading,
  saved: actions.groupInviteSettingsUpdateSuccess,
  saveFailed: actions.groupInviteSettingsUpdateFailure,
});

export const inviteSettingsEpics = { loadGroupInviteSettings: load, updateGroupInviteSettings: save };
