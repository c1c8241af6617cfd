/*
 * Maps the state of the `messages` and `thread` reducers to rows for the toasts. Loading and
 * thread actions are reported when they fail, a deletion also when it succeeds.
 */
import type { ActionOf } from '@/store/action';
import { ended, failed, type ToastRows } from '@/ui/toasts/rows';

/**
 * Looked up by the `type` in the data of `DELETE_THREAD_SUCCESS`, so a new type needs its entry
 * here.
 */
const threadToasts: Record<string, string> = {
  deleteThread: 'deleteConversationMessage',
  banGroupThread: 'banGroupConversationMessage',
  disabledGroupsMessages: 'disabledGroupsMessages',
};

/** What members hear of how their requests ended. */
export const toasts = {
  messages: ({ all }) => ({ load: failed(all?.errorMessage) }),
  thread: ({ actionThread, deleteThread }) => {
    const deleted: ActionOf<'DELETE_THREAD_SUCCESS'>['data'] | null = deleteThread?.data;
    return {
      action: failed(actionThread?.error),
      delete: {
        ...ended(deleteThread?.error, deleteThread?.success, threadToasts[deleted?.type ?? ''] ?? ''),
        args: { recipient: deleted?.recipient },
      },
    };
  },
} satisfies ToastRows;
