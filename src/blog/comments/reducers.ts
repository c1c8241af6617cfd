/*
 * Builds the state behind comments on blog posts, where the open thread keeps a list of ids and
 * the cache keeps the comments themselves, so whoever shows a thread has to read both.
 */
import { ActionTypes as Types } from '@/store/actionTypes';
import { combine, on, slice } from '@/store/slice';
import { commentRequestsOf, commentsCacheOf, threadPagingOf } from './threadSlices';

export const blogSingleComments = combine({
  thread: threadPagingOf('BLOG'),
  requests: commentRequestsOf('BLOG'),
  /** Of whatever failed last; a toast tells it. */
  errorMessage: slice<string | null>(null, {
    ...on(
      [Types.BLOG_SINGLE_COMMENTS_LOADING, Types.BLOG_COMMENT_LOADING, Types.BLOG_COMMENT_DELETE_LOADING],
      () => null,
    ),
    ...on(
      [Types.BLOG_SINGLE_COMMENTS_FAILURE, Types.BLOG_COMMENT_FAILURE, Types.BLOG_COMMENT_DELETE_FAILURE],
      (_: string | null, { error }): string | null => error,
    ),
  }),
});

export const blogSingleCommentsCache = commentsCacheOf('BLOG');
