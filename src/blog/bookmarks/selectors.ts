import { createSelector } from 'reselect';
import type { BlogPost } from '@/api/records';
import { shortContent } from '@/lib/text';
import { entitiesFromCache } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getBlogCache } from '../posts/selectors';

/** The site knows nothing of a guest's marks. */
export const isPostSaved = ({ auth, bookmarks }: RootState, { id, tq_bookmark }: BlogPost) =>
  auth.isLoggedIn ? Boolean(tq_bookmark?.is_bookmarked) : bookmarks.post.ids.includes(id);

const holds = ({ title, excerpt }: BlogPost, term: string) =>
  [title, excerpt].some((text) =>
    shortContent(text?.rendered ?? '')
      .toLowerCase()
      .includes(term),
  );

export const getSavedPosts = createSelector(
  [
    ({ bookmarks }: RootState) => bookmarks.post.ids,
    getBlogCache,
    ({ bookmarks }: RootState) => bookmarks.searchTerm.trim().toLowerCase(),
  ],
  (ids, cache, term) => entitiesFromCache(ids, cache).filter((post) => !term || holds(post, term)),
);
