/*
 * Keeps two maps keyed by a post's id: how its latest fetch stands, and the ids of its related
 * posts. Keys are made with String, because an immutable Map takes 12 and '12' for different keys.
 */
import { Map } from 'immutable';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';

/** How the last request for each post went, by the post's id. */
export const postFetches = slice(Map<string, 'loading' | 'loaded' | 'failed'>(), {
  [ActionTypes.POST_FETCH_LOADING]: (fetches, { id }) => fetches.set(String(id), 'loading'),
  [ActionTypes.POST_FETCH_SUCCESS]: (fetches, { id }) => fetches.set(String(id), 'loaded'),
  [ActionTypes.POST_FETCH_FAILURE]: (fetches, { id }) => fetches.set(String(id), 'failed'),
});

export const blogSingleRelatedPosts = slice(Map<string, Id[]>(), {
  [ActionTypes.BLOG_SINGLE_RELATED_POSTS_SUCCESS]: (related, { id, response }) =>
    related.set(String(id), response.result),
});
