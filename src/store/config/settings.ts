/*
 * Holds what the site last sent as its settings, how far loading them has come, and the two legal
 * pages. The action creators further down only build plain actions; the reducers in the slice
 * answer those that concern this state with a new state object, so earlier snapshots stay intact.
 * Between runs the settings alone are stored, and a start from storage sets a flag that the next
 * answer from the site clears.
 */
import type { AppSettings } from '@/api/records';
import type { Action } from '../action';
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import type { PersistorTransform } from '../lists';
import { slice } from '../slice';

type Page = Record<string, any>;

export interface SettingsState {
  /** The settings that the site sent last. */
  settings: AppSettings;
  loading: 'idle' | 'loading';
  errorCode: string | null;
  /** Whether the settings were restored from storage. */
  restoredState: boolean;
  termsOfService: Page | null;
  privacyPolicy: Page | null;
}

const initial: SettingsState = {
  settings: {},
  loading: 'idle',
  errorCode: null,
  restoredState: false,
  termsOfService: null,
  privacyPolicy: null,
};

export const settings = slice<SettingsState>(initial, {
  [ActionTypes.SETTINGS_LOADING]: (state) => ({ ...state, loading: 'loading' }),
  // The fields are picked by name, so `shouldResetState` travels with the action but doesn't land
  // in this state.
  [ActionTypes.SETTINGS_LOADING_SUCCESS]: (state, action) => ({
    ...state,
    loading: 'idle',
    settings: action.settings,
    restoredState: false,
  }),
  [ActionTypes.SETTINGS_LOADING_ERROR]: (state, { errorCode }) => ({ ...state, loading: 'idle', errorCode }),
  // Another address may mean another site, so the pages, the error and the settings all go back to
  // the start.
  [ActionTypes.CHANGE_URL]: () => initial,
  [ActionTypes.TERMS_OF_SERVICE_FETCH_SUCCESS]: (state, { data }) => ({ ...state, termsOfService: data }),
  // A failed fetch also drops a page that an earlier one had brought; the message in the action
  // isn't kept here.
  [ActionTypes.TERMS_OF_SERVICE_FETCH_FAILURE]: (state) => ({ ...state, termsOfService: null }),
  [ActionTypes.PRIVACY_POLICY_FETCH_SUCCESS]: (state, { data }) => ({ ...state, privacyPolicy: data }),
  [ActionTypes.PRIVACY_POLICY_FETCH_FAILURE]: (state) => ({ ...state, privacyPolicy: null }),
});

/**
 * Storing `loading` too could bring back 'loading' after a restart with no request running. So one
 * field is written, and reading fills the others from `initial`.
 */
export const persistorTransform: PersistorTransform<SettingsState, Pick<SettingsState, 'settings'>> = {
  beforeWrite: ({ settings: kept }) => ({ settings: kept }),
  afterRead: ({ settings: kept }) => ({ ...initial, settings: kept, restoredState: true }),
};

/** Whether there are settings to start with when the site is unreachable. */
export const hasValidData = ({ settings: kept }: Pick<SettingsState, 'settings'>): boolean =>
  Object.keys(kept ?? {}).length > 0;

export const legalPagesRequested = () => makeAction(ActionTypes.TERMS_AND_PRIVACY_POLICY_REQUEST);
export const settingsRequested = () => makeAction(ActionTypes.SETTINGS_REQUEST);
export const settingsLoading = () => makeAction(ActionTypes.SETTINGS_LOADING);
export const settingsLoadingSuccess = (loaded: AppSettings, shouldResetState?: boolean) =>
  makeAction(ActionTypes.SETTINGS_LOADING_SUCCESS, { settings: loaded, shouldResetState });
export const settingsLoadingFailure = (errorCode = 'default') =>
  makeAction(ActionTypes.SETTINGS_LOADING_ERROR, { errorCode });
export const settingsLoadedFromCache = (kept: AppSettings) =>
  makeAction(ActionTypes.SETTINGS_LOADED_FROM_CACHE, { settings: kept });

/**
 * Gives the creators as a pair, success first. `as const` keeps it a tuple: from a plain array,
 * each name taken out would have the union of both function types.
 */
const pageActions = <Success extends Action['type'], Failure extends Action['type']>(
  success: Success,
  failure: Failure,
) =>
  [
    (data: Page) => makeAction(success, { data }),
    (errorMessage: string) => makeAction(failure, { errorMessage }),
  ] as const;

export const [termsOfServiceFetchSuccess, termsOfServiceFetchFailure] = pageActions(
  ActionTypes.TERMS_OF_SERVICE_FETCH_SUCCESS,
  ActionTypes.TERMS_OF_SERVICE_FETCH_FAILURE,
);
export const [privacyPolicyFetchSuccess, privacyPolicyFetchFailure] = pageActions(
  ActionTypes.PRIVACY_POLICY_FETCH_SUCCESS,
  ActionTypes.PRIVACY_POLICY_FETCH_FAILURE,
);

export const validateTokenLoading = () => makeAction(ActionTypes.VALIDATE_TOKEN_LOADING);
export const validateTokenSuccess = (response?: { access_token?: string; refresh_token?: string }) =>
  makeAction(ActionTypes.VALIDATE_TOKEN_SUCCESS, { response });
/** The session has a new token, after the site had answered as to a guest: what came then is loaded again. */
export const sessionResumed = () => makeAction(ActionTypes.SESSION_RESUMED);

/**
 * The fields are derived from the creators, so a parameter changed above changes the action's type
 * as well.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof settingsLoadingSuccess
    | typeof settingsLoadingFailure
    | typeof settingsLoadedFromCache
    | typeof termsOfServiceFetchSuccess
    | typeof privacyPolicyFetchSuccess
    | typeof validateTokenSuccess
  > {}
}
