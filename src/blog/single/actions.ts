/*
 * Creates the actions for loading a single post and its related posts, and adds their fields to
 * the shared action type. Both flows lead from a request to success or failure, and the post's own
 * flow has a loading step as well.
 */
import type { BlogPost } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { blogsSchema, normalize } from '@/store/records/schemas';

export const postActions = {
  fetchPost: (id: Id) => makeAction(ActionTypes.POST_FETCH_REQUEST, { id }),
  fetchPostLoading: (id: Id) => makeAction(ActionTypes.POST_FETCH_LOADING, { id }),
  fetchPostSuccess: (id: Id, post: BlogPost) => makeAction(ActionTypes.POST_FETCH_SUCCESS, { id, post }),
  fetchPostFailure: (id: Id, error: string) => makeAction(ActionTypes.POST_FETCH_FAILURE, { id, error }),

  relatedPostsRequested: (id: Id) => makeAction(ActionTypes.BLOG_SINGLE_RELATED_POSTS_REQUEST, { id }),
  // The posts are normalized here, so reducers receive normalized records and not the plain list.
  relatedPostsSuccess: (id: Id, posts: BlogPost[]) =>
    makeAction(ActionTypes.BLOG_SINGLE_RELATED_POSTS_SUCCESS, { id, response: normalize(posts, blogsSchema) }),
  relatedPostsFailure: (error: string) => makeAction(ActionTypes.BLOG_SINGLE_RELATED_POSTS_FAILURE, { error }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof postActions> {}
}
