import { failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  courseSingleComments: ({ errorMessage }) => ({ load: failed(errorMessage) }),
  courseComments: ({ commentState, deleteState }) => ({
    post: failed(commentState?.error),
    delete: failed(deleteState?.error),
  }),
} satisfies ToastRows;
