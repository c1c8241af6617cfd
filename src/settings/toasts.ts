import { answered, ended, failed, type ToastRows, type Toasts } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  appFeedback: (feedback) => ({ send: answered(feedback, 'emailSent') }),
  accountSettings: ({ notificationSubscriptions: { subscriptionTypes, subscriptions } }) => {
    const rows: Toasts = { types: failed(subscriptionTypes?.error) };
    for (const [type, { errorMessage, deleteError, deleteSuccess }] of Object.entries(subscriptions)) {
      rows[`${type} load`] = failed(errorMessage);
      rows[`${type} delete`] = {
        // Groups tell theirs themselves, also where this list was never opened.
        ...ended(
          type !== 'group' && deleteError && 'unsubscribeNotificationError',
          deleteSuccess,
          'unsubscribeNotification',
        ),
        showDefaultMessage: true,
        args: { title: deleteSuccess || deleteError || undefined },
      };
    }
    return rows;
  },
} satisfies ToastRows;
