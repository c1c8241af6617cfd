import type { Id } from '@/lib/id';
import { del, get, list, listResponse, post, record, recordResponse } from '../call';
import type { Fields, Query } from '../types';

const posts = 'wp-json/wp/v2/posts';
const comments = 'wp-json/wp/v2/comments';
const bookmarks = 'wp-json/tessarine/v1/bookmarks';
const bookmarkTypes = 'wp-json/tessarine/v1/bookmark-types';

export const blogEndpoints = {
  getBlogsFull: (params?: Query) => get(posts, params, listResponse),
  getPostFull: (postId: Id, params?: Query) => get(`${posts}/${postId}`, params, recordResponse),
  getSingleBlogRelatedPosts: (postId: Id, params?: Query) =>
    get(`${posts}/${postId}/related-posts`, params, listResponse),
  getBlogCategories: (params?: Query) => get('wp-json/wp/v2/categories', params, listResponse),
  /** The months that have posts. */
  getBlogCreationTimeData: () => get(`${posts}/archive`, {}, listResponse),
  getSingleComments: (params?: Query) => get(comments, params, listResponse),
  createComment: (body: Fields) => post(`${comments}?_embed=1`, body, record),
  deleteComment: (commentId: Id) => del(`${comments}/${commentId}`),

  getAppPageData: (pageId: Id) => get(`wp-json/wp/v2/app_pages/${pageId}`, {}, record),
  /** Takes a ready-made query text. */
  getPageData: (query: string) => get(`wp-json/wp/v2/pages?${query}`, {}, list),
};

export const bookmarkEndpoints = {
  getBookmarkTypes: () => get(bookmarkTypes, {}, record),
  getBookmarkType: ({ type }: { type: string }) => get(`${bookmarkTypes}/${type}`, {}, record),
  getBookmarks: ({ type }: { type: string }) => get(`${bookmarks}/${type}`, {}, record),
  getBookmark: ({ item_id }: { item_id: Id }) => get(`${bookmarks}/${item_id}`, {}, record),
  addNewBookmark: (body: Fields) => post(bookmarks, body),
  batchUpdateBookmarks: (body: Fields) => post(`${bookmarks}/batch`, body),
  deleteBookmark: ({ bookmark_id }: { bookmark_id: Id }) => del(`${bookmarks}/${bookmark_id}`, {}, record),
  deleteBookmarks: (body: Fields) => del(bookmarks, body, list),
};
