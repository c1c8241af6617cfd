/*
 * Names the action creators made for 'COURSE' comments: loading, posting and removing each have a
 * request, a loading, a success and a failure creator.
 */
import { commentActionsOf } from '@/blog/comments/actions';

export const {
  requested: courseSingleCommentsRequested,
  loading: courseSingleCommentsLoading,
  loaded: courseSingleCommentsSuccess,
  loadFailed: courseSingleCommentsFailure,
  post: courseComment,
  posting: courseCommentLoading,
  posted: courseCommentSuccess,
  postFailed: courseCommentFailure,
  remove: deleteCourseComment,
  removing: deleteCourseCommentLoading,
  removed: deleteCourseCommentSuccess,
  removeFailed: deleteCourseCommentFailure,
} = commentActionsOf('COURSE');
