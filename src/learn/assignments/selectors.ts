import { isSameId, type Id } from '@/lib/id';
import type { RootState } from '@/store/state';

export const getAssignmentsListState = ({ assignments }: RootState) => assignments.assignmentsList;

export const assignmentUploadState = ({ assignments }: RootState) => assignments.uploadState;

/** Null while the list is not there, or is that of another step. */
export function getAssignments(state: RootState, lessonOrTopicId: Id) {
  const { data, lesson_topic_id } = getAssignmentsListState(state);
  return isSameId(lessonOrTopicId, lesson_topic_id) ? data : null;
}
