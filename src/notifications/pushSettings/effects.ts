/*
 * Turns the request to load or to save push settings into an API call, and its outcome into
 * actions for the reducer. Both calls answer with full sections, so after a save no second load is
 * needed. The load is tied to logout, the save to the next save.
 */
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout, untilRepeated } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { pushSettingsActions as actions } from './actions';

const loadNotificationSubscriptions = createRequestEpic({
  ofType: ActionTypes.NOTIFICATION_SUBSCRIPTIONS_REQUESTED,
  loadingActionBuilder: actions.loading,
  requestPromiseBuilder: (_action, _state, api) => api.getNotificationSubscriptions(),
  successActionBuilder: (_action, sections) => actions.loaded(sections),
  errorActionBuilder: (error) => errorToAction(error, actions.failed),
  afterModifications: untilLogout,
});

const updateNotificationSubscriptions = createRequestEpic({
  ofType: ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE,
  loadingActionBuilder: ({ data }) => actions.updating(data),
  // `data` has to hold every switch, because a later save stands in for this one.
  requestPromiseBuilder: ({ data }, _state, api) => api.updateNotificationSubscriptions(data),
  successActionBuilder: (_action, sections) => actions.updated(sections),
  errorActionBuilder: (error) => errorToAction(error, actions.updateFailed),
  // A later save holds this one's change too.
  afterModifications: (output$, action$, _store, { type }) => untilRepeated(output$, action$, type, () => true),
});

export const pushSettingsEpics = { loadNotificationSubscriptions, updateNotificationSubscriptions };
