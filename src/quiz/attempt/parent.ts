/** The course, lesson or topic that holds a quiz. */
import { useState } from 'react';
import { useDispatch } from 'react-redux';
import type { Course, LearnTopic, Lesson } from '@/api/records';
import { courseActions } from '@/learn/course/actions';
import { getCourseById } from '@/learn/course/selectors';
import { requestSingleLesson, requestSingleTopic } from '@/learn/step/actions';
import { useCourseTree } from '@/learn/step/lifecycle';
import { getLesson } from '@/learn/step/selectors';
import type { QuizParent } from '@/learn/tree/studyOrder';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import type { QuizAssociatedIds } from '../actions';

export interface QuizRoute {
  quizId: number;
  courseId: Id;
  parent?: QuizParent;
  /** Null for a quiz that is opened on its own. */
  parentId: number | null;
}

/** At most one of the three is there. */
export interface ParentRecords {
  course?: Course;
  lesson?: Lesson;
  topic?: LearnTopic;
}

const slices = { course: 'singleCourse', lesson: 'singleLesson', topic: 'singleLearnTopic' } as const;

/** The store may drop the parent during the attempt: it holds one topic only, and new settings reset it. */
function useKept<Parent>(select: (state: RootState) => Parent | undefined) {
  const stored = useAppSelector(select);
  const [kept, keep] = useState(stored);
  if (stored && stored !== kept) keep(stored);
  return stored ?? kept;
}

export function useParent({ parent, parentId, courseId }: QuizRoute) {
  const dispatch = useDispatch();
  const id = parentId ?? 0;
  const slice = parent && slices[parent];
  const records: ParentRecords = {
    course: useKept((state) => (parent === 'course' ? getCourseById(state)(id) : undefined)),
    lesson: useKept((state) => (parent === 'lesson' ? getLesson(state, id) : undefined)),
    topic: useKept(({ singleLearnTopic: { topic } }) => (parent === 'topic' && topic?.id === id ? topic : undefined)),
  };
  const isLoading = useAppSelector((state) => Boolean(slice && state[slice].loading.has(id)));
  const errorCode = useAppSelector((state) => slice && state[slice].errorCode);
  const { courseTree, load: loadTree } = useCourseTree(courseId);
  const lessonOfTopic = courseTree?.prenext?.find((step) => step.id === id)?.parent;
  const parentObject = records.course ?? records.lesson ?? records.topic;
  const isLoaded = !slice || parentId === null || parentObject !== undefined;

  const load = () => {
    // A link leads past the course's screen. Without the tree, the quiz has no number and no neighbours.
    const comesWithParent = parent === 'course' && !isLoaded;
    if (slice && !courseTree && !comesWithParent) loadTree();
    if (isLoaded || isLoading) return;
    if (parent === 'course') dispatch(courseActions.requestSingleCourse({ id }));
    if (parent === 'lesson') dispatch(requestSingleLesson({ id }, courseId));
    if (parent === 'topic') dispatch(requestSingleTopic({ id, lesson: lessonOfTopic }, courseId));
  };
  return { records, parentObject, isLoaded, isLoading, errorCode, load };
}

export function associatedIdsOf({ course, lesson, topic }: ParentRecords, courseId: Id): QuizAssociatedIds {
  if (topic) return { course_id: topic.course ?? courseId, lesson_id: topic.lesson, topic_id: topic.id };
  if (lesson) return { course_id: lesson.course ?? courseId, lesson_id: lesson.id };
  return { course_id: course?.id ?? courseId };
}

/** Tells the site that the parent's video was watched, which may be what opens the quiz. */
export const useAssociatedCookie = ({ lesson, topic }: ParentRecords) =>
  useAppSelector(({ singleLesson, singleLearnTopic }) => {
    const step = lesson ?? topic;
    const key = step?.settings?.video?.cookie_key;
    const isWatched = step && (lesson ? singleLesson : singleLearnTopic).videoWatched.has(step.id);
    return key && isWatched ? `${key}=${JSON.stringify({ video_state: 'complete' })}` : undefined;
  });
