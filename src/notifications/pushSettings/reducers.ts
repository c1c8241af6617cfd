/*
 * Holds the push settings last received from the site, with separate flags and errors for loading
 * and saving, so that the screen can tell a save from a load.
 */
import type { PushSettingsSection } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';

interface State {
  isLoading: boolean;
  /**
   * Null until the first answer. A failed load or save leaves the earlier sections in place.
   */
  data: PushSettingsSection[] | null;
  error: string | null;
  updateLoading: boolean;
  updateError: string | null;
}

/** Despite its name, which custom code relies on, it holds the member's push settings. */
export const notificationSubscriptions = slice<State>(
  { isLoading: false, data: null, error: null, updateLoading: false, updateError: null },
  {
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_IN_PROGRESS]: (state) => ({ ...state, isLoading: true }),
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_LOADED]: (state, { data }) => ({ ...state, isLoading: false, data }),
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_FAILED]: (state, { error }) => ({ ...state, isLoading: false, error }),
    // The action also carries the switches being sent, but they aren't kept here: `data` stays
    // what the site last confirmed.
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE_LOADING]: (state) => ({
      ...state,
      updateLoading: true,
      updateError: null,
    }),
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS]: (state, { data }) => ({
      ...state,
      updateLoading: false,
      data,
    }),
    [ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE_FAILURE]: (state, { error }) => ({
      ...state,
      updateLoading: false,
      updateError: error,
    }),
  },
);
