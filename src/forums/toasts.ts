/*
 * Maps slices of the state to the toasts for their requests, one row for each request. `answered`
 * gets a request's own state and a success text, `ended` gets an error code and a result from
 * separate fields, and `failed` gets an error code alone, with no success text. The closing
 * `satisfies` checks the table against `ToastRows` but keeps its exact type.
 */
import { answered, ended, failed, failedLists, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  // Whatever the slice holds besides the two requests goes to `failedLists`, so a new field that
  // isn't a list must be taken out here first.
  forums: ({ subscribe, unsubscribe, ...lists }) => ({
    subscribe: answered(subscribe, 'subscribeForumSuccess'),
    unsubscribe: answered(unsubscribe, 'unsubscribeForumSuccess'),
    ...failedLists(lists),
  }),
  // Unlike `forums`, this picks out its four requests and makes no rows for the slice's other
  // fields.
  topics: ({ subscribe, unsubscribe, favorite, unfavorite }) => ({
    subscribe: answered(subscribe, 'subscribeTopicSuccess'),
    unsubscribe: answered(unsubscribe, 'unsubscribeTopicSuccess'),
    favorite: answered(favorite, 'favoriteTopicSuccess'),
    unfavorite: answered(unfavorite, 'unfavoriteTopicSuccess'),
  }),
  // Actions on the topic pass their result as well; those on replies pass just the error code.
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
  split: ({ splitErrorMessageCode, splitResult }) => ({
    split: ended(splitErrorMessageCode, splitResult, 'splitTopicSuccess'),
  }),
  move: ({ moveErrorMessageCode, moveResult }) => ({
    move: ended(moveErrorMessageCode, moveResult, 'moveTopicSuccess'),
  }),
} satisfies ToastRows;
