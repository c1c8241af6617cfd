/*
 * Tells from the store alone whether a post is bookmarked and which bookmarked posts fit the
 * current search.
 */
import { createSelector } from 'reselect';
import type { BlogPost } from '@/api/records';
import { holdsText } from '@/lib/search';
import { shortContent } from '@/lib/text';
import { entitiesFromCache } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getBlogCache } from '../posts/selectors';

/** The site knows nothing of a guest's marks. */
export const isPostSaved = ({ auth, bookmarks }: RootState, { id, tq_bookmark }: BlogPost) =>
  auth.isLoggedIn ? Boolean(tq_bookmark?.is_bookmarked) : bookmarks.post.ids.includes(id);

const holds = ({ title, excerpt }: BlogPost, term: string) =>
  [title, excerpt].some((text) => holdsText(shortContent(text?.rendered ?? ''), term));

/**
 * The term is trimmed in an input selector, so "tea" and "tea " count as the same input and the
 * former array is returned. A term of blanks becomes '' and keeps every post.
 */
export const getSavedPosts = createSelector(
  [
    ({ bookmarks }: RootState) => bookmarks.post.ids,
    getBlogCache,
    ({ bookmarks }: RootState) => bookmarks.searchTerm.trim(),
  ],
  (ids, cache, term) => entitiesFromCache(ids, cache).filter((post) => !term || holds(post, term)),
);
