/*
 * Builds the actions for loading and saving account forms and for deleting the account. One
 * factory serves three forms, which differ only in how their action types begin. For each form a
 * request is followed by a loading action and then by success or failure, and the epics take these
 * builders to report how a request went.
 */
import type { AccountSettingsField, SavedAccountSettings } from '@/api/records';
import type { Fields } from '@/api/types';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/**
 * The stem is a union of literals, so each composed name is checked against ActionTypes.
 */
const formActions = (stem: 'LOGIN_INFO' | 'PRIVACY_SETTINGS' | 'EXPORT_DATA') => ({
  load: () => makeAction(ActionTypes[`${stem}_FETCH_REQUEST`]),
  loading: () => makeAction(ActionTypes[`${stem}_FETCH_LOADING`]),
  loaded: (response: AccountSettingsField[]) => makeAction(ActionTypes[`${stem}_FETCH_SUCCESS`], { response }),
  loadFailed: (errorMessage: string) => makeAction(ActionTypes[`${stem}_FETCH_FAILURE`], { errorMessage }),
  save: (params: Fields) => makeAction(ActionTypes[`${stem}_UPDATE_REQUEST`], { params }),
  saving: () => makeAction(ActionTypes[`${stem}_UPDATE_LOADING`]),
  saved: (response: SavedAccountSettings) => makeAction(ActionTypes[`${stem}_UPDATE_SUCCESS`], { response }),
  // Failures carry plain text rather than an error object.
  saveFailed: (errorMessage: string) => makeAction(ActionTypes[`${stem}_UPDATE_FAILURE`], { errorMessage }),
});

export const loginInfoActions = formActions('LOGIN_INFO');
export const privacySettingsActions = formActions('PRIVACY_SETTINGS');
export const exportDataActions = formActions('EXPORT_DATA');

export const deletionActions = {
  deleteAccount: () => makeAction(ActionTypes.DELETE_ACCOUNT_REQUEST),
  deleting: () => makeAction(ActionTypes.DELETE_ACCOUNT_LOADING),
  deleted: () => makeAction(ActionTypes.DELETE_ACCOUNT_SUCCESS),
  failed: (errorMessage: string) => makeAction(ActionTypes.DELETE_ACCOUNT_FAILURE, { errorMessage }),
};

/**
 * Adds the fields of these actions to the store's action type. One form stands for all three,
 * since the same factory gives them the same type.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof loginInfoActions | typeof deletionActions> {}
}
