/*
 * Maps the outcomes kept in the store's slices to toast rows. A notification that fails to load is
 * reported under one fixed code, whatever the error was.
 */
import { ended, failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  notifications: ({ notificationsErrorMessageCode, notificationChangeErrorMessageCode }) => ({
    load: failed(notificationsErrorMessageCode),
    change: failed(notificationChangeErrorMessageCode),
  }),
  // While the data is loading the row has its own code, separate from the error's.
  firebase: ({ notificationLoadingError, notificationDataLoading }) => ({
    notification: {
      ...ended(notificationLoadingError && 'firebase_error', notificationDataLoading, 'firebase_loading'),
      showDefaultMessage: true,
    },
  }),
  notificationSubscriptions: ({ updateError }) => ({ update: failed(updateError) }),
} satisfies ToastRows;
