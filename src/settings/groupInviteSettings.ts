import type { Fields } from '@/api/types';
import type { AccountSettingsField, SavedAccountSettings } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';

export const AccountSettingsTabs = Object.freeze({ groupInvite: 'invites' });

export const groupInviteSettingsActions = {
  requestGroupInviteSettings: () => makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_REQUEST),
  groupInviteSettingsLoading: () => makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_LOADING),
  groupInviteSettingsFetchSuccess: (response: AccountSettingsField[]) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_SUCCESS, { response }),
  groupInviteSettingsFetchFailure: (errorMessage: string) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_FETCH_FAILURE, { errorMessage }),
  updateGroupInviteSettings: (params: Fields) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_REQUEST, { params }),
  groupInviteSettingsUpdateLoading: () => makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_LOADING),
  groupInviteSettingsUpdateSuccess: (response: SavedAccountSettings) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_SUCCESS, { response }),
  groupInviteSettingsUpdateFailure: (errorMessage: string) =>
    makeAction(ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_FAILURE, { errorMessage }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof groupInviteSettingsActions> {}
}

interface State {
  data: AccountSettingsField[] | null;
  loading: boolean;
  error: string | null;
  updateInProgress: boolean;
  updateError: string | null;
}

/** Who may invite the member to a group. */
export const groupInviteSettings = slice<State>(
  { data: null, loading: false, error: null, updateInProgress: false, updateError: null },
  {
    [ActionTypes.GROUP_INVITE_SETTINGS_FETCH_LOADING]: (state) => ({ ...state, loading: true }),
    [ActionTypes.GROUP_INVITE_SETTINGS_FETCH_SUCCESS]: (state, { response }) => ({
      ...state,
      loading: false,
      data: response,
      error: null,
    }),
    [ActionTypes.GROUP_INVITE_SETTINGS_FETCH_FAILURE]: (state, { errorMessage }) => ({
      ...state,
      loading: false,
      error: errorMessage,
    }),
    [ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_LOADING]: (state) => ({ ...state, updateInProgress: true }),
    [ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_SUCCESS]: (state, { response }) => ({
      ...state,
      updateInProgress: false,
      data: response.data ?? state.data,
      updateError: null,
    }),
    [ActionTypes.GROUP_INVITE_SETTINGS_UPDATE_FAILURE]: (state, { errorMessage }) => ({
      ...state,
      updateInProgress: false,
      updateError: errorMessage,
    }),
  },
);
