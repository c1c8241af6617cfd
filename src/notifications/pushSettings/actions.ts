/*
 * Builds the actions of two request cycles, loading the push settings and saving them. A save
 * sends plain switches by key, but its success brings whole sections, in the same form as a load,
 * so reducers and the topic epic can treat both alike.
 */
import type { PushSettingsSection } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

type Switches = Record<string, boolean>;

export const pushSettingsActions = {
  requested: () => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_REQUESTED),
  loading: () => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_IN_PROGRESS),
  loaded: (data: PushSettingsSection[]) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_LOADED, { data }),
  failed: (error: string) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_FAILED, { error }),

  update: (data: Switches) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE, { data }),
  updating: (data: Switches) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE_LOADING, { data }),
  updated: (data: PushSettingsSection[]) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS, { data }),
  updateFailed: (error: string) => makeAction(ActionTypes.NOTIFICATION_SUBSCRIPTIONS_UPDATE_FAILURE, { error }),
};

/**
 * Merged into the store's own type, so that handlers of these action types know their fields.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof pushSettingsActions> {}
}
