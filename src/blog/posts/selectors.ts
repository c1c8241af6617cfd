import { List } from 'immutable';
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { entitiesFromCache, idsUnder, subFiltersFromDetailSubFilters, type SubFilters } from '@/store/lists';
import type { RootState } from '@/store/state';

/** The stored ids are keyed by the post that they are related to. The blog's own list is related to none. */
export const WHOLE_BLOG = '0';

const noIds = List<Id>();

export const getBlogCache = ({ blogCache }: RootState) => blogCache.byId;

export const getBlogPosts = createSelector(
  [({ blog }: RootState) => blog.all.ids.get(WHOLE_BLOG, noIds), getBlogCache],
  // A post that is published between two pages pushes one of the first page into the second.
  (ids, cache) => entitiesFromCache(new Set(ids), cache),
);

export const getProfileBlogPosts = createSelector([idsUnder('profileBlog'), getBlogCache], entitiesFromCache);

export const unfiltered = {
  categories: { value: '', translatedLabel: 'subFilter:all_blog_categories' },
  year: { value: '', translatedLabel: 'subFilter:all_years' },
};

export const getBlogSubFilters = createSelector(
  [({ blogCategories }: RootState) => blogCategories.all.items, ({ blog }: RootState) => blog.details],
  (categories, details): SubFilters =>
    getExternalCodeSetup().blogApi.subFilterProps({
      categories: [
        unfiltered.categories,
        ...categories.map(({ id, name }) => ({ value: String(id), label: titleTrim(name) })),
      ],
      year: [
        unfiltered.year,
        ...subFiltersFromDetailSubFilters(details).sort((a, b) => Number(b.value) - Number(a.value)),
      ],
    }),
);
