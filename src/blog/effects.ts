/*
 * Gathers the blog's effects into one object, with the comment effects made for the `BLOG` owner;
 * a key that appears twice would replace the earlier effect without an error.
 */
import { bookmarkEffects } from './bookmarks/effects';
import { getBlogSingleComments, getBlogThread } from './comments/selectors';
import { threadEffectsOf } from './comments/threadEffects';
import { postsEffects } from './posts/effects';
import { singleEffects } from './single/effects';

const { load, post, remove } = threadEffectsOf('BLOG', getBlogThread, getBlogSingleComments);

export const effects = {
  ...postsEffects,
  ...singleEffects,
  ...bookmarkEffects,
  loadBlogSingleComments: load,
  blogComment: post,
  deleteBlogComment: remove,
};
