import type { AccountSettingsField, SavedAccountSettings } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

interface State {
  data: AccountSettingsField[] | null;
  loading: boolean;
  error: string | null;
  updateInProgress: boolean;
  updateSuccessMessage: string;
  updateError: string | null;
}

/** One form of the account settings, which is loaded and saved by the actions of this stem. */
export const accountForm = (stem: 'GROUP_INVITE_SETTINGS' | 'NOTIFICATION_PREFERENCES') =>
  slice<State>(
    { data: null, loading: false, error: null, updateInProgress: false, updateSuccessMessage: '', updateError: null },
    {
      ...on([ActionTypes[`${stem}_FETCH_LOADING`]], (state: State) => ({ ...state, loading: true })),
      ...on([ActionTypes[`${stem}_FETCH_SUCCESS`]], (state: State, { response }) => ({
        ...state,
        loading: false,
        data: response,
        error: null,
      })),
      ...on([ActionTypes[`${stem}_FETCH_FAILURE`]], (state: State, { errorMessage }) => ({
        ...state,
        loading: false,
        error: errorMessage,
      })),
      ...on([ActionTypes[`${stem}_UPDATE_LOADING`]], (state: State) => ({ ...state, updateInProgress: true })),
      ...on([ActionTypes[`${stem}_UPDATE_SUCCESS`]], (state: State, { response }) => ({
        ...state,
        updateInProgress: false,
        data: response.data ?? state.data,
        updateSuccessMessage: response.notices ?? '',
        updateError: null,
      })),
      ...on([ActionTypes[`${stem}_UPDATE_FAILURE`]], (state: State, { errorMessage }) => ({
        ...state,
        updateInProgress: false,
        updateError: errorMessage,
      })),
    },
  );

/** The site refuses fields with the status 200. This gives its reasons, one a line; empty where it took them all. */
export const refusalOf = ({ error }: SavedAccountSettings) =>
  typeof error === 'string' ? error : Object.values(error || {}).join('\n');
