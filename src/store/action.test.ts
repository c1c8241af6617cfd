/*
 * Checks the building blocks of the store with types and families that the app's own table doesn't
 * need to know: slices, list families and the effect that loads lists. The reducers are called
 * directly, without a running app.
 */
import { Subject } from 'rxjs';
import { toCancelable } from '@/api';
import { tagTopicsList } from '@/forums/tag/actions';
import { makeAction, type Action } from './action';
import { familyOf, familyTypes } from './actionTypes';
import { createListEpic, type StoreAccess } from './effects';
import { listFamily } from './families';
import { listsOf, nestedListsOf } from './lists';
import { combine, on, slice } from './slice';
import type { IoOptions } from './state';

// `ADDED` is declared nowhere, so the handler has to annotate its action itself. The sum is 1 + 2
// = 3.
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
  // The fifth argument is stored under the name given as `parent`, here `bedId: 4`, and the one
  // after it goes to `extra`.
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
  // Starts the forums list loading, so that the end can show it untouched.
  let state = reducer(undefined, makeAction(familyOf('FORUMS').loading, { filter: 'recent' }));
  const abort = jest.fn();
  const action$ = new Subject<Action>();
  createListEpic({
    ...tagTopicsList.rules,
    slice: 'tagTopics',
    params: () => ({ per_page: 1 }),
    // The promise never settles, so only the cancellation can end a load.
    send: () => toCancelable(abort, new Promise<never>(() => undefined)),
    isCancelledBy: ({ type }, { tagId }) => type === `LEFT_${tagId}`,
  })(
    action$,
    { getState: () => state } as unknown as StoreAccess,
    { getApi: () => ({}) } as unknown as IoOptions,
  ).subscribe((action) => (state = reducer(state, action as Action)));

  // Both tags load at once, and `LEFT_1` matches only the first. One abort follows, and tag 2
  // remains as `refreshing`.
  for (const tagId of [1, 2]) action$.next(tagTopicsList.requested('recent', {}, true, '', tagId));
  action$.next(makeAction('LEFT_1'));
  expect(abort).toHaveBeenCalledTimes(1);
  expect(state.tagTopics.recent.loadingState.toObject()).toEqual({ 2: 'refreshing' });
  expect([state.plain.recent.loadingState, state.other.recent.loadingState]).toEqual(['idle', 'loading']);
});
