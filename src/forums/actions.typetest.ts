import { of } from 'rxjs';
import { map } from 'rxjs/operators';
import type { Forum, ForumTopic } from '@/api/records';
import { forumsActions, subscriptions } from './forum/actions';
import { tagTopicsList } from './tag/actions';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createItemEpic, createListEpic, createRequestEpic, ofType } from '@/store/effects';
import { getListState, getNestedListState, nestedListsOf } from '@/store/lists';
import { on, slice } from '@/store/slice';
import type { RootState } from '@/store/state';

// Never run: the compiler checks that each marked line is refused.
export const mistakes = (state: RootState, topic: ForumTopic, forum: Forum) => [
  // @ts-expect-error A misspelt field in a slice's row.
  slice(0, { [ActionTypes.FORUMS_LOADING_SUCCESS]: (_, { paeg }) => paeg }),
  // @ts-expect-error The same in a row for several types.
  slice(0, { ...on([ActionTypes.TOPIC_OPEN_SUCCESS, ActionTypes.TOPIC_CLOSE_SUCCESS], (_, { topik }) => topik) }),
  // @ts-expect-error A row that makes another kind of state.
  slice(0, { ...on([ActionTypes.TOPIC_OPEN_SUCCESS], (_, action) => action.topic) }),
  // @ts-expect-error A field of a type that has no creator.
  slice(0, { [ActionTypes.NOTHING]: (_, { count }) => count }),
  // @ts-expect-error A misspelt type.
  slice(0, { FORUMZ_LOADING: () => 1 }),
  of(makeAction('')).pipe(
    ofType(ActionTypes.NAVIGATE_TO_FORUM),
    // @ts-expect-error A misspelt field in an effect.
    map(({ forumID }) => forumID),
  ),
  createRequestEpic({
    ofType: ActionTypes.NAVIGATE_TO_FORUM,
    loadingActionBuilder: () => makeAction(''),
    // @ts-expect-error The same in a request.
    requestPromiseBuilder: ({ forumID }, _state, api) => api.getRelatedTopics(forumID, '', '', ''),
    successActionBuilder: () => makeAction(''),
    errorActionBuilder: () => makeAction(''),
  }),
  createListEpic({
    ...tagTopicsList.rules,
    // @ts-expect-error A slice that holds no lists.
    slice: 'auth',
    // @ts-expect-error A field of another list's request.
    params: ({ forumId }) => ({ per_page: 1, parent: forumId }),
    send: (api, query) => api.fetchTopicsFull(query),
  }),
  createItemEpic({
    family: subscriptions.subscribeForum,
    // @ts-expect-error A misspelt field of the item.
    send: (api, { idd }) => api.subscribeForum('', idd, '', ''),
  }),
  // @ts-expect-error An id in place of the item.
  forumsActions.subscribeForum(forum.id),
  // @ts-expect-error The list's parent is missing.
  tagTopicsList.requested('recent', {}, true, ''),
  // @ts-expect-error One record in place of a page.
  tagTopicsList.success(topic, 'recent', 1, true, true, 1, 7),
  // @ts-expect-error A parent that the family's actions don't carry.
  nestedListsOf(['recent'], 'TAG_TOPICS', 'forumId'),
  // @ts-expect-error A misspelt slice.
  getListState(state, 'forumz'),
  // @ts-expect-error Lists per parent, read as plain ones.
  getListState(state, 'topics'),
  // @ts-expect-error Plain lists, read as lists per parent.
  getNestedListState(state, 'forums', 1),
];
