/*
 * Actions for loading and saving the settings of group invitations. Each of the two has a request,
 * a loading, a success and a failure action. The payload names matter: `accountForm` reads
 * `response` and `errorMessage` from them.
 */
import type { Fields } from '@/api/types';
import type { AccountSettingsField, SavedAccountSettings } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

export const groupInviteSettingsActions = {
  requestGroupInviteSettings: () => makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_REQUEST),
  groupInviteSettingsLoading: () => makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_LOADING),
  groupInviteSettingsFetchSuccess: (response: AccountSettingsField[]) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_SUCCESS, { response }),
  groupInviteSettingsFetchFailure: (errorMessage: string) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_FAILURE, { errorMessage }),
  // `params` are the fields to save.
  updateGroupInviteSettings: (params: Fields) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_REQUEST, { params }),
  groupInviteSettingsUpdateLoading: () => makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_LOADING),
  // The form replaces its data only if the response brings `data`, and shows `notices` as its
  // success message.
  groupInviteSettingsUpdateSuccess: (response: SavedAccountSettings) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_SUCCESS, { response }),
  groupInviteSettingsUpdateFailure: (errorMessage: string) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_FAILURE, { errorMessage }),
};

/**
 * Declaration merging makes the payloads known to the store's action type.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof groupInviteSettingsActions> {}
}
