/*
 * Loads the blog's posts, a member's posts, the categories and the months that have posts. The two
 * post lists share `postsQuery` for what they ask and `endedByTotal` for telling where they end,
 * and differ in their slice and in the author. Categories need no scrolling to load further, as
 * each full page asks for the next.
 */
import { EMPTY, of } from 'rxjs';
import type { BlogPost } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { ActionTypes } from '@/store/actionTypes';
import { createListEpic, createRequestEpic, untilLogout, type ListQuery } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { LoadedPage } from '@/store/lists';
import { blogCategoriesList, blogDetailsActions, blogList, profileBlogList } from './actions';

const PER_PAGE = 10;
const CATEGORIES_PER_PAGE = 100;

/** The site leaves out both limits themselves. */
const within = (year: number) => ({ after: `${year - 1}-12-31T23:59:59`, before: `${year + 1}-01-01T00:00:00` });

/**
 * `own` is spread last, so its `author` wins over a filter of the same name.
 */
function postsQuery(page: number, { subfilters, searchTerm }: { subfilters?: object; searchTerm?: string }, own = {}) {
  // The year becomes a pair of limits, while other filters go through under their own names.
  // `'2023'` gives the last second of 2022 and the first of 2024.
  const { year, ...chosen }: { year?: string } = subfilters ?? {};
  const params = {
    _embed: true,
    per_page: PER_PAGE,
    page,
    ...chosen,
    ...(year && within(Number(year))),
    ...(searchTerm && { search: searchTerm }),
    ...own,
  };
  // A custom filter may change the query or leave out `per_page`, which then falls back to 10.
  return { per_page: PER_PAGE, ...getExternalCodeSetup().blogApi.fetchParamsFilter(params) } satisfies ListQuery;
}

/** The site refuses a page past the end, so a last page that is full must be known as the last. */
const endedByTotal = (loaded: LoadedPage<BlogPost>) => {
  const { isLastPage, count, page, items } = loaded;
  // With 20 posts, a full page 2 gives 2 * 10 >= 20 and is the last. A count of 0 decides nothing,
  // and `isLastPage` stands as it came.
  return { ...loaded, isLastPage: isLastPage || (count > 0 && page * items.length >= count) };
};

const loadBlog = createListEpic({
  ...blogList.rules,
  slice: 'blog',
  params: (action, page) => postsQuery(page, action),
  send: (api, query) => api.getBlogsFull(query),
  success: (loaded, action) => blogList.rules.success(endedByTotal(loaded), action),
});

const loadProfileBlog = createListEpic({
  ...profileBlogList.rules,
  slice: 'profileBlog',
  params: (action, page) => postsQuery(page, action, { author: action.userId }),
  send: (api, query) => api.getBlogsFull(query),
  success: (loaded, action) => profileBlogList.rules.success(endedByTotal(loaded), action),
});

const loadBlogCategories = createListEpic({
  ...blogCategoriesList.rules,
  slice: 'blogCategories',
  params: (_, page) => ({ page, per_page: CATEGORIES_PER_PAGE, hide_empty: true }),
  send: (api, query) => api.getBlogCategories(query),
  // A page of 100 asks for the next one without the refresh flag, so the reducer appends what
  // comes. With exactly 100 categories, one more request is made.
  andThen: ({ length }) => (length < CATEGORIES_PER_PAGE ? EMPTY : of(blogCategoriesList.requested('all'))),
});

const blogDetails = createRequestEpic({
  ofType: ActionTypes.BLOG_DETAILS_REQUEST,
  requestPromiseBuilder: (_action, _state, api) => api.getBlogCreationTimeData(),
  successActionBuilder: (_, { data }) => blogDetailsActions.loaded(data),
  errorActionBuilder: (error) => errorToAction(error, blogDetailsActions.failed),
  afterModifications: untilLogout,
});

export const postsEffects = { loadBlog, loadProfileBlog, loadBlogCategories, blogDetails };
