import type { Id } from '@/lib/id';
import { del, get, post } from '../call';
import { done, listResponse, object, objects, objectsResponse, record, recordResponse, unchecked } from '../replies';
import type { Fields, Query } from '../types';

const posts = 'wp-json/wp/v2/posts';
const comments = 'wp-json/wp/v2/comments';
const bookmarks = 'wp-json/tessarine/v1/bookmarks';
const bookmarkTypes = 'wp-json/tessarine/v1/bookmark-types';

export const blogEndpoints = {
  getBlogsFull: (params?: Query) => get(posts, params, listResponse('BlogPost')),
  getPostFull: (postId: Id, params?: Query) => get(`${posts}/${postId}`, params, recordResponse('BlogPost')),
  getSingleBlogRelatedPosts: (postId: Id, params?: Query) =>
    get(`${posts}/${postId}/related-posts`, params, listResponse('BlogPost')),
  getBlogCategories: (params?: Query) => get('wp-json/wp/v2/categories', params, listResponse('BlogCategory')),
  /** The months that have posts. */
  getBlogCreationTimeData: () => get(`${posts}/archive`, {}, objectsResponse('BlogArchiveMonth')),
  getSingleComments: (params?: Query) => get(comments, params, listResponse('BlogComment')),
  createComment: (body: Fields) => post(`${comments}?_embed=1`, body, record('BlogComment')),
  deleteComment: (commentId: Id) => del(`${comments}/${commentId}`, {}, done('BlogComment')),

  getAppPageData: (pageId: Id) => get(`wp-json/wp/v2/app_pages/${pageId}`, {}, object('AppPage')),
  /** Takes a ready-made query text. */
  getPageData: (query: string) => get(`wp-json/wp/v2/pages?${query}`, {}, objects('Page')),
};

export const bookmarkEndpoints = {
  getBookmarkTypes: () => get(bookmarkTypes, {}, object()),
  getBookmarkType: ({ type }: { type: string }) => get(`${bookmarkTypes}/${type}`, {}, object()),
  getBookmarks: ({ type }: { type: string }) => get(`${bookmarks}/${type}`, {}, object('BookmarkList')),
  getBookmark: ({ item_id }: { item_id: Id }) => get(`${bookmarks}/${item_id}`, {}, object('Bookmark')),
  addNewBookmark: (body: Fields) => post(bookmarks, body, unchecked('Bookmark')),
  batchUpdateBookmarks: (body: Fields) => post(`${bookmarks}/batch`, body),
  deleteBookmark: ({ bookmark_id }: { bookmark_id: Id }) => del(`${bookmarks}/${bookmark_id}`, {}, object()),
  deleteBookmarks: (body: Fields) => del(bookmarks, body, objects()),
};
