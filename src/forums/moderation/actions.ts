/*
 * Defines the actions and argument types for merging topics, and for splitting or moving replies.
 * A shared factory makes the request, loading, failure and exit creators of each operation, while
 * success and start creators are written out because they differ. A separate group reports on
 * loading the topics that can be chosen as destination. The closing declaration adds the fields of
 * all these actions to the store's types.
 */
import type { ForumTopic } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** A topic that may serve as destination. Its title is still HTML. */
export interface DropdownTopic {
  ID: number;
  post_title: string;
}

/** What the destination takes over from the source. */
export type CarryOver = Record<'subscribersValue' | 'favoritesValue' | 'tagsValue', boolean>;

/**
 * Unlike a split or move, a merge starts from a whole topic, so it carries no reply id and no
 * title for a new topic.
 */
export type MergeTopicArgs = CarryOver & { topicId: Id; destinationTopicId: Id };
/** The destination 0 is a new topic with that title. */
export type MoveReplyArgs = { sourceReplyId: Id; destinationTopicId: Id; destinationTopicTitle: string };
export type SplitReplyArgs = MoveReplyArgs & CarryOver & { topicId: Id; splitOption: 'reply' };

/** The creators that the three operations have alike. */
const creatorsOf =
  <Args>() =>
  <Name extends 'MERGE' | 'SPLIT' | 'MOVE'>(name: Name) => ({
    // The const assertion keeps the literal type: for 'MERGE' it is 'TOPIC_MERGE_REQUESTED', not
    // just string.
    request: (args: Args) => makeAction(`TOPIC_${name}_REQUESTED` as const, { args }),
    loading: () => makeAction(`TOPIC_${name}_IN_PROGRESS` as const),
    // A call without an argument, or with undefined, reports 'default', so errorCode is always
    // filled.
    failure: (errorCode = 'default') => makeAction(`TOPIC_${name}_FAILURE` as const, { errorCode }),
    exit: () => makeAction(`TOPIC_${name}_EXIT` as const),
  });

/**
 * There are two calls because TypeScript can't infer Name in the same call that states Args
 * explicitly.
 */
const merge = creatorsOf<MergeTopicArgs>()('MERGE');
const split = creatorsOf<SplitReplyArgs>()('SPLIT');
const move = creatorsOf<MoveReplyArgs>()('MOVE');

export const moderationActions = {
  dropdownTopicsRequested: (topicId: Id) => makeAction(ActionTypes.DROPDOWN_TOPICS_REQUESTED, { topicId }),
  dropdownTopicsLoading: () => makeAction(ActionTypes.DROPDOWN_TOPICS_IN_PROGRESS),
  dropdownTopicsSuccess: (topics: DropdownTopic[]) => makeAction(ActionTypes.DROPDOWN_TOPICS_SUCCESS, { topics }),
  dropdownTopicsError: (errorCode = 'default') => makeAction(ActionTypes.DROPDOWN_TOPICS_FAILURE, { errorCode }),

  mergeTopic: merge.request,
  mergeTopicLoading: merge.loading,
  // A merge is identified by its source topic, whereas split and move successes name the source
  // reply.
  mergeTopicSuccess: (topicId: Id, destinationTopic: ForumTopic) =>
    makeAction(ActionTypes.TOPIC_MERGE_SUCCESS, { topicId, destinationTopic }),
  mergeTopicFailure: merge.failure,
  mergeStart: () => makeAction(ActionTypes.TOPIC_MERGE_START),
  mergeExit: merge.exit,

  splitReply: split.request,
  splitReplyLoading: split.loading,
  splitReplySuccess: (sourceReplyId: Id, destinationTopic: ForumTopic) =>
    makeAction(ActionTypes.TOPIC_SPLIT_SUCCESS, { sourceReplyId, destinationTopic }),
  splitReplyFailure: split.failure,
  splitStart: () => makeAction(ActionTypes.TOPIC_SPLIT_START),
  splitExit: split.exit,

  moveReply: move.request,
  moveReplyLoading: move.loading,
  moveReplySuccess: (sourceReplyId: Id, destinationTopic: ForumTopic) =>
    makeAction(ActionTypes.TOPIC_MOVE_SUCCESS, { sourceReplyId, destinationTopic }),
  moveReplyFailure: move.failure,
  moveExit: move.exit,
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof moderationActions> {}
}
