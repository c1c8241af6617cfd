import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadBlog fetchPost blogDetails loadBlogCategories loadBlogSingleComments loadBlogRelatedPosts blogComment
    deleteBlogComment loadProfileBlog loadBookmarkedItems newBookmark deleteBookmark bookmarkUpdateSync
    batchUpdateBookmarks clearBookmarks
  `),
};
