/*
 * Carries out the requests about saved posts: at the site for a member, in the phone's storage for
 * a guest. Each request effect reports its start and outcome as events, from which the reducers
 * update the state. After a start or a login, `bookmarkUpdateSync` reads the guest's posts and,
 * for a member, starts a batch; only when that batch has succeeded does `clearBookmarks` empty the
 * storage and reload the list.
 */
import { from, of } from 'rxjs';
import { catchError, filter, map, mergeMap, switchMap } from 'rxjs/operators';
import { httpStatusOf, toCancelable, type CancelableRequest, type SiteApiClient } from '@/api';
import type { BlogPost, Bookmark } from '@/api/records';
import { ActionTypes as Types } from '@/store/actionTypes';
import { createRequestEpic, ofType, untilLogout, untilRepeated, type Epic } from '@/store/effects';
import { errorToAction, getErrorMessage } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { getBlogCache } from '../posts/selectors';
import { bookmarkedItemsList as list, bookmarkEvents as events } from './actions';
import { changeGuestPosts, readGuestPosts } from './guestStore';

const type = 'post';

/**
 * Gives a storage promise the shape of an API request, so that guests and members share the same
 * effects. Its cancel does nothing: a write that has begun is finished.
 */
const locally = <Result>(promise: Promise<Result>) => toCancelable(() => {}, promise);

const without = (id: number) => (posts: BlogPost[]) => posts.filter((post) => post.id !== id);

/** WordPress gives no more at once. */
const MOST_POSTS = 100;

/** Not every site embeds the posts in their marks. One that is gone, or may not be seen, is left out. */
async function postsOf(marks: Bookmark[], api: SiteApiClient): Promise<BlogPost[]> {
  // Only marks that have an `item_id` but no embedded post need a request of their own.
  const missing = marks.flatMap(({ _embedded, item_id }) => (!_embedded && item_id ? [item_id] : []));
  const asked = [];
  for (let at = 0; at < missing.length; at += MOST_POSTS) {
    // With 250 missing posts this asks for 100, 100 and 50.
    const include = missing.slice(at, at + MOST_POSTS);
    asked.push(api.getBlogsFull({ _embed: true, include, per_page: MOST_POSTS }));
  }
  // The chunks load side by side, and if one fails, the whole list fails rather than coming back
  // with gaps.
  const pages = await Promise.all(asked);
  const posts = new Map(pages.flatMap(({ data }) => data.map((post) => [post.id, post])));
  // Walking the marks, not the fetched pages, keeps the order of the marks. For marks of 7012, 404
  // and 7002, where 404 has no post, the result is 7012 and 7002, each with the id of its own
  // mark.
  return marks.flatMap(({ id, item_id, _embedded }) => {
    const post = _embedded?.post?.[0] ?? posts.get(item_id ?? 0);
    return post?.id ? [{ ...post, tq_bookmark: { is_bookmarked: true, bookmark_id: id } }] : [];
  });
}

function getSavedPosts(state: RootState, api: SiteApiClient): CancelableRequest<BlogPost[]> {
  if (state.auth.isLoggedIn) return api.getBookmarks({ type }).then(({ bookmarks = [] }) => postsOf(bookmarks, api));
  // The cache's copy is the newer one.
  const freshest = (post: BlogPost) => getBlogCache(state).get(String(post.id), post);
  // A guest's posts were stored as they were when saved. Those that the cache doesn't have are
  // shown in that stored form.
  return locally(readGuestPosts(state).then((posts) => posts.map(freshest)));
}

const loadBookmarkedItems = createRequestEpic({
  ofType: Types.BOOKMARKED_ITEMS_REQUESTED,
  loadingActionBuilder: () => list.loading(type, true),
  requestPromiseBuilder: (_, state, api) => getSavedPosts(state, api),
  successActionBuilder: (_, posts) => list.success(posts, type, 1, true, true, posts.length),
  errorActionBuilder: (error) => list.fail(getErrorMessage(error), type),
  afterModifications: (output$, action$) =>
    untilRepeated(output$, action$, Types.BOOKMARKED_ITEMS_REQUESTED, () => true),
});

/**
 * While a post is in `changing`, further requests for it are ignored, so a quick double press
 * can't save and remove it at once. Other posts are not held up.
 */
const isAtRest = ({ id }: { id: number }, { bookmarks }: RootState) => !bookmarks.changing.has(id);
/**
 * An empty message is replaced too, which `??` would let through.
 */
const reasonOf = (error: unknown) => getErrorMessage(error) || 'default';

const newBookmark = createRequestEpic({
  ofType: Types.BOOKMARK_NEW_REQUESTED,
  trigger: isAtRest,
  loadingActionBuilder: ({ id }) => events.saving(id),
  requestPromiseBuilder: ({ id }, state, api): CancelableRequest<Partial<Bookmark> | null | undefined> => {
    if (state.auth.isLoggedIn) return api.addNewBookmark({ item_id: id, type });
    // A post that is not in the cache is stored with its id alone, which is enough to send it to
    // an account later.
    const post = getBlogCache(state).get(String(id), { id });
    // Taking the post out first keeps it from being listed twice: saving 1 when 3 and 1 are stored
    // gives 1 and 3. The id 0 stands for a mark that no site knows, and passes the check below,
    // which refuses only `undefined`.
    return locally(changeGuestPosts(state, (posts) => [post, ...without(id)(posts)]).then(() => ({ id: 0 })));
  },
  // Without its id, a mark could never be removed.
  successActionBuilder: ({ id }, mark) =>
    mark?.id === undefined ? events.saveFailed(id, 'default') : events.saved(id, mark.id),
  errorActionBuilder: (error, _, { id }) => events.saveFailed(id, reasonOf(error)),
  afterModifications: untilLogout,
});

/** A mark that was removed on another phone is gone. The post may have a new one since. */
const removeMark = (api: SiteApiClient, item_id: number, bookmark_id: number) =>
  api.deleteBookmark({ bookmark_id }).catch(async (error) => {
    // Only a 404 means that the mark is gone already. Other errors go on and end in
    // `removeFailed`.
    if (httpStatusOf(error) !== 404) throw error;
    // If the lookup fails or finds nothing, the removal counts as done.
    const mark = await api.getBookmark({ item_id }).catch(() => undefined);
    // An error in this second removal is not caught, so the post then stays saved.
    if (mark?.id) await api.deleteBookmark({ bookmark_id: mark.id });
  });

const deleteBookmark = createRequestEpic({
  ofType: Types.BOOKMARK_DELETE_REQUESTED,
  trigger: isAtRest,
  loadingActionBuilder: ({ id }) => events.removing(id),
  requestPromiseBuilder: ({ id, bookmark_id }, state, api): CancelableRequest<unknown> =>
    state.auth.isLoggedIn ? removeMark(api, id, bookmark_id) : locally(changeGuestPosts(state, without(id))),
  successActionBuilder: ({ id }) => events.removed(id),
  errorActionBuilder: (error, _, { id }) => events.removeFailed(id, reasonOf(error)),
  afterModifications: untilLogout,
});

const reload = () => list.requested(type, {}, true);

/** What was saved as a guest shows again after a start, and goes to the account of a member who is logged in. */
const bookmarkUpdateSync: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.APP_INITIALISATION_FINISHED, Types.LOGIN_SUCCESS, Types.SOCIALLOGIN_SUCCESS),
    switchMap(() => from(readGuestPosts(getState()))),
    filter((posts) => posts.length > 0),
    map((posts) => (getState().auth.isLoggedIn ? events.batchUpdate(posts.map(({ id }) => id).reverse()) : reload())),
  );

/** A batch that fails is sent again at the next start. */
const batchUpdateBookmarks = createRequestEpic({
  ofType: 'BOOKMARKS_BATCH_UPDATE',
  // The ids arrive oldest first, since `bookmarkUpdateSync` reverses the stored order, and `map`
  // keeps them so.
  requestPromiseBuilder: ({ ids }, _state, api) =>
    api.batchUpdateBookmarks({ bookmarks: ids.map((item_id) => ({ item_id, type })) }),
  successActionBuilder: events.batchUpdated,
  // The guest's posts are left in storage here, which is what lets the next start or login find
  // and send them again.
  errorActionBuilder: (error) => errorToAction(error, events.batchUpdateFailed),
  afterModifications: untilLogout,
});

/**
 * The error is caught inside `mergeMap`, as one that reached the outer stream would end it and
 * later batches would clear nothing. The list is reloaded whether or not the storage could be
 * emptied.
 */
const clearBookmarks: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.BOOKMARKS_BATCH_UPDATE_SUCCESS),
    mergeMap(() =>
      from(changeGuestPosts(getState(), () => [])).pipe(
        // The site takes the same marks twice without harm.
        catchError(() => of(undefined)),
        map(reload),
      ),
    ),
  );

export const bookmarkEffects = {
  loadBookmarkedItems,
  newBookmark,
  deleteBookmark,
  bookmarkUpdateSync,
  batchUpdateBookmarks,
  clearBookmarks,
};
