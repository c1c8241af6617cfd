/*
 * Gathers the reducers of posts, comments, related posts and bookmarks into one map, adds their
 * state to RootState, and collects the transforms used for persistence.
 */
import { createByIdTransform } from '@/store/persistence';
import type { StateOf } from '@/store/slice';
import { sessionReducers } from '@/store/slices/reset';
import { bookmarks, persistorTransform as bookmarksTransform } from './bookmarks/reducers';
import { blogCache } from './cache';
import { blogSingleComments, blogSingleCommentsCache } from './comments/reducers';
import { blog, blogCategories, persistorTransform as blogTransform, profileBlog } from './posts/reducers';
import { blogSingleRelatedPosts } from './single/reducers';

export const blogReducers = sessionReducers({
  blog,
  blogCache,
  blogCategories,
  blogSingleComments,
  blogSingleCommentsCache,
  blogSingleRelatedPosts,
  profileBlog,
  bookmarks,
});

/**
 * The type follows from the map above, so a reducer added there appears in RootState without a
 * second edit.
 */
declare module '@/store/state' {
  interface RootState extends StateOf<typeof blogReducers> {}
}

export const blogTransforms = { blog: blogTransform, blogCache: createByIdTransform(), bookmarks: bookmarksTransform };
