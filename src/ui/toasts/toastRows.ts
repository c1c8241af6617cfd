/*
 * Turns slices of the store into named toasts, one function for each slice. The functions only
 * read state: small helpers pair an error with a success key, and lookup tables choose the key
 * where the outcome has variants. A row is returned even when there is nothing to say, with its
 * messages left falsy. The map has the shape that `installToasts` takes, where the order of the
 * slices becomes the order of the rows and a row's id is made of slice and name, as in
 * `forums.subscribe`.
 */
import type { SimpleLoadingState } from '@/store/lists';
import type { RootState } from '@/store/state';

/**
 * The falsy members let rows pass on the result of `a && b` as it is; each of them means that
 * there is nothing to say.
 */
type Text = string | null | undefined | false;

/** What there is to say of one outcome. Errors are texts of the site's, unless the row is marked as translated. */
export interface Toast {
  errorMessage?: Text;
  successMessage?: Text;
  warningMessage?: Text;
  /** The error or warning is a key of translations. Successes always are. */
  showDefaultMessage?: boolean;
  /**
   * Values that go with a translated text, such as `report_type`, `title` or `recipient`.
   */
  args?: Record<string, string | undefined>;
}

/**
 * The names must differ within a slice, since a later row with the same name would replace the
 * earlier one.
 */
type Toasts = Record<string, Toast>;

/**
 * The cast converts nothing: what the slice holds as its error goes into the toast unchanged.
 */
const failed = (error: unknown): Toast => ({ errorMessage: error as Text });

/**
 * `isDone` counts only as truthy or falsy, so a result object serves as well as a boolean. Error
 * and success are filled independently; a slice that keeps both yields both.
 */
const ended = (error: unknown, isDone: unknown, successKey: string): Toast => ({
  errorMessage: error as Text,
  successMessage: isDone ? successKey : undefined,
});

/** A request that the site has answered. */
const answered = (request: Partial<SimpleLoadingState> | undefined, successKey: string): Toast =>
  ended(request?.error, request?.success, successKey);

/**
 * `what` is the name of the reported thing. 'Photo' gives the success key with `report_type`
 * 'Photo'; null or undefined gives no message.
 */
const reported = (what?: string | null): Toast => ({
  successMessage: what ? 'successMessage' : undefined,
  args: { report_type: what ?? undefined },
});

/**
 * From the `item_type` of a report to the name put into the text. Types that aren't listed become
 * 'Item' where the table is read.
 */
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
 * Keyed by the value of `follow.success`, which here says which of the two actions succeeded.
 */
const followToasts: Record<string, string> = {
  follow: 'membersFriendFollowSuccess',
  unfollow: 'membersFriendUnfollowSuccess',
};

/**
 * Keyed by the `type` in the answer, because several thread actions share the `deleteThread`
 * state.
 */
const threadToasts: Record<string, string> = {
  deleteThread: 'deleteConversationMessage',
  banGroupThread: 'banGroupConversationMessage',
  disabledGroupsMessages: 'disabledGroupsMessages',
};

const deletionToasts: Record<string, string> = {
  scheduled: 'scheduleActivityDeleteSuccess',
  published: 'activityDeleteSuccess',
};

/**
 * Tells scheduled posts from those published at once: only the former get a success toast when
 * they are created or edited. Failures are told for both.
 */
const isScheduled = (post: Partial<SimpleLoadingState> | undefined) =>
  post?.success && post.data?.activity_status === 'scheduled';

/** The answer itself says what has changed. */
const told = (request: Partial<SimpleLoadingState> | undefined): Toast => ({
  errorMessage: request?.error as Text,
  successMessage: request?.success ? request.data : undefined,
});

interface WithMessage {
  errorMessage?: string | null;
}

/**
 * Keeps each list's key as the name of its row. `{ all: { errorMessage: 'x' }, mine: undefined }`
 * gives `all` the text 'x' and `mine` a row without a text.
 */
const failedLists = (lists: Record<string, WithMessage | undefined>): Toasts =>
  Object.fromEntries(Object.entries(lists).map(([filter, list]) => [filter, failed(list?.errorMessage)]));

/** The slices whose outcomes people hear of, in the order in which they do. */
export const toastRows: { [Slice in keyof RootState]?: (slice: RootState[Slice]) => Toasts } = {
  // The slice is itself the request, so it is passed whole.
  appFeedback: (feedback) => ({ send: answered(feedback, 'emailSent') }),

  // With no report, the falsy value goes straight through and nothing is told. An `item_type` of
  // 'media' becomes 'Photo', and a missing one becomes 'Item'.
  reportContentRequest: ({ successReportResponse: report }) => ({
    report: reported(report && (reportTypes[report.item_type ?? ''] ?? 'Item')),
  }),
  reportUser: ({ successReportResponse }) => ({ report: reported(successReportResponse && 'Member') }),

  // Whatever the slice holds besides the two requests is taken for a list, so a field added to it
  // also becomes a row here.
  forums: ({ subscribe, unsubscribe, ...lists }) => ({
    subscribe: answered(subscribe, 'subscribeForumSuccess'),
    unsubscribe: answered(unsubscribe, 'unsubscribeForumSuccess'),
    ...failedLists(lists),
  }),
  topics: ({ subscribe, unsubscribe, favorite, unfavorite }) => ({
    subscribe: answered(subscribe, 'subscribeTopicSuccess'),
    unsubscribe: answered(unsubscribe, 'unsubscribeTopicSuccess'),
    favorite: answered(favorite, 'favoriteTopicSuccess'),
    unfavorite: answered(unfavorite, 'unfavoriteTopicSuccess'),
  }),
  // Moderating a topic tells both outcomes, while loading replies and acting on a reply tell only
  // failures.
  singleTopic: (topic) => ({
    replies: failed(topic.repliesLoadingErrorCode),
    open: ended(topic.openErrorMessageCode, topic.openResult, 'openTopicSuccess'),
    close: ended(topic.closeErrorMessageCode, topic.closeResult, 'closeTopicSuccess'),
    stick: ended(topic.stickErrorMessageCode, topic.stickResult, 'stickTopicSuccess'),
    unstick: ended(topic.unstickErrorMessageCode, topic.unstickResult, 'unstickTopicSuccess'),
    superstick: ended(topic.superstickErrorMessageCode, topic.superstickResult, 'superstickTopicSuccess'),
    spam: ended(topic.spamTopicErrorMessageCode, topic.spamTopicResult, 'spamTopicSuccess'),
    unspam: ended(topic.unspamTopicErrorMessageCode, topic.unspamTopicResult, 'unspamTopicSuccess'),
    trash: ended(topic.trashTopicErrorMessageCode, topic.trashTopicResult, 'trashTopicSuccess'),
    newReply: failed(topic.newReplyErrorMessageCode),
    spamReply: failed(topic.spamReplyErrorMessageCode),
    unspamReply: failed(topic.unspamReplyErrorMessageCode),
    trashReply: failed(topic.trashReplyErrorMessageCode),
  }),
  singleForum: ({ newTopicErrorMessageCode, errorCode }) => ({
    newTopic: failed(newTopicErrorMessageCode),
    load: failed(errorCode),
  }),
  merge: ({ mergeErrorMessageCode, mergeResult }) => ({
    merge: ended(mergeErrorMessageCode, mergeResult, 'mergeTopicSuccess'),
  }),

  // The slice mixes lists with requests, so its values are searched for the first one with an
  // `errorMessage`. If several lists fail, one `load` toast stands for them all. For `subscribe`
  // the stored codes serve as translation keys; for `unsubscribe` the code only shows that it
  // failed, and a fixed key is told.
  socialGroups: (groups) => {
    const members = Object.values(groups) as (WithMessage | undefined)[];
    type Change = { errorCode?: Text; successCode?: Text; title?: string };
    const { subscribe, unsubscribe } = groups as Record<'subscribe' | 'unsubscribe', Change | undefined>;
    return {
      load: failed(members.find((member) => member?.errorMessage)?.errorMessage),
      join: failed(groups.joinFailure?.error),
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

  split: ({ splitErrorMessageCode, splitResult }) => ({
    split: ended(splitErrorMessageCode, splitResult, 'splitTopicSuccess'),
  }),
  move: ({ moveErrorMessageCode, moveResult }) => ({
    move: ended(moveErrorMessageCode, moveResult, 'moveTopicSuccess'),
  }),

  media: ({ mediaErrorMessageCode }) => ({ upload: failed(mediaErrorMessageCode?.errorCode) }),
  videos: ({ mediaErrorMessageCode }) => ({ upload: failed(mediaErrorMessageCode?.errorCode) }),
  files: ({ documentErrorMessageCode }) => ({ upload: failed(documentErrorMessageCode) }),
  notifications: ({ notificationsErrorMessageCode, notificationChangeErrorMessageCode }) => ({
    load: failed(notificationsErrorMessageCode),
    change: failed(notificationChangeErrorMessageCode),
  }),
  userProfile: ({ topicLoading }) => ({ topic: failed(topicLoading?.errorCode) }),
  singleQuizQuestions: ({ errorCode }) => ({ questions: failed(errorCode) }),
  // Both fields are only tested for truth. The error is replaced by a key, and the loading state
  // is told through the success message while it lasts.
  firebase: ({ notificationLoadingError, notificationDataLoading }) => ({
    notification: {
      ...ended(notificationLoadingError && 'firebase_error', notificationDataLoading, 'firebase_loading'),
      showDefaultMessage: true,
    },
  }),
  singleQuiz: ({ completeErrorCode, errorCode }) => ({ complete: failed(completeErrorCode), load: failed(errorCode) }),
  blockUser: ({ blocking, unblocking }) => ({
    block: answered(blocking, 'blockUserSuccess'),
    unblock: answered(unblocking, 'unblockUserSuccess'),
  }),

  // The types aren't known beforehand, so each adds two rows named after it: 'forum' gives 'forum
  // load' and 'forum delete'. `deleteSuccess` and `deleteError` do double duty, marking the
  // outcome and supplying the title for the text; if both are set, the title comes from
  // `deleteSuccess`. For 'group' the error becomes false, which leaves that failure to the
  // `socialGroups` rows.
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

  // Moving and updating share the `updatePost` request; a truthy `movingPath` is what selects the
  // text for a move.
  documents: ({ updatePost, createPost, deleteState, movingPath }) => ({
    update: answered(updatePost, movingPath ? 'moveDocumentSuccess' : 'updateDocumentSuccess'),
    create: answered(createPost, 'createDocumentSuccess'),
    delete: failed(deleteState?.error),
  }),
  // `String` makes the lookup work for any value: 'follow' finds `membersFriendFollowSuccess`,
  // while undefined finds nothing and falls back to an empty key.
  members: ({ follow }) => ({ follow: answered(follow, followToasts[String(follow?.success)] ?? '') }),
  groupInvites: ({ create, modify }) => ({
    invite: answered(create, 'groupInviteSuccess'),
    accept: failed(modify?.acceptError),
    cancel: ended(modify?.cancelError, modify?.cancelSuccess, 'groupInviteCancelSuccess'),
  }),
  groupRequests: ({ createError, modifyError }) => ({ create: failed(createError), modify: failed(modifyError) }),
  // `coverWarning` isn't marked as translated, so it is told as the text that the slice holds.
  user: ({ uploadingImageErrorCode, coverWarning, viewAsError }) => ({
    upload: failed(uploadingImageErrorCode),
    cover: { warningMessage: coverWarning },
    viewAs: failed(viewAsError),
  }),
  singleGroup: ({ updatingErrorCode, updated }) => ({ update: ended(updatingErrorCode, updated, 'groupUpdated') }),
  friendRequests: ({ create, modify, remove }) => ({
    create: answered(create, 'membersFriendRequestCreateSuccess'),
    accept: ended(modify?.acceptError, modify?.acceptSuccess, 'membersFriendAddSuccess'),
    cancel: ended(modify?.cancelError, modify?.cancelSuccess, 'membersFriendRequestCancelSuccess'),
    remove: answered(remove, 'membersFriendRemoveSuccess'),
  }),
  notificationSubscriptions: ({ updateError }) => ({ update: failed(updateError) }),

  // Until something has been deleted, `deleted` is undefined, the table has no match and the
  // `delete` row stays without a text. For `pin` the stored error is swapped for a translation
  // key. `notificationStatus` and `commentStatus` both take their success from the answer, but
  // only the first marks its error as a key.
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

  messages: ({ all }) => ({ load: failed(all?.errorMessage) }),
  // The answer's `type` selects the text: 'banGroupThread' gives `banGroupConversationMessage`.
  // The recipient comes from the same answer, so it is undefined until there is one.
  thread: ({ actionThread, deleteThread }) => ({
    action: failed(actionThread?.error),
    delete: {
      ...ended(deleteThread?.error, deleteThread?.success, threadToasts[deleteThread?.data?.type] ?? ''),
      args: { recipient: deleteThread?.data?.recipient },
    },
  }),
  inAppPurchases: ({ productsForScreen }) => ({ products: failed(productsForScreen?.error) }),
  photos: ({ updatePhoto }) => ({ update: failed(updatePhoto?.error) }),
  // The media viewer closes before the site has answered.
  globalPhotos: ({ deleteState }) => ({ delete: failed(deleteState?.error) }),
  blogSingleComments: ({ errorMessage }) => ({ load: failed(errorMessage) }),
  courseSingleComments: ({ errorMessage }) => ({ load: failed(errorMessage) }),
  courseComments: ({ commentState, deleteState }) => ({
    post: failed(commentState?.error),
    delete: failed(deleteState?.error),
  }),
  // The stored errors only show that something failed; the fixed keys are told instead, which is
  // why both rows are marked as translated.
  bookmarks: ({ createState, deleteState }) => ({
    create: { errorMessage: createState?.error ? 'bookmarkCreateError' : undefined, showDefaultMessage: true },
    delete: { errorMessage: deleteState?.error ? 'bookmarkDeleteError' : undefined, showDefaultMessage: true },
  }),
};
