/** For custom code that loads the community plug-in's settings by itself. No slice of the app reacts to them. */
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';

export const tessarineSettingsRequested = () => makeAction(ActionTypes.TESSARINE_SETTINGS_REQUEST);
export const tessarineSettingsLoading = () => makeAction(ActionTypes.TESSARINE_SETTINGS_LOADING);
export const tessarineSettingsSuccess = (settings: object) =>
  makeAction(ActionTypes.TESSARINE_SETTINGS_LOADING_SUCCESS, { settings });
export const tessarineSettingsFailure = (failure: object) =>
  makeAction(ActionTypes.TESSARINE_SETTINGS_LOADING_ERROR, failure);
