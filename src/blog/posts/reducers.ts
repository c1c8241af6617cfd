/*
 * Holds the blog's post list, its categories and the posts in members' profiles. Post lists keep
 * ids, while the categories are kept whole. Beside its list, `blog` also keeps the query last
 * asked for and the years to filter by.
 */
import type { BlogCategory } from '@/api/records';
import { ActionTypes, familyOf } from '@/store/actionTypes';
import { createListReducers, createListTransform, createNestedIdsReducer, nestedListsOf } from '@/store/lists';
import { combine, slice } from '@/store/slice';
import { postFetches } from '../single/reducers';
import { WHOLE_BLOG } from './selectors';

function pagingOf(family: 'BLOG' | 'BLOG_CATEGORIES') {
  const { request, loading, success, failure } = familyOf(family);
  return createListReducers('all', [request], [loading], [success], [failure], []);
}

export const blog = combine({
  all: combine({
    ids: createNestedIdsReducer('all', () => WHOLE_BLOG, [ActionTypes.BLOG_REQUEST_SUCCESS]),
    ...pagingOf('BLOG'),
  }),
  /** What the list was last asked for, as a text to compare. */
  query: slice('', {
    // As text, equal filters compare as equal, which two separate objects wouldn't. `BlogScreen`
    // uses it to notice that another screen has changed the shared list.
    [ActionTypes.BLOG_REQUEST]: (_, { subfilters, searchTerm }) => JSON.stringify([subfilters, searchTerm]),
  }),
  /** `subfilters` holds the years that have posts. */
  details: slice<{ subfilters?: Record<string, string> }>(
    {},
    {
      // Several months of 2023 collapse into one entry, `'2023': '2023'`, and a year that is zero
      // or not a number is left out.
      [ActionTypes.BLOG_DETAILS_REQUEST_SUCCESS]: (_, { months }) => ({
        subfilters: Object.fromEntries(months.flatMap(({ year }) => (Number(year) ? [[year, String(year)]] : []))),
      }),
    },
  ),
  fetches: postFetches,
});

export const persistorTransform = createListTransform(['all'], true, true);

export const blogCategories = combine({
  all: combine({
    items: slice<BlogCategory[]>([], {
      // A refresh replaces the list with its first page, and the pages that follow are appended in
      // the order they come.
      [ActionTypes.BLOG_CATEGORIES_REQUEST_SUCCESS]: (known, { categories, refresh }) =>
        refresh ? categories : [...known, ...categories],
    }),
    ...pagingOf('BLOG_CATEGORIES'),
  }),
});

export const profileBlog = combine(nestedListsOf(['all'], 'PROFILE_BLOG', 'userId'));
