import { failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  singleQuizQuestions: ({ errorCode }) => ({ questions: failed(errorCode) }),
  singleQuiz: ({ completeErrorCode, errorCode }) => ({ complete: failed(completeErrorCode), load: failed(errorCode) }),
} satisfies ToastRows;
