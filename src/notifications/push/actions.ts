/*
 * Builds the actions for the push service, this phone's registration and the notifications that
 * arrive or are tapped. Received and tapped notifications pass through `withSite` first, so
 * reducers and effects find the site's id at the top level.
 */
import type { AppDeviceRecord } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { ReceivedNotification } from '@/store/lists';
import type { NotificationPermission } from '@/ui/sharing/permissions';

/** Those that follow a push message read its site in one place. */
const withSite = (notification: ReceivedNotification): ReceivedNotification => ({
  ...notification,
  site_id: notification.site_id ?? notification.data?.site_id,
});

export const pushActions = {
  firebaseInitialized: (permission: NotificationPermission) =>
    makeAction(ActionTypes.FIREBASE_INITIALIZED, { permission }),
  // Picks three fields, so whatever else the site's record holds stays out of the action.
  deviceSaved: ({ device_token, secret_key, uuid }: AppDeviceRecord) =>
    makeAction(ActionTypes.SAVE_DEVICE, { device_token, secret_key, uuid }),
  deviceDeleted: (uuid: string | null | undefined) => makeAction(ActionTypes.DELETE_DEVICE, { uuid }),

  // A notification with `{ data: { site_id: 2 } }` and no id of its own gets `site_id: 2`, while
  // an id of its own wins.
  onReceiveNotification: (notification: ReceivedNotification) =>
    makeAction(ActionTypes.ON_RECEIVE_NOTIFICATION, { notification: withSite(notification) }),
  onNotificationLoadedAfterClick: (notification: ReceivedNotification) =>
    makeAction(ActionTypes.ON_LOAD_NOTIFICATION_AFTER_CLICK, { notification: withSite(notification) }),
  onLoadingNotification: (notification: ReceivedNotification) =>
    makeAction(ActionTypes.LOADING_NOTIFICATION_CONTENT, { notification }),
  onLoadingNotificationError: (notification: ReceivedNotification, error: unknown) =>
    makeAction(ActionTypes.LOADING_NOTIFICATION_CONTENT_ERROR, { notification, error }),
};

declare module '@/store/action' {
  // Adds the fields of these actions to the store's shared action type, so a new creator above is
  // typed there without further work.
  interface ActionFields extends FieldsOf<typeof pushActions> {}
}
