/*
 * Makes the pair of epics that load and save one account form. Each listens for the request action
 * of its stem, calls the API with the form's tab and turns the outcome into one of the given
 * actions. Since the stem is part of the action type, the forms don't cancel each other's
 * requests.
 */
import type { AccountSettingsField, SavedAccountSettings } from '@/api/records';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilRepeated } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { refusalOf } from '../accountForm';

/** The site's forms of account settings, by what their actions begin with. */
export type AccountFormStem = 'LOGIN_INFO' | 'PRIVACY_SETTINGS' | 'GROUP_INVITE_SETTINGS' | 'EXPORT_DATA';

/**
 * A caller supplies these for its own form, so the epics need not know which reducer listens.
 */
interface Outcomes {
  loading: () => Action;
  loaded: (fields: AccountSettingsField[]) => Action;
  loadFailed: (errorMessage: string) => Action;
  saving: () => Action;
  saved: (reply: SavedAccountSettings) => Action;
  saveFailed: (errorMessage: string) => Action;
}

/** Loads and saves one form of the account settings. A later request takes the place of an unanswered one. */
export const formEpics = (stem: AccountFormStem, tab: string, actions: Outcomes) => ({
  load: createRequestEpic({
    ofType: ActionTypes[`${stem}_FETCH_REQUEST`],
    loadingActionBuilder: actions.loading,
    requestPromiseBuilder: (_action, _state, api) => api.getAccountSettings(tab),
    successActionBuilder: (_action, fields) => actions.loaded(fields),
    errorActionBuilder: (error) => errorToAction(error, actions.loadFailed),
    // The type is that of this very request, so a new load replaces a pending load but leaves a
    // pending save alone.
    afterModifications: (output$, action$, _store, { type }) => untilRepeated(output$, action$, type, () => true),
  }),
  save: createRequestEpic({
    ofType: ActionTypes[`${stem}_UPDATE_REQUEST`],
    loadingActionBuilder: actions.saving,
    requestPromiseBuilder: ({ params }, _state, api) => api.updateAccountSettings(tab, params),
    successActionBuilder: (_action, reply) => {
      // The site can refuse within a reply that arrived normally. Such a reply has to end as a
      // failure, or the form would show its success text and take over the values.
      const refusal = refusalOf(reply);
      return refusal ? actions.saveFailed(refusal) : actions.saved(reply);
    },
    errorActionBuilder: (error) => errorToAction(error, actions.saveFailed),
    // As with loading, only a repeated save of the same form counts.
    afterModifications: (output$, action$, _store, { type }) => untilRepeated(output$, action$, type, () => true),
  }),
});
