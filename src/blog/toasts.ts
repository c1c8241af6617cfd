/*
 * Turns the state of blog requests into rows for toasts; a bookmark's row names an error only
 * while its state holds one.
 */
import { failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  blogSingleComments: ({ errorMessage }) => ({ load: failed(errorMessage) }),
  bookmarks: ({ createState, deleteState }) => ({
    create: { errorMessage: createState?.error ? 'bookmarkCreateError' : undefined, showDefaultMessage: true },
    delete: { errorMessage: deleteState?.error ? 'bookmarkDeleteError' : undefined, showDefaultMessage: true },
  }),
} satisfies ToastRows;
