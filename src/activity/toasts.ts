/*
 * Turns slices of the store's state into the messages that tell a member how a request ended. Each
 * row of `toasts` takes one slice and returns named toasts, built by the small helpers here or by
 * `ended` and `failed`. The rows only read state, and most parts of a slice may be missing, hence
 * the optional chaining.
 */
import type { Activity } from '@/api/records';
import type { SimpleLoadingState } from '@/store/lists';
import { ended, failed, type Text, type Toast, type ToastRows } from '@/ui/toasts/rows';

const reportTypes: Record<string, string> = {
  comment: 'Blog Comment',
  activity_comment: 'Comment',
  forum_topic: 'Discussion',
  activity: 'Post',
  media: 'Photo',
  groups: 'Group',
  document: 'Document',
  video: 'Video',
  forum: 'Forum',
  forum_reply: 'Reply',
};

/**
 * Without a `what` there is no message key. Otherwise the key stays the same and the kind of thing
 * travels as its argument.
 */
const reported = (what?: string | null): Toast => ({
  successMessage: what ? 'successMessage' : undefined,
  args: { report_type: what ?? undefined },
});

const deletionToasts: Record<string, string> = {
  scheduled: 'scheduleActivityDeleteSuccess',
  published: 'activityDeleteSuccess',
};

/**
 * A post that was published at once gives a falsy result even though its request succeeded.
 */
const isScheduled = (post: Partial<SimpleLoadingState<Activity>> | undefined) =>
  post?.success && post.data?.activity_status === 'scheduled';

/** The answer itself says what has changed. */
const told = (request: Partial<SimpleLoadingState<string>> | undefined): Toast => ({
  errorMessage: request?.error as Text,
  successMessage: request?.success ? request.data : undefined,
});

/** What members hear of how their requests ended. */
export const toasts = {
  // An `item_type` of `forum_reply` reads "Reply", and an unlisted or missing type reads "Item".
  // With no report, the falsy value goes through and sets no message.
  reportContentRequest: ({ successReportResponse: report }) => ({
    report: reported(report && (reportTypes[report.item_type ?? ''] ?? 'Item')),
  }),
  reportUser: ({ successReportResponse }) => ({ report: reported(successReportResponse && 'Member') }),
  activities: (activities) => {
    const { createPost, editPost, reply, favorite, pin, notificationStatus, commentStatus } = activities;
    const deleted = activities.deleteState?.lastDeleted?.activity_status;
    return {
      delete: { errorMessage: deletionToasts[deleted ?? ''], showDefaultMessage: true },
      deleteFailure: failed(activities.deleteState?.error),
      create: ended(createPost?.error, isScheduled(createPost), 'scheduleActivitySuccess'),
      edit: ended(editPost?.error, isScheduled(editPost), 'scheduleActivitySuccess'),
      reply: failed(reply?.error),
      favorite: failed(favorite?.error),
      pin: { errorMessage: pin?.error ? 'pinActivityError' : undefined, showDefaultMessage: true },
      notificationStatus: { ...told(notificationStatus), showDefaultMessage: true },
      commentStatus: told(commentStatus),
    };
  },
} satisfies ToastRows;
