import type { BlogComment } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { blogCommentsSchema, normalize } from '@/store/records/schemas';

/** Posts and courses keep a thread each, in the same way. This is how their action types begin. */
export type ThreadOwner = 'BLOG' | 'COURSE';

/** An assignment's comments are reached through its lesson or topic. */
export interface CoursePlace {
  lesson_topic_id?: Id;
  assignment_id?: Id;
  isAssignmentComments?: boolean;
}

export interface Thread extends CoursePlace {
  /** What the comments are about: a post, a lesson, a topic or an assignment. */
  post: Id;
}

/** Custom code names a lesson, a topic or an assignment by its place alone. */
export const subjectOf = ({ post, isAssignmentComments, assignment_id, lesson_topic_id }: Partial<Thread>) =>
  post ?? (isAssignmentComments ? assignment_id : lesson_topic_id);

export interface NewComment extends Thread {
  content: string;
  /** The comment that it answers, or 0. */
  parent: number;
}

export interface CommentDeletion extends CoursePlace {
  comment_id: number;
}

export const commentActionsOf = (owner: ThreadOwner) => ({
  requested: (refresh: boolean, thread: Thread) =>
    makeAction(`${owner}_SINGLE_COMMENTS_REQUEST`, { refresh, ...thread }),
  loading: (refresh: boolean) => makeAction(`${owner}_SINGLE_COMMENTS_LOADING`, { refresh }),
  loaded: (comments: BlogComment[], lastLoadedPage: number, isLastPage: boolean, refresh: boolean) =>
    makeAction(`${owner}_SINGLE_COMMENTS_SUCCESS`, {
      response: normalize(comments, blogCommentsSchema),
      lastLoadedPage,
      isLastPage,
      refresh,
    }),
  loadFailed: (error: string) => makeAction(`${owner}_SINGLE_COMMENTS_FAILURE`, { error }),

  post: (params: NewComment) => makeAction(`${owner}_COMMENT`, { params }),
  posting: (params: NewComment) => makeAction(`${owner}_COMMENT_LOADING`, { params }),
  posted: (comment: BlogComment, isAssignmentComments?: boolean) =>
    makeAction(`${owner}_COMMENT_SUCCESS`, { comment, isAssignmentComments }),
  postFailed: (error: string) => makeAction(`${owner}_COMMENT_FAILURE`, { error }),

  remove: (params: CommentDeletion) => makeAction(`${owner}_COMMENT_DELETE`, { id: params.comment_id, params }),
  removing: (id: number) => makeAction(`${owner}_COMMENT_DELETE_LOADING`, { id }),
  removed: (comment: BlogComment, isAssignmentComments?: boolean) =>
    makeAction(`${owner}_COMMENT_DELETE_SUCCESS`, { comment, isAssignmentComments }),
  removeFailed: (error: string) => makeAction(`${owner}_COMMENT_DELETE_FAILURE`, { error }),
});

/** What reports that the site has a comment. */
export const commentPosted = ['BLOG_COMMENT_SUCCESS', 'COURSE_COMMENT_SUCCESS'] as const;

const blogThread = commentActionsOf('BLOG');

export const { requested: blogSingleCommentsRequested, post: blogComment } = blogThread;
export const deleteBlogComment = (id: number) => blogThread.remove({ comment_id: id });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<ReturnType<typeof commentActionsOf>> {}
}
