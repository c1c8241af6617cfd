/*
 * Runs pages and their widgets through the app's store against a simulated site, whose data,
 * delays and failures the tests set. Every test begins with a launched app and a logged-in member.
 * Most then use `open`, which adds page 9 to the site, asks for it and waits until nothing is
 * loading. Widgets fetch their records in batches after the page, so tests of those records also
 * wait with `loaded`. The last test draws blocks on a screen instead of opening a page.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { playPhone } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { nestedBlocksOf } from '@/store/records/contentBlocks';
import { widget } from '../../../site/data/appPages';
import { group, paragraph, type Block } from '../../../site/data/blocks';
import { blockContent, pageActions } from '../actions';
import { showBlocks } from '../testing';
import { createBlockDataLoadingSelector, createBlockTopicsSelector } from '../widgets/selectors';

const PAGE = 'GET wp/v2/app_pages/:id';
const BATCH = 'POST tessarine-app/v1/batch';

const app = setUpApp();
beforeEach(async () => {
  await app.launch();
  await app.logIn();
});

const state = () => app.store.getState();
/**
 * The key is a text although the tests ask for the number 9. Without a cached page this gives an
 * empty list, as after a logout.
 */
const blocks = () => state().blockData.cache.get('9')?.content ?? [];
const idOf = (position: number) => String(blocks()[position]?.generatedId);
/**
 * One number for each batch sent, in order: [5, 5, 2] stands for three batches with twelve
 * requests in all.
 */
const batchSizes = () => app.site.sent(BATCH).map(({ body }) => body.requests.length);
const loaded = (count: number) => waitFor(() => expect(state().blockLoadableDataCache.size).toBe(count));
/**
 * `per_page` runs from 1 to 12, so no two widgets ask for the same list.
 */
const twelve = () => Array.from({ length: 12 }, (_, at) => widget('topics', 'Topics', { per_page: at + 1 }));

const ask = (isRefresh = false) => app.store.dispatch(pageActions.blockDataRequest(9, isRefresh));
const answered = () => waitFor(() => expect(state().blockData.loading.size).toBe(0));
const open = async (content: Block[]) => {
  // The page must be in the site's data before it is asked for.
  app.site.db.appPages.push({ id: 9, title: 'Nine', content, isRestricted: false });
  ask();
  await answered();
};

describe('a page', () => {
  test('is kept over a restart and through failures, until the member logs out', async () => {
    await open([paragraph('Hello')]);
    const before = blocks();
    await app.launch();
    // With the site's pages gone, the refresh can't bring the content back, so what is compared
    // below was kept by the app.
    app.site.db.appPages = [];
    ask(true);
    await answered();
    expect(blocks()).toEqual(before);
    // Two empty lists would be equal as well, so this makes sure that there was something to keep.
    expect(before).toHaveLength(1);

    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    expect(blocks()).toEqual([]);
  });

  test('is asked for once at a time, unless it is refreshed or was closed', async () => {
    // While the reply is held, the page stays marked as loading, which is what turns the second
    // request away.
    app.site.hold(PAGE);
    const requests = () => app.types.filter((type) => type === ActionTypes.BLOCK_DATA_REQUEST_LOADING).length;
    ask();
    ask();
    expect(requests()).toBe(1);
    ask(true);
    app.store.dispatch(pageActions.blockDataExit(9));
    ask();
    // The first request counts one, the refresh two, and the one after the exit three, because the
    // exit cleared the mark.
    expect(requests()).toBe(3);
  });
});

describe('its widgets', () => {
  test('load five at a time as they are asked for, and all again on a refresh', async () => {
    await open(twelve());
    await loaded(5);
    expect(batchSizes()).toEqual([5]);

    // Four requests lead to only two more batches, as seven of the twelve widgets are left: five
    // and then two.
    for (const index of [0, 1, 2, 3]) app.store.dispatch(blockContent.request(9, index));
    await loaded(12);
    expect(batchSizes()).toEqual([5, 5, 2]);

    ask(true);
    await waitFor(() => expect(batchSizes()).toEqual([5, 5, 2, 5, 5, 2]));
  });

  test('of every kind find their records', async () => {
    const kinds = ['members', 'topics', 'forums', 'groups', 'activity', 'posts', 'courses', 'notifications'] as const;
    await open([group(kinds.map((kind) => widget(kind, kind, { per_page: 2, _embed: undefined, search: '' })))]);
    await loaded(8);
    expect([...state().blockLoadableDataCache.values()].map(({ ids }) => [...ids].length)).toEqual(kinds.map(() => 2));
    // The widget was given an undefined `_embed` and an empty `search`. The site must see the
    // usual "true" for the first and nothing of the second.
    expect(app.site.sent('GET wp/v2/posts')[0]?.query).toEqual({ per_page: '2', _embed: 'true' });
  });

  test('also read a list that has lost an entry, which PHP sends as a record', async () => {
    // PHP writes an array as a JSON list only if its keys run from 0 without gaps, so keys 1 and 4
    // make it an object.
    app.site.fail('GET tessarine/v1/topics', { body: { 1: { id: 31 }, 4: { id: 32 } } });
    await open([widget('topics', 'Topics')]);
    await loaded(1);
    expect(createBlockTopicsSelector(idOf(0))(state())).toMatchObject([{ id: 31 }, { id: 32 }]);
  });

  test('of one type in a group have lists of their own', async () => {
    // The differing `per_page` tells the lists apart: if both widgets shared one, the lengths
    // below couldn't be 1 and 3.
    await open([group([widget('topics', 'One', { per_page: 1 }), widget('topics', 'Three')])]);
    await loaded(2);
    const children = nestedBlocksOf(blocks()[0]!);
    expect(children[0]?.generatedId).toBe(`${idOf(0)}nestedBlockType=tqapp/topics, `);
    expect(children.map(({ generatedId }) => createBlockTopicsSelector(generatedId)(state())?.length)).toEqual([1, 3]);
  });

  test('come in spite of a short break of the network', async () => {
    app.site.fail(BATCH, 'dropped connection', 1);
    await open([widget('topics', 'Topics')]);
    await loaded(1);
    expect(state().blockLoadableDataError.size).toBe(0);
  });

  test('come over the next network if the last one has gone without a word', async () => {
    const held = app.site.hold(BATCH, 1);
    await open([widget('topics', 'Topics')]);
    await held.arrived;
    // The real timer is taken before the mock is set, or the mock would call itself without end.
    // It drops the delay of timers that start while the network changes, and is removed right
    // after so that later ones wait as usual.
    const { setTimeout: wait } = globalThis;
    const atOnce = jest.spyOn(globalThis, 'setTimeout').mockImplementation((run) => wait(run));
    playPhone.setOnline('cellular');
    atOnce.mockRestore();
    await loaded(1);
    expect(batchSizes()).toEqual([1, 1]);
  });

  test('fail one by one, and then no longer count as loading', async () => {
    const lost = { ...widget('forums', 'Lost'), data: { data_source: { route: '/nowhere/v1/at-all' } } };
    const unknown = { ...widget('forums', 'Unknown'), type: 'tqapp/weather' };
    await open([lost, unknown, widget('topics', 'None', { search: 'zzzz' })]);
    // Only the third widget reaches the cache, with an empty list, since finding nothing is no
    // error. The other two end among the errors.
    await loaded(1);
    expect(state().blockLoadableDataError.toObject()).toEqual({
      [idOf(0)]: { errorCode: 404 },
      [idOf(1)]: { errorCode: 'Server request failed' },
    });
    expect(createBlockDataLoadingSelector(idOf(0))(state())).toBe(false);
    expect(createBlockTopicsSelector(idOf(2))(state())).toEqual([]);
  });

  test('lose a discussion that is trashed', async () => {
    await open([widget('topics', 'Topics')]);
    await loaded(1);
    const select = createBlockTopicsSelector(idOf(0));
    const [topic, ...others] = select(state())!;
    app.store.dispatch(makeAction(ActionTypes.TOPIC_TRASH_SUCCESS, { topic }));
    expect(select(state())).toEqual(others);
  });

  test('keep nothing of a reply that comes after the logout, and ask for no more', async () => {
    const held = app.site.hold(BATCH, 1);
    await open(twelve());
    app.store.dispatch(blockContent.request(9, 1));
    await held.arrived;
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    // The reply arrives only now, with the member logged out, so neither the lists nor the topics
    // may take anything from it.
    await held.release();
    expect(state().blockLoadableDataCache.size).toBe(0);
    expect(state().topicCache.byId.size).toBe(0);

    await app.logIn();
    ask();
    await loaded(5);
    // The first five are the held batch and the second five come after the new login. The request
    // made in between has sent none.
    expect(batchSizes()).toEqual([5, 5]);
  });

  test('don’t wait for ever behind a batch that is never answered', async () => {
    const held = app.site.hold(BATCH, 1);
    await open([widget('topics', 'Topics')]);
    await held.arrived;
    // Puts the clock 20 seconds ahead without waiting, so that the held batch counts as overdue
    // when the page is asked for again. It stays ahead until the records have come.
    const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 20_000);
    ask();
    await loaded(1);
    later.mockRestore();
    expect(batchSizes()).toEqual([1, 1]);
  });
});

test.each([
  ['a lesson load their records, in groups too', false, 2],
  ['what a member wrote ask for nothing, and take no room', true, 0],
])('widgets in %s', async (_where, isByMember, lists) => {
  const widgets = [widget('topics', 'Talk'), group([widget('forums', 'Places'), paragraph('Below')])];
  await showBlocks(app.store, widgets, { isByMember });
  // This paragraph is drawn in both cases, so finding it shows that the blocks are there.
  // Otherwise a count of 0 could pass before anything was drawn.
  await screen.findByText('Below');
  await waitFor(() => expect(screen.queryAllByText('See all')).toHaveLength(lists));
  expect(screen.queryByTestId('widget-placeholder')).toBeNull();
  // Two lists make two batches here, so each widget sends its own, unlike on a page, where up to
  // five share one.
  expect(app.site.sent(BATCH)).toHaveLength(lists);
});
