import { of, Subject } from 'rxjs';
import { map } from 'rxjs/operators';
import { toCancelable } from '@/api';
import type { Forum, ForumTopic } from '@/api/records';
import { forumsActions, subscriptions } from '@/forums/forum/actions';
import { tagTopicsList } from '@/forums/tag/actions';
import { makeAction, type Action } from './action';
import { ActionTypes, familyOf, familyTypes } from './actionTypes';
import { createItemEpic, createListEpic, createRequestEpic, ofType, type StoreAccess } from './effects';
import { listFamily } from './families';
import { getListState, getNestedListState, listsOf, nestedListsOf } from './lists';
import { combine, on, slice } from './slice';
import type { IoOptions, RootState } from './state';

// Never run: the compiler checks that each marked line is refused.
void ((state: RootState, topic: ForumTopic, forum: Forum) => [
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
    isBusy: () => false,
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
]);

test('a slice takes types that custom code makes up', () => {
  const count = slice(
    0,
    on(['ADDED'], (sum, { by = 1 }: Action & { by?: number }) => sum + by),
  );
  expect(count(1, makeAction('ADDED', { by: 2 }))).toBe(3);
});

test('a family outside the table makes its list, and its request carries further fields', () => {
  const types = familyTypes('PLANTS', 'bare');
  const plants = listFamily(types, (ids: number[]) => ({ ids }), {
    parent: 'bedId',
    extra: (searchParams?: { soil: string }) => ({ searchParams }),
  });
  expect(plants.requested('all', {}, true, '', 4, { soil: 'clay' })).toMatchObject({
    type: 'PLANTS',
    bedId: 4,
    searchParams: { soil: 'clay' },
  });
  const lists = combine(listsOf(['all'], types));
  expect([...lists(undefined, plants.success([7], 'all', 1, true, true, 1, 4)).all.ids]).toEqual([7]);
});

test('a cancelled load is aborted and leaves its own list idle, and no other', () => {
  const reducer = combine({
    tagTopics: combine(nestedListsOf(['recent'], 'TAG_TOPICS', 'tagId')),
    plain: combine(listsOf(['recent'], 'TAG_TOPICS')),
    other: combine(listsOf(['recent'], 'FORUMS')),
  });
  let state = reducer(undefined, makeAction(familyOf('FORUMS').loading, { filter: 'recent' }));
  const abort = jest.fn();
  const action$ = new Subject<Action>();
  createListEpic({
    ...tagTopicsList.rules,
    slice: 'tagTopics',
    params: () => ({ per_page: 1 }),
    send: () => toCancelable(abort, new Promise<never>(() => undefined)),
    isCancelledBy: ({ type }, { tagId }) => type === `LEFT_${tagId}`,
  })(
    action$,
    { getState: () => state } as unknown as StoreAccess,
    { getApi: () => ({}) } as unknown as IoOptions,
  ).subscribe((action) => (state = reducer(state, action as Action)));

  for (const tagId of [1, 2]) action$.next(tagTopicsList.requested('recent', {}, true, '', tagId));
  action$.next(makeAction('LEFT_1'));
  expect(abort).toHaveBeenCalledTimes(1);
  expect(state.tagTopics.recent.loadingState.toObject()).toEqual({ 2: 'refreshing' });
  expect([state.plain.recent.loadingState, state.other.recent.loadingState]).toEqual(['idle', 'loading']);
});
