/*
 * Creates the actions for fetching the notification preferences and for saving changed ones.
 * Either job has four: the request, the sign that it is running, the answer and an error message.
 * Only the save request carries input, the changed fields by name.
 */
import type { AccountSettingsField, SavedAccountSettings } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** Changed fields by name. */
export type Choices = Record<string, 'yes' | 'no'>;

export const preferenceActions = {
  requestNotificationPreferences: () => makeAction(ActionTypes.NOTIFICATION_PREFERENCES_FETCH_REQUEST),
  loading: () => makeAction(ActionTypes.NOTIFICATION_PREFERENCES_FETCH_LOADING),
  loaded: (response: AccountSettingsField[]) =>
    makeAction(ActionTypes.NOTIFICATION_PREFERENCES_FETCH_SUCCESS, { response }),
  failed: (errorMessage: string) => makeAction(ActionTypes.NOTIFICATION_PREFERENCES_FETCH_FAILURE, { errorMessage }),

  updateNotificationPreferences: (params: { fields: Choices }) =>
    makeAction(ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_REQUEST, { params }),
  updating: () => makeAction(ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_LOADING),
  updated: (response: SavedAccountSettings) =>
    makeAction(ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_SUCCESS, { response }),
  updateFailed: (errorMessage: string) =>
    makeAction(ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_FAILURE, { errorMessage }),
};

/**
 * Merges the fields of these actions into the store's own type by way of typeof, so a creator
 * added above is covered without a change here. FieldsOf is looked up inside that module and needs
 * no import.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof preferenceActions> {}
}
