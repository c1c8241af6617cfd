/*
 * The tests run the list reducers, the storage transform, the selectors and the id and badge
 * helpers on plain values, with no store around them. Most states come from folding actions
 * through a reducer that starts at undefined, so each test also goes through the reducer's own
 * initial state. Assertions with toBe check identity, since an action that changes nothing has to
 * hand back the same object. Flat lists, lists per parent, single requests and lists that hold
 * records each get their own test.
 */
import { List, Map } from 'immutable';
import { makeAction, type Action } from '../action';
import { ActionTypes, familyOf } from '../actionTypes';
import { sessionReducers } from '../slices/reset';
import { combine, type Reducer } from '../slice';
import {
  createListTransform,
  entitiesFromCache,
  getListState,
  getNestedListState,
  initialListState,
  listsOf,
  nestedListsOf,
  removeId,
  removeIds,
  requestOf,
  updatedBadgeNumbers,
  updatedMessageBadgeNumbers,
  updateListStateFailure,
  updateListStateLoading,
  updateListStateSuccess,
} from '.';

/**
 * One set of types serves both filters below, so the filter field of an action alone decides whose
 * list changes.
 */
const { request, loading, success, failure } = familyOf('GROUPS_FETCH');
const groups = combine(listsOf(['all', 'personal'], 'GROUPS_FETCH'));
/**
 * The fields are spread last, so a caller can replace the filter or the response as well as add
 * paging fields.
 */
const page = (ids: number[], fields: object) =>
  makeAction(success, { filter: 'all', response: { result: ids }, ...fields });

/** The slice after these actions, one after the other. */
const after = <Slice extends Reducer<any>>(reducer: Slice, ...actions: Action[]) =>
  actions.reduce(reducer, undefined) as ReturnType<Slice>;

/**
 * Two ids here and one in the next page make up the count of 3 that both pages state. Only this
 * page carries refresh, so it replaces ids where the next one appends.
 */
const firstPage = page([4, 2], { refresh: true, page: 1, isLastPage: false, count: 3 });
const lastPage = page([9], { page: 2, isLastPage: true, count: 3 });

describe('a paged list', () => {
  test('grows page by page, starts over on a refresh, and leaves the other filters alone', () => {
    const both = after(groups, firstPage, lastPage);
    expect(both.all).toMatchObject({ count: 3, lastLoadedPage: 2, isLastPage: true, loadingState: 'idle' });
    expect(both.all.ids.toArray()).toEqual([4, 2, 9]);
    // An unknown type leaves the initial state, which is what the untouched filter must still
    // equal.
    expect(both.personal).toEqual(after(groups, { type: 'start' }).personal);

    // Without the refresh rule the ids would become 4, 2, 9, 4, 2.
    expect(groups(both, firstPage).all.ids.toArray()).toEqual([4, 2]);
    expect(groups(both, makeAction(ActionTypes.NOTHING))).toBe(both);
  });

  test.each([
    [{ refresh: true }, 'refreshing'],
    [{ refresh: true, silent: true }, 'loading'],
    [{}, 'loading'],
  ])('loading with %j shows as %s', (fields, shown) => {
    // The silent flag outweighs refresh: a silent refresh shows as plain loading.
    const { all } = after(groups, makeAction(loading, { filter: 'all', ...fields }));
    expect(all.loadingState).toBe(shown);
  });

  test('tells why it failed until it is asked for again', () => {
    // The message is taken from error first, and a failure that carries no text at all still
    // yields 'default' rather than null, so a failed list can be told from a fresh one.
    const failed = (fields: object) => after(groups, makeAction(failure, { filter: 'all', ...fields }));
    expect(failed({ error: 'Gone', errorMessage: 'Other' }).all.errorMessage).toBe('Gone');
    expect(failed({}).all.errorMessage).toBe('default');
    // The request type already clears the message, before any loading action arrives.
    expect(groups(failed({}), makeAction(request, { filter: 'all' })).all.errorMessage).toBeNull();
  });

  test.each(['CHANGE_URL', 'VIEW_AS_SWITCH_SUCCESS', 'VIEW_AS_RESTORE_SUCCESS', 'LOGOUT'] as const)(
    '%s makes it load anew, and keeps what it shows',
    (type) => {
      // Only the paging goes back, from page 2 to 0 and from last page to not last. The three ids
      // and the count stay on display until a new first page replaces them.
      const { all } = after(groups, firstPage, lastPage, makeAction(ActionTypes[type]));
      expect(all).toMatchObject({ count: 3, lastLoadedPage: 0, isLastPage: false });
      expect(all.ids.size).toBe(3);
    },
  );

  test('is emptied with the session, and when the site offers something else', () => {
    // LOGOUT on the bare reducer keeps the ids, as the test above shows. Emptying them is the work
    // of this wrapper, so a slice left out of it would carry its ids past the session.
    const { slice } = sessionReducers({ slice: groups });
    const loaded = after(slice, firstPage);
    const settings = (shouldResetState: boolean) =>
      makeAction(ActionTypes.SETTINGS_LOADING_SUCCESS, { shouldResetState });
    for (const end of [makeAction(ActionTypes.LOGOUT), settings(true)]) {
      expect(slice(loaded, end).all).toMatchObject({ count: 0, ids: List() });
    }
    expect(slice(loaded, settings(false))).toBe(loaded);
  });

  test('leaves to the feature what the standard rules leave alone', () => {
    const left = makeAction('LEFT');
    // An override is made per filter and works beside the standard rules: the success still sets
    // the count to 3, then the extra action takes it to 2 for one filter and leaves the other at
    // 0.
    const count =
      (filter: string) =>
      (total: number, { type }: Action) =>
        type === left.type && filter === 'all' ? total - 1 : total;
    const counted = combine(listsOf(['all', 'personal'], 'GROUPS_FETCH', { overrides: { count } }));
    expect(after(counted, firstPage, left)).toMatchObject({ all: { count: 2 }, personal: { count: 0 } });
  });

  test('is kept as its ids and total', () => {
    const { beforeWrite, afterRead } = createListTransform(['all'], true);
    const details = { filters: { all: 1 }, subfilters: {}, loading: true };
    // The trip through JSON turns each List into a plain array, so afterRead has to build the List
    // again. The personal filter is not named to the transform and is dropped, as are the paging
    // fields and the loading flag of details.
    const kept = afterRead(JSON.parse(JSON.stringify(beforeWrite({ ...after(groups, firstPage), details }))));
    expect(kept).toEqual({ all: { ids: List([4, 2]), count: 3 }, details: { filters: { all: 1 }, subfilters: {} } });
    // What was read back lacks the paging fields. The next action of any type fills them with
    // initial values, so loading starts from page 0 although ids are already there.
    expect(groups(kept, makeAction(ActionTypes.NOTHING)).all).toMatchObject({
      loadingState: 'idle',
      lastLoadedPage: 0,
    });
  });
});

test('a list per parent keeps them apart, and one success ends the waiting of all', () => {
  const topics = combine(nestedListsOf(['all'], 'TOPICS', 'forumId'));
  const types = familyOf('TOPICS');
  const of = (type: string, forumId: number, fields: object = {}) =>
    makeAction(type, { filter: 'all', forumId, ...fields });

  // Two parents wait at once under the same filter, each with its own loading state.
  const waiting = after(topics, of(types.loading, 1, { refresh: true }), of(types.loading, 2));
  const read = (state: typeof waiting, forumId: number) => {
    const list = getNestedListState({ topics: state }, 'topics', forumId);
    return [list.getLoadingState('all'), list.getCount('all'), list.getIsLastPage('all'), list.getErrorMessage('all')];
  };
  // Forum 3 was never asked for, so its 'idle' is the default of the selector and not a stored
  // value.
  expect([1, 2, 3].map((forumId) => read(waiting, forumId)[0])).toEqual(['refreshing', 'loading', 'idle']);

  // The success names forum 1 only, yet forum 2 goes back to 'idle' too. This action gives its ids
  // directly instead of under response.result.
  const loaded = topics(
    waiting,
    of(types.success, 1, { ids: [7], refresh: true, page: 1, isLastPage: true, count: 1 }),
  );
  expect(read(loaded, 1)).toEqual(['idle', 1, true, null]);
  expect(read(loaded, 2)).toEqual(['idle', 0, false, null]);

  const { beforeWrite, afterRead } = createListTransform(['all'], false, true);
  const kept = afterRead(JSON.parse(JSON.stringify(beforeWrite(loaded))));
  // JSON has only string keys, so the parents come back as '1', which is also how the selectors
  // look them up.
  expect(kept.all).toEqual({ ids: Map({ 1: List([7]) }), count: Map({ 1: 1 }) });
});

test('selectors read a filter of a slice', () => {
  const list = getListState({ groups: after(groups, lastPage) }, 'groups');
  // A plain list has no isPulled field, so its selector gives undefined rather than false.
  expect([list.getCount('all'), list.getLastLoadedPage('all'), list.getIsPulledState('all')]).toEqual([
    3,
    2,
    undefined,
  ]);
});

test('a single request keeps the last answer while it is tried again', () => {
  const subscribe = requestOf('FORUM_SUBSCRIBE');
  const types = familyOf('FORUM_SUBSCRIBE');
  const done = after(subscribe, makeAction(types.loading), makeAction(types.success, { data: 5 }));
  expect(done).toEqual({ data: 5, loading: false, success: true, error: null });
  // With neither error nor errorMessage present, the errorCode becomes the error. The data of the
  // earlier success stays.
  const failed = subscribe(done, makeAction(types.failure, { errorCode: 'closed' }));
  expect(failed).toMatchObject({ data: 5, loading: false, error: 'closed' });
  expect(subscribe(failed, makeAction(types.loading))).toEqual({ data: 5, loading: true, success: false, error: null });
  // A success that names its action stores that name in place of true.
  expect(subscribe(done, makeAction(types.success, { action: 'follow' })).success).toBe('follow');
});

test('a list that holds its records grows the same way', () => {
  // Each updater takes its options first and returns a function of the state, so the loading step
  // runs before the success that wraps it.
  const loadedOnce = updateListStateSuccess({ data: ['a'], isLastPage: false, lastLoadedPage: 1 })(
    updateListStateLoading({ refresh: true })(initialListState),
  );
  const both = updateListStateSuccess({ data: ['b'], isLastPage: true, lastLoadedPage: 2 })(loadedOnce);
  expect(both).toEqual({ ...initialListState, data: List(['a', 'b']), isLastPage: true, lastLoadedPage: 2 });
  expect(updateListStateFailure({ error: 'Gone' })(both)).toMatchObject({ error: 'Gone', data: both.data });
});

test('ids find their records and leave their lists', () => {
  const cache = Map(Object.entries({ 1: 'one', 3: 'three' }));
  // The result follows the order of the ids, not of the cache. The cache has string keys while the
  // ids are numbers, and id 2, which has no record, is skipped.
  expect(entitiesFromCache(List([3, 2, 1]), cache)).toEqual(['three', 'one']);

  const lists = Map([['8', List([1, 2, 1])]]);
  // Both occurrences of 1 go, and the numeric parent 8 finds the key '8'.
  expect(removeId(lists, 8, 1).get('8')).toEqual(List([2]));
  expect(removeId(lists, 8, 5)).toBe(lists);
  expect(removeIds(lists, 8, [1, 2]).get('8')).toEqual(List());
  // An unknown parent gets an empty list instead of staying absent.
  expect(removeIds(lists, 9, [1]).get('9')).toEqual(List());
});

describe('badge numbers', () => {
  const badges = { 1: { value: 4 } };

  // The site id may stand at the top of the push or inside its data. A count of '0' is treated as
  // no count, so 4 becomes 5, while '7' replaces the value as a number.
  test.each([
    ['takes the number that the site tells', { site_id: 1, data: { badge_count: '7' } }, 7],
    ['counts on where it tells none', { data: { site_id: 1, badge_count: '0' } }, 5],
    ['leaves out what the app raised itself', { isLocal: true, site_id: 1, data: { badge_count: '7' } }, 4],
  ])('%s', (_, push, value) => {
    expect(updatedBadgeNumbers({ badgeNumbers: badges }, push, 1)).toEqual({ 1: { value } });
  });

  test('count private messages alone, also of a site that had none', () => {
    const push = (component_name: string) => ({ data: { site_id: 2, component_name } });
    expect(updatedMessageBadgeNumbers(badges, push('messages'), 1)).toEqual({ ...badges, 2: { value: 1 } });
    expect(updatedMessageBadgeNumbers(badges, push('forums'), 1)).toBe(badges);
    // For the same push the general counter does add an entry for the new site, but starts it at
    // 0.
    expect(updatedBadgeNumbers({ badgeNumbers: badges }, push('forums'), 1)).toEqual({ ...badges, 2: { value: 0 } });
  });
});
