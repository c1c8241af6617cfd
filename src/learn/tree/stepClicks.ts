/** What a press on a lesson, a topic or a quiz does: it opens the step, or says why that is locked. */
import { useMemo } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { Id } from '@/lib/id';
import { openScreen, type Target } from '@/navigation';
import { alert } from '@/platform/alert';
import { requestSingleQuiz, type QuizPlace } from '@/quiz/actions';
import type { RootState } from '@/store/state';
import { getNextLockedReason, type StepInCourse } from '../course/selectors';
import { requestSingleTopic } from '../step/actions';
import { opensQuiz, opensStep, whyLocked, type Access } from './access';
import type { QuizParent, StepTarget } from './studyOrder';

/** A node of the tree, or the step's own record. */
export type Pressed = Access & { id: number };

export interface StepClicks {
  onLessonClick: (lesson: Pressed) => void;
  onTopicClick: (topic: Pressed, lessonId: number) => void;
  onQuizClick: (parent: QuizParent, parentId: Id) => (quiz: Pressed) => void;
}

const tellLocked = (step: Pressed) => alert(whyLocked(step) ?? '');

/** The lesson screen loads its lesson itself, so the second argument is never called. */
export const onLessonClick =
  (
    navigation: Target,
    _loadFullLesson: unknown,
    courseId: Id,
    isShowingOpenCourseForGuestUser: boolean,
    courseRouteName = 'CoursesSingleScreen',
  ): StepClicks['onLessonClick'] =>
  (lesson) => {
    if (!opensStep(lesson, isShowingOpenCourseForGuestUser)) return tellLocked(lesson);
    const params = { courseId, lesson, lessonId: lesson.id, courseRouteName };
    requestAnimationFrame(() => openScreen(navigation, 'LessonSingleScreen', params, String(lesson.id)));
  };

export const onTopicClick =
  (
    navigation: Target,
    loadFullTopic: (topic: Pressed & { lesson: number }) => unknown,
    courseId: Id,
    isShowingOpenCourseForGuestUser: boolean,
  ): StepClicks['onTopicClick'] =>
  (topic, lessonId) => {
    if (!opensStep(topic, isShowingOpenCourseForGuestUser)) return tellLocked(topic);
    loadFullTopic({ ...topic, lesson: lessonId });
    setTimeout(
      () => openScreen(navigation, 'LearnTopicSingleScreen', { id: topic.id, courseId, lessonId }, String(topic.id)),
      1,
    );
  };

export const onQuizClick =
  (
    navigation: Target,
    loadFullQuiz: (quiz: Pressed) => unknown,
    courseId: Id,
    isShowingOpenCourseForGuestUser: boolean,
  ): StepClicks['onQuizClick'] =>
  (parent, parentId) =>
  (quiz) => {
    if (!opensQuiz(quiz, isShowingOpenCourseForGuestUser)) return tellLocked(quiz);
    loadFullQuiz(quiz);
    setTimeout(
      () =>
        openScreen(navigation, 'QuizSingleScreen', { courseId, parentId, quizId: quiz.id, parent }, String(quiz.id)),
      1,
    );
  };

/** The three handlers for the steps of one course. */
export function useStepClicks(
  navigation: Target,
  courseId: Id,
  isOpenToGuest: boolean,
  courseRouteName?: string,
  { lessonId, topicId }: QuizPlace = {},
): StepClicks {
  const dispatch = useDispatch();
  // A screen's `navigation` is a new object whenever the focus changes; its `dispatch` is not.
  const { dispatch: navigate } = navigation;
  return useMemo(() => {
    const target = { dispatch: navigate };
    return {
      onLessonClick: onLessonClick(target, undefined, courseId, isOpenToGuest, courseRouteName),
      onTopicClick: onTopicClick(
        target,
        (topic) => dispatch(requestSingleTopic(topic, courseId)),
        courseId,
        isOpenToGuest,
      ),
      onQuizClick: onQuizClick(
        target,
        (quiz) => dispatch(requestSingleQuiz(quiz, courseId, { lessonId, topicId })),
        courseId,
        isOpenToGuest,
      ),
    };
  }, [navigate, dispatch, courseId, isOpenToGuest, courseRouteName, lessonId, topicId]);
}

/** What "Next" says where it is locked: why the site locks the next step, or else that this one is incomplete. */
export function useNextLocked(place: StepInCourse, tellIncomplete: () => void) {
  const store = useStore<RootState>();
  return () => {
    const reason = getNextLockedReason(store.getState(), place);
    if (reason) alert(reason);
    else tellIncomplete();
  };
}

/** Opens a step of the order of study, whatever its type. False where there is none. */
export function onObjectClick(
  step: StepTarget | undefined,
  openQuiz: StepClicks['onQuizClick'],
  openTopic: StepClicks['onTopicClick'],
  openLesson: StepClicks['onLessonClick'],
): false | undefined {
  if (!step) return false;
  if (step === 'disabled') return undefined;
  if (step.type === 'quiz') openQuiz(step.parentType ?? 'course', step.parent)(step);
  if (step.type === 'topic') openTopic(step, step.parent);
  if (step.type === 'lesson') openLesson(step);
  return undefined;
}
