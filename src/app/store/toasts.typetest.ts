// Checked by tsc and never run: each line under `@ts-expect-error` is a mistake that must not compile.
import { answered, failed, type ToastRows } from '@/ui/toasts/rows';

export const toasts = {
  // @ts-expect-error: no such slice
  topicz: () => ({}),
  // @ts-expect-error: no such field of the slice
  topics: ({ subscribed }) => ({ subscribe: answered(subscribed, 'subscribeTopicSuccess') }),
  // @ts-expect-error: no such field of a request
  blockUser: ({ blocking }) => ({ block: failed(blocking.errorCode) }),
} satisfies ToastRows;
