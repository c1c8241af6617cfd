import { ActionTypes, familyOf, type Family } from '@/store/actionTypes';
import { createListTransform, nestedListsOf, requestOf, type NestedListState } from '@/store/lists';
import { combine, on } from '@/store/slice';

type IdLists = NestedListState['ids'];

/** A topic that was merged away, trashed or marked as spam leaves every list at once. */
const withoutRemoved = on(
  [ActionTypes.TOPIC_MERGE_SUCCESS, ActionTypes.TOPIC_TRASH_SUCCESS, ActionTypes.TOPIC_SPAM_SUCCESS],
  (lists: IdLists, { topicId, topic }) => {
    const removed = String(topicId ?? topic?.id);
    const isKept = (id: unknown) => String(id) !== removed;
    return lists.map((ids) => (ids.every(isKept) ? ids : ids.filter(isKept)));
  },
);

/** Lists of topics by what gathers them: a forum, a member or a tag. What changes their order makes them start over. */
export const topicListsOf = <const Filter extends string>(
  filters: readonly Filter[],
  parent: 'forumId' | 'userId' | 'tagId',
  family: Family,
  resets: string[] = [],
) => {
  const { request, loading, success, failure } = familyOf(family);
  return nestedListsOf(
    filters,
    (action) => action[parent],
    {
      request: [request],
      loading: [loading],
      success: [success],
      failure: [failure],
      reset: [
        ActionTypes.NEW_TOPIC_SUCCESS,
        ActionTypes.TOPIC_MERGE_SUCCESS,
        ActionTypes.TOPIC_SPLIT_SUCCESS,
        ...resets,
      ],
    },
    withoutRemoved,
  );
};

export const topicFilters = ['all'] as const;

export const topics = combine({
  ...topicListsOf(topicFilters, 'forumId', 'TOPICS'),
  subscribe: requestOf('TOPIC_SUBSCRIBE'),
  unsubscribe: requestOf('TOPIC_UNSUBSCRIBE'),
  favorite: requestOf('TOPIC_FAVOURITE'),
  unfavorite: requestOf('TOPIC_UNFAVOURITE'),
  createNew: requestOf('NEW_TOPIC'),
});

export const persistorTransform = createListTransform(topicFilters, false, true);
