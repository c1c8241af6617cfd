import type { ReceivedNotification } from '@/store/lists';

// Fields that other features already read. Whoever writes the creators replaces these rows with their `FieldsOf`.
declare module '@/store/action' {
  interface ActionFields {
    SAVE_DEVICE: { device_token: string; secret_key: string; uuid: string };
    ON_RECEIVE_NOTIFICATION: { notification: ReceivedNotification };
    ON_LOAD_NOTIFICATION_AFTER_CLICK: { notification: ReceivedNotification };
    LOADING_NOTIFICATION_CONTENT_ERROR: { error: unknown };
  }
}
