/*
 * Connects the load and update requests for notification preferences with the site's account
 * settings API. A request action sets off a loading action, then the API call, and its answer
 * becomes a success or failure action. Both epics work on the same settings tab and are bound by
 * `untilLogout`.
 */
import { refusalOf } from '@/settings/accountForm';
import { AccountSettingsTabs } from '@/settings/tabs';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { preferenceActions as actions } from './actions';

const loadNotificationPreferences = createRequestEpic({
  ofType: ActionTypes.NOTIFICATION_PREFERENCES_FETCH_REQUEST,
  loadingActionBuilder: actions.loading,
  requestPromiseBuilder: (_action, _state, api) => api.getAccountSettings(AccountSettingsTabs.notificationPreferences),
  successActionBuilder: (_action, form) => actions.loaded(form),
  errorActionBuilder: (error) => errorToAction(error, actions.failed),
  afterModifications: untilLogout,
});

const updateNotificationPreferences = createRequestEpic({
  ofType: ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_REQUEST,
  loadingActionBuilder: actions.updating,
  requestPromiseBuilder: ({ params }, _state, api) =>
    api.updateAccountSettings(AccountSettingsTabs.notificationPreferences, params),
  // An answer that arrives without an error can still hold a refusal. It has to become a failure
  // here, or the form would drop changes that the site didn't accept.
  successActionBuilder: (_action, saved) => {
    const refusal = refusalOf(saved);
    return refusal ? actions.updateFailed(refusal) : actions.updated(saved);
  },
  // An empty error text is replaced by 'default', so the failure action doesn't carry an empty
  // message.
  errorActionBuilder: (error) => errorToAction(error, (text) => actions.updateFailed(text || 'default')),
  afterModifications: untilLogout,
});

export const preferenceEpics = { loadNotificationPreferences, updateNotificationPreferences };
