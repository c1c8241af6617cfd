import { commentActionsOf } from '@/blog/comments/actions';

export const {
  requested: courseSingleCommentsRequested,
  post: courseComment,
  remove: deleteCourseComment,
} = commentActionsOf('COURSE');
