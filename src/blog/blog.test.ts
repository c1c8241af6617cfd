/*
 * Drives the store against a simulated site, without any screen, to check the lists of posts,
 * their comments and the saved posts. `run` dispatches an action or does some work and waits for
 * the action type that ends it; after that, selectors tell what the app holds and `app.site.db`
 * what the site has kept. The app is launched anew before each test. Posts have to be loaded
 * before they can be saved or removed, because those helpers take them from the blog cache.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { makeAction, type Action } from '@/store/action';
import { bookmarkActions, bookmarkedItemsList, bookmarkEvents } from './bookmarks/actions';
import { getSavedPosts, isPostSaved } from './bookmarks/selectors';
import { blogComment, blogSingleCommentsRequested, deleteBlogComment } from './comments/actions';
import { getBlogSingleComments } from './comments/selectors';
import { blogCategoriesList, blogDetailsActions, blogList, profileBlogList } from './posts/actions';
import { getBlogCache, getBlogPosts, getBlogSubFilters, getProfileBlogPosts } from './posts/selectors';

const app = setUpApp();
const state = () => app.store.getState();
/**
 * The cache is keyed by strings, so a number would find nothing. The post must have been loaded
 * before.
 */
const cached = (id: number) => getBlogCache(state()).get(String(id))!;
const idsOf = (posts: { id: number }[]) => posts.map(({ id }) => id);

/** Does something, and waits for the action that ends it. */
async function run(work: Action | (() => Promise<unknown>), end: string) {
  // Only types logged after this point count. Without it, the `BLOG_REQUEST_SUCCESS` of a first
  // load would end the wait for a second one at once.
  const before = app.types.length;
  if (typeof work === 'function') await work();
  else app.store.dispatch(work);
  await waitFor(() => expect(app.types.slice(before)).toContain(end));
}
const load = (subfilters = {}, refresh = true, searchTerm = '') =>
  run(blogList.requested('all', subfilters, refresh, searchTerm), 'BLOG_REQUEST_SUCCESS');
const loadSaved = () => run(bookmarkedItemsList.requested('post', {}, true), 'BOOKMARKED_ITEMS_SUCCESS');
const save = (id: number, end = 'SUCCESS') => run(bookmarkActions.newBookmark(cached(id)), `BOOKMARK_NEW_${end}`);
/**
 * The post is read from the cache at the moment of the call, so the mark's id that goes along is
 * the current one.
 */
const unsave = (id: number, end = 'SUCCESS') =>
  run(bookmarkActions.deleteBookmark(cached(id)), `BOOKMARK_DELETE_${end}`);

beforeEach(() => app.launch());

describe('the list', () => {
  test('ends with a last page that is full, and is there again after a restart', async () => {
    // The site has 14 posts, so pages of 7 make the second one both full and last. A page shorter
    // than `per_page` can't serve as the sign of the end here.
    getExternalCodeSetup().blogApi.setFetchParamsFilter((params) => ({ ...params, per_page: 7 }));
    await load();
    expect(state().blog.all.isLastPage).toBe(false);
    await load({}, false);
    expect(state().blog.all.isLastPage).toBe(true);
    // Nothing is loaded after this launch, so the posts must come from what was stored on the
    // phone.
    await app.launch();
    expect(idsOf(getBlogPosts(state()))).toEqual(idsOf(app.site.db.posts));
  });

  test('is narrowed by the categories and years that the site has, by a word or by an author', async () => {
    // These are the edges of a year: the last and the first second of 2019, then the first of 2020
    // and the last of 2018. Only the first two, posts 7001 and 7002, may pass the filter for 2019.
    const times = ['2019-12-31T23:59:59', '2019-01-01T00:00:00', '2020-01-01T00:00:00', '2018-12-31T23:59:59'];
    times.forEach((created, at) => Object.assign(app.site.db.posts[at]!, { created }));
    await run(blogCategoriesList.requested('all', {}, true), 'BLOG_CATEGORIES_REQUEST_SUCCESS');
    await run(blogDetailsActions.requested(), 'BLOG_DETAILS_REQUEST_SUCCESS');
    const { categories, year } = getBlogSubFilters(state());
    expect(year?.slice(-3).map(({ value }) => value)).toEqual(['2020', '2019', '2018']);

    await load({ year: '2019' });
    expect(idsOf(getBlogPosts(state()))).toEqual([7001, 7002]);
    await load({ categories: categories?.find(({ label }) => label === 'Kitchen')?.value });
    expect(idsOf(getBlogPosts(state()))).toEqual([7005, 7013]);
    await load({}, true, 'hedgehog');
    expect(idsOf(getBlogPosts(state()))).toEqual([7012]);
    await run(profileBlogList.requested('all', {}, true, '', 4), 'PROFILE_BLOG_REQUEST_SUCCESS');
    expect(idsOf(getProfileBlogPosts(state(), 'all', 4))).toEqual([7008, 7014]);
  });
});

test('the count of comments follows what is written and deleted, and a refusal is told', async () => {
  await app.logIn();
  await load();
  await run(blogSingleCommentsRequested(true, { post: 7001 }), 'BLOG_SINGLE_COMMENTS_SUCCESS');
  await run(blogComment({ post: 7001, content: 'Hello', parent: 0 }), 'BLOG_COMMENT_SUCCESS');
  const { id } = getBlogSingleComments(state()).at(-1)!;
  await run(blogComment({ post: 7001, content: 'Again', parent: id }), 'BLOG_COMMENT_SUCCESS');
  // The count is a string. Two comments have brought it to 7, so it was 5 before.
  expect(cached(7001).comments_count).toBe('7');
  // The deleted comment is the parent of "Again", which goes with it: the count falls by two, from
  // 7 to 5.
  await run(deleteBlogComment(id), 'BLOG_COMMENT_DELETE_SUCCESS');
  expect([cached(7001).comments_count, getBlogSingleComments(state()).length]).toEqual(['5', 4]);

  // A reply written in the activity feed carries the id of its post as `blogId`. It raises the
  // count to 6 but adds nothing to the list of comments, which still has 4.
  app.store.dispatch(makeAction('ACTIVITY_REPLY_SUCCESS', { id: 1, comments: [], activityMap: {}, blogId: 7001 }));
  expect(cached(7001).comments_count).toBe('6');
  // Some sites say no more than that it is done.
  app.site.fail('DELETE wp/v2/comments/:id', { body: [] }, 1);
  await run(deleteBlogComment(getBlogSingleComments(state()).at(-1)!.id), 'BLOG_COMMENT_DELETE_SUCCESS');
  expect([cached(7001).comments_count, getBlogSingleComments(state()).length]).toEqual(['5', 3]);

  // Post 7004 takes no comments, and the site's own words must end up in the state.
  await run(blogComment({ post: 7004, content: 'Hello', parent: 0 }), 'BLOG_COMMENT_FAILURE');
  expect(state().blogSingleComments.errorMessage).toBe('Sorry, comments are closed for this item.');
});

test('a comment that is written while the others load is there with them', async () => {
  await app.logIn();
  // The site has already made its answer when it is held, so the comment written meanwhile is not
  // in it. Waiting for `arrived` is what makes that order certain.
  const late = app.site.holdAnswer('GET wp/v2/comments', 1);
  const loaded = run(blogSingleCommentsRequested(true, { post: 7001 }), 'BLOG_SINGLE_COMMENTS_SUCCESS');
  await late.arrived;
  await run(blogComment({ post: 7001, content: 'Hello', parent: 0 }), 'BLOG_COMMENT_SUCCESS');
  // The list is still empty apart from the new comment, so the first entry is the one just
  // written.
  const [{ id }] = getBlogSingleComments(state()) as [{ id: number }];
  await late.release();
  await loaded;
  const shown = idsOf(getBlogSingleComments(state()));
  // The late answer must neither drop the new comment nor put the older ones after it.
  expect([shown.at(-1), shown.length > 1]).toEqual([id, true]);
});

test('no comment is left out of the next page after others were deleted', async () => {
  await app.logIn();
  const { comments } = app.site.db;
  const more = Array.from({ length: 25 }, (_, at) => ({
    ...comments[0]!,
    id: 500 + at,
    post: 7001,
    parent: 0,
    author: 1,
  }));
  // Post 7001 gets exactly these 25 comments, 500 to 524, so that the expected order is known.
  app.site.db.comments = [...comments.filter(({ post }) => post !== 7001), ...more];
  const loadPage = (refresh: boolean) =>
    run(blogSingleCommentsRequested(refresh, { post: 7001 }), 'BLOG_SINGLE_COMMENTS_SUCCESS');
  await loadPage(true);
  // Each deletion moves the later comments up by one place at the site. A next page counted from
  // the old places would skip two of them.
  for (const id of [500, 501]) await run(deleteBlogComment(id), 'BLOG_COMMENT_DELETE_SUCCESS');
  while (!state().blogSingleComments.thread.isLastPage) await loadPage(false);
  // What remains is 502 to 524, each once and in order.
  expect(idsOf(getBlogSingleComments(state()))).toEqual(more.slice(2).map(({ id }) => id));
});

describe('saved posts', () => {
  test('are all listed, searched without the site, and removed', async () => {
    await app.logIn();
    await load();
    // The second page is needed too, as `save` finds a post only in the cache.
    await load({}, false);
    for (const { id } of app.site.db.posts) await save(id);
    await unsave(7002);
    await loadSaved();
    expect(getSavedPosts(state())).toHaveLength(13);
    // The leading space and the capitals must not matter to the search.
    app.store.dispatch(bookmarkEvents.searched(' HEDGEHOG'));
    expect(idsOf(getSavedPosts(state()))).toEqual([7012]);
    await unsave(7012);
    // The search is still on and its only match is gone, so the list shows nothing while 12 marks
    // remain at the site.
    expect([getSavedPosts(state()).length, app.site.db.bookmarks.length]).toEqual([0, 12]);
  });

  test('are asked for by their ids where the site gives only these', async () => {
    await app.logIn();
    // These marks come without embedded posts, so the posts are fetched by id. No post has the id
    // 404, and its mark drops out while the others keep their own ids, 1 and 3.
    const bookmarks = [7012, 404, 7002].map((item_id, at) => ({ id: at + 1, item_id, type: 'post' }));
    app.site.fail('GET tessarine/v1/bookmarks/:which', { body: { type: 'post', bookmarks } }, 1);
    await loadSaved();
    expect(getSavedPosts(state()).map(({ id, tq_bookmark }) => [id, tq_bookmark])).toEqual([
      [7012, { is_bookmarked: true, bookmark_id: 1 }],
      [7002, { is_bookmarked: true, bookmark_id: 3 }],
    ]);

    app.site.fail('GET tessarine/v1/bookmarks/:which', { body: { type: 'post', bookmarks: null } });
    await loadSaved();
    expect(getSavedPosts(state())).toEqual([]);
  });

  test('stay as they were when the site refuses or answers nonsense', async () => {
    await app.logIn();
    await load();
    await save(7001);
    // An answer without an id counts as a refusal, because the mark could not be removed later.
    app.site.fail('POST tessarine/v1/bookmarks', { body: {} });
    app.site.fail('DELETE tessarine/v1/bookmarks/:id', { status: 500 });
    await save(7002, 'FAILURE');
    await unsave(7001, 'FAILURE');
    expect([7001, 7002].map((id) => isPostSaved(state(), cached(id)))).toEqual([true, false]);
    // A failure has to free the post again, or its button would stay blocked.
    expect(state().bookmarks.changing.size).toBe(0);
  });

  test('can be removed here after that was done on another phone, also if the post was saved there again', async () => {
    await app.logIn();
    await load();
    await save(7001);
    await save(7002);
    const { bookmarks } = app.site.db;
    // The other phone has removed both marks and saved 7002 again under the id 99. Here, the app
    // still knows the old ids, so both removals first meet a 404.
    app.site.db.bookmarks = [{ ...bookmarks[1]!, id: 99 }];
    await unsave(7001);
    await unsave(7002);
    expect([7001, 7002].map((id) => isPostSaved(state(), cached(id)))).toEqual([false, false]);
    expect(app.site.db.bookmarks).toEqual([]);
  });

  test('of a guest stay on the phone until a batch has reached the account', async () => {
    await load();
    app.store.dispatch(bookmarkActions.newBookmark(cached(7001)));
    // The second save follows without waiting for the first, so both write to the phone's storage
    // in quick succession and neither may get lost.
    app.store.dispatch(bookmarkActions.newBookmark(cached(7003)));
    await waitFor(() => expect(state().bookmarks.post.ids.size).toBe(2));
    // The site knows nothing of a guest's marks, and its fresh posts must not wipe them out.
    await load();
    await loadSaved();
    expect(idsOf(getSavedPosts(state()))).toEqual([7003, 7001]);
    expect(isPostSaved(state(), cached(7001))).toBe(true);

    const batch = 'POST tessarine/v1/bookmarks/batch';
    let isDown = true;
    app.site.fail(({ path }) => isDown && path.endsWith('/bookmarks/batch'), { status: 500 });
    // The login triggers the batch. As it fails, the guest's posts must stay on the phone for the
    // next start.
    await run(() => app.logIn(), 'BOOKMARKS_BATCH_UPDATE_FAILURE');
    isDown = false;
    await run(() => app.start(), 'BOOKMARKED_ITEMS_SUCCESS');
    // The site gets the oldest mark first, the reverse of the order in which the phone keeps them.
    expect(app.site.db.bookmarks.map(({ item }) => item)).toEqual([7001, 7003]);
    expect(isPostSaved(state(), cached(7001))).toBe(true);

    await unsave(7001);
    await run(() => app.logIn(), 'LOGIN_SUCCESS');
    await loadSaved();
    // Two batches were sent, the failed one and the one after the restart. A third would mean that
    // the guest's posts were not cleared, and would bring 7001 back.
    expect([app.site.sent(batch).length, idsOf(getSavedPosts(state()))]).toEqual([2, [7003]]);
  });
});
