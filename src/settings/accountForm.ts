import type { AccountSettingsField, SavedAccountSettings } from '@/api/records';
import { shortContent } from '@/lib/text';
import { ActionTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

export interface AccountFormState {
  data: AccountSettingsField[] | null;
  loading: boolean;
  error: string | null;
  updateInProgress: boolean;
  updateSuccessMessage: string;
  updateError: string | null;
}

export const emptyAccountForm: AccountFormState = {
  data: null,
  loading: false,
  error: null,
  updateInProgress: false,
  updateSuccessMessage: '',
  updateError: null,
};

/** One form of the account settings, which is loaded and saved by the actions of this stem. */
export const accountForm = (
  stem: 'LOGIN_INFO' | 'PRIVACY_SETTINGS' | 'GROUP_INVITE_SETTINGS' | 'NOTIFICATION_PREFERENCES',
) =>
  slice<AccountFormState>(emptyAccountForm, {
    // Saved from there, one member's address and choices would become another one's.
    ...on([ActionTypes.VIEW_AS_SWITCH_SUCCESS, ActionTypes.VIEW_AS_RESTORE_SUCCESS], () => emptyAccountForm),
    ...on([ActionTypes[`${stem}_FETCH_LOADING`]], (state: AccountFormState) => ({ ...state, loading: true })),
    ...on([ActionTypes[`${stem}_FETCH_SUCCESS`]], (state: AccountFormState, { response }) => ({
      ...state,
      loading: false,
      data: response,
      error: null,
    })),
    ...on([ActionTypes[`${stem}_FETCH_FAILURE`]], (state: AccountFormState, { errorMessage }) => ({
      ...state,
      loading: false,
      error: errorMessage,
    })),
    ...on([ActionTypes[`${stem}_UPDATE_LOADING`]], (state: AccountFormState) => ({ ...state, updateInProgress: true })),
    ...on([ActionTypes[`${stem}_UPDATE_SUCCESS`]], (state: AccountFormState, { response }) => ({
      ...state,
      updateInProgress: false,
      data: response.data ?? state.data,
      updateSuccessMessage: response.notices ?? '',
      updateError: null,
    })),
    ...on([ActionTypes[`${stem}_UPDATE_FAILURE`]], (state: AccountFormState, { errorMessage }) => ({
      ...state,
      updateInProgress: false,
      updateError: errorMessage,
    })),
  });

/** The site refuses fields with the status 200. This gives its reasons, one a line; empty where it took them all. */
export const refusalOf = ({ error }: SavedAccountSettings) =>
  (typeof error === 'string' ? [error] : Object.values(error || {}))
    .map((reason) => shortContent(String(reason)))
    .join('\n');
