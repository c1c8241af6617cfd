/*
 * Builds the three comment slices from the same 'COURSE' key as the actions.
 */
import { commentRequestsOf, commentsCacheOf, threadPagingOf } from '@/blog/comments/threadSlices';

export const commentReducers = {
  courseSingleComments: threadPagingOf('COURSE'),
  courseSingleCommentsCache: commentsCacheOf('COURSE'),
  courseComments: commentRequestsOf('COURSE'),
};
