import { createByIdCache, createByIdTransform } from '@/store/persistence';
import type { BlogPost } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { ActionTypes } from '@/store/actionTypes';
import { BlockTypes } from '@/store/records/contentBlocks';
import { on, emptySlice, emptySlices, type StateOf } from '@/store/slice';
import { blog, persistorTransform as blogTransform } from './blog';
import { bookmarks, persistorTransform as bookmarksTransform } from './bookmarks';

export const blogReducers = sessionReducers({
  blog,
  blogCache: createByIdCache<BlogPost>(
    on(
      [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
      (posts, { block, response }) =>
        block.type === BlockTypes.PLEXARN_POSTS ? posts.merge(response.entities.post) : posts,
    ),
  ),
  bookmarks,
  blogSingleComments: emptySlice<{ errorMessage: string }>(),
  ...emptySlices('blogCategories', 'blogSingleCommentsCache', 'blogSingleRelatedPosts', 'profileBlog'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof blogReducers> {}
}

export const blogTransforms = { blog: blogTransform, blogCache: createByIdTransform(), bookmarks: bookmarksTransform };
