/*
 * Reads the current thread: paging from one slice, comments by id from the cache slice.
 */
import { createThreadSelector } from '@/blog/comments/selectors';
import type { RootState } from '@/store/state';

export const getCourseThread = ({ courseSingleComments }: RootState) => courseSingleComments;

export const getCourseSingleComments = createThreadSelector(
  getCourseThread,
  ({ courseSingleCommentsCache }) => courseSingleCommentsCache.byId,
);
