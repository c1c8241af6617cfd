/*
 * Joins the shared comments sheet to the store for a lesson, a topic or an assignment. The record
 * is reduced to a post id and a permission, and the place of the thread is added to the load, post
 * and delete actions alike. The selectors bring back paging and comments, which are shown only if
 * the paging belongs to this post.
 */
import { useCallback, useMemo } from 'react';
import { useDispatch } from 'react-redux';
import type { AssignmentRecord, LearnTopic, Lesson } from '@/api/records';
import { CommentsSheet } from '@/blog/comments/components/CommentsSheet';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import type { ModalBgState } from '@/ui/modals';
import { courseComment, courseSingleCommentsRequested, deleteCourseComment } from './actions';
import { getCourseSingleComments, getCourseThread } from './selectors';

/** The kinds of thread, each as the namespace of its texts. */
export const CommentsComponent = { lesson: 'lesson', topic: 'lessonTopic', assignment: 'assignment' } as const;

/**
 * Titles come as plain text or as an object with rendered text; both end as a string, and a
 * missing one as ''. A missing count ends as 0.
 */
interface Commented {
  id?: string | number;
  title?: string | { rendered?: string };
  comments_count?: string | number;
}

/** A record that has comments, as their sheet sees it. */
const commentsToViewModel = <Post extends Commented>(post: Post) => ({
  ...post,
  id: String(post.id ?? ''),
  title: (typeof post.title === 'string' ? post.title : post.title?.rendered) ?? '',
  commentsCount: post.comments_count ?? 0,
});

interface Props {
  component: (typeof CommentsComponent)[keyof typeof CommentsComponent];
  /** The record of the lesson, topic or assignment. */
  object: Lesson | LearnTopic | AssignmentRecord;
  lesson_topic_id: Id;
  modalBgState: ModalBgState;
  closeCommentsModal: () => void;
}

/**
 * Defined outside the component, so the sheet gets the same function at each render.
 */
const getRequests = ({ courseComments }: RootState) => courseComments;

export function CourseCommentsModal({ object, lesson_topic_id, ...sheet }: Props) {
  // The id as the record has it, for assignment_id. The one below is made a string, 4001 becoming
  // '4001', and is compared strictly with paging.post.
  const { id } = object;
  const { id: post, can_comment } = commentsToViewModel(object);
  const dispatch = useDispatch();
  const paging = useAppSelector(getCourseThread);
  const comments = useAppSelector(getCourseSingleComments);

  const isAssignmentComments = sheet.component === CommentsComponent.assignment;
  // Only an assignment adds assignment_id, since spreading false adds no key. The memo keeps one
  // object until an input changes, and with it a stable onDelete.
  const place = useMemo(
    () => ({ lesson_topic_id, isAssignmentComments, ...(isAssignmentComments && { assignment_id: id }) }),
    [lesson_topic_id, isAssignmentComments, id],
  );
  const onDelete = useCallback(
    (comment_id: number) => dispatch(deleteCourseComment({ comment_id, ...place })),
    [dispatch, place],
  );
  return (
    <CommentsSheet
      {...sheet}
      {...{ post, paging, getRequests, onDelete }}
      // The store holds the last thread until this one is asked for.
      comments={paging.post === post ? comments : []}
      allowComments={can_comment}
      onLoad={(refresh) => dispatch(courseSingleCommentsRequested(refresh, { post, ...place }))}
      onPost={(content, parent) => dispatch(courseComment({ content, parent, post, ...place }))}
    />
  );
}
