import type { Id } from '@/lib/id';
import type { ReceivedNotification } from '@/store/lists';

interface SubscriptionChange {
  filter: string;
  parent_id?: Id;
  subscription?: { id: number };
}

// Fields that other features already read. Whoever writes the creators replaces these rows with their `FieldsOf`.
declare module '@/store/action' {
  interface ActionFields {
    SAVE_DEVICE: { device_token: string; secret_key: string; uuid: string };
    ON_RECEIVE_NOTIFICATION: { notification: ReceivedNotification };
    ON_LOAD_NOTIFICATION_AFTER_CLICK: { notification: ReceivedNotification };
    LOADING_NOTIFICATION_CONTENT_ERROR: { error: unknown };
    NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS: SubscriptionChange;
    NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS: SubscriptionChange;
  }
}
