import { failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  user: ({ uploadingImageErrorCode, coverWarning, viewAsError }) => ({
    upload: failed(uploadingImageErrorCode),
    cover: { warningMessage: coverWarning },
    viewAs: failed(viewAsError),
  }),
} satisfies ToastRows;
