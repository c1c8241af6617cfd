/*
 * Maps the state of the group slices to the toasts shown when a request succeeds or fails. Each
 * key takes its slice's state and returns one row per kind of request, built by the shared helpers
 * or written out where a title has to go into the message.
 */
import { answered, ended, failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  socialGroups: (groups) => {
    const { subscribe, unsubscribe, joinFailure } = groups;
    // Takes in every value of the slice, not just the lists, so entries may be null or lack
    // errorMessage. The first message found is the one reported.
    const lists = Object.values(groups) as { errorMessage?: string | null }[];
    return {
      load: failed(lists.find((list) => list?.errorMessage)?.errorMessage),
      join: failed(joinFailure?.error),
      subscribe: {
        errorMessage: subscribe?.errorCode,
        successMessage: subscribe?.successCode,
        showDefaultMessage: true,
        args: { title: subscribe?.title },
      },
      unsubscribe: {
        errorMessage: unsubscribe?.errorCode && 'unsubscribeNotificationError',
        showDefaultMessage: true,
        args: { title: unsubscribe?.title },
      },
    };
  },
  groupInvites: ({ create, modify }) => ({
    invite: answered(create, 'groupInviteSuccess'),
    accept: failed(modify?.acceptError),
    cancel: ended(modify?.cancelError, modify?.cancelSuccess, 'groupInviteCancelSuccess'),
  }),
  groupRequests: ({ createError, modifyError }) => ({ create: failed(createError), modify: failed(modifyError) }),
  singleGroup: ({ updatingErrorCode, updated }) => ({ update: ended(updatingErrorCode, updated, 'groupUpdated') }),
} satisfies ToastRows;
