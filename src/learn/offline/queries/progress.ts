// What the site does to a course when a step is completed. These change the records that they are given.
import type { AccessError, Course, CourseTree, Lesson, TreeNode } from '@/api/records';
import { isEqual } from '@/lib/equality';
import type { Id } from '@/lib/id';
import { makeLookUpTable } from '../../tree/studyOrder';

interface Lockable {
  has_content_access?: boolean;
  error_message?: AccessError;
}

/** Such a lock doesn't go with the completion of a step. */
const waitsForDate = ({ error_message }: Lockable) => /availab|date|schedul|drip/.test(error_message?.code ?? '');

export function setAccess(step: Lockable | undefined, isOpen: boolean) {
  if (!step || waitsForDate(step)) return;
  step.has_content_access = isOpen;
  // Screens turn away from a step that still says why it is locked.
  if (isOpen) step.error_message = {};
}

export const areCompleted = (steps: { completed?: boolean }[]) => steps.every(({ completed }) => completed);

/** A course embeds its quizzes as a list inside a list. */
export const firstQuizOf = ({ _embedded }: Course | Lesson): Lockable | undefined =>
  [_embedded?.quizzes ?? []].flat(2)[0];

const byId = <Step extends { id: number }>(steps: Step[] | undefined, id: Id) =>
  steps?.find((step) => step.id === Number(id));

/** The site's percent of a lesson is out of date now. Without it, the lesson's ring counts the completed steps. */
function forgetPercent(lesson: TreeNode) {
  delete lesson.progression;
}

/** Marks a step in the order of study, and gives the steps after it. */
function completeStep({ prenext = [] }: CourseTree, id: Id, completed: boolean) {
  const step = byId(prenext, id);
  if (!step) return undefined;
  step.completed = completed;
  return prenext.slice(prenext.indexOf(step) + 1);
}

export function completeCourseDetailsLesson(tree: CourseTree, course: Course, lessonId: Id, completed: boolean) {
  const lesson = byId(tree.lessons, lessonId);
  if (!lesson) return;
  lesson.completed = completed;
  forgetPercent(lesson);
  const later = completeStep(tree, lessonId, completed);
  if (!later) return;

  const nextStep = later.find((step) => step.type === 'lesson' && !step.completed);
  if (nextStep) {
    const next = byId(tree.lessons, nextStep.id);
    setAccess(next, completed);
    setAccess(next?.topics?.[0], completed);
  } else if (tree.quiz?.[0] && areCompleted(tree.prenext?.filter(({ parent }) => parent !== course.id) ?? [])) {
    setAccess(tree.quiz[0], completed);
    setAccess(firstQuizOf(course), completed);
  }
}

export function completeCourseDetailsTopic(tree: CourseTree, lessonId: Id, topicId: Id, completed: boolean) {
  const lesson = byId(tree.lessons, lessonId);
  const topic = byId(lesson?.topics, topicId);
  if (!lesson || !topic) return;
  topic.completed = completed;
  forgetPercent(lesson);
  const [next] = completeStep(tree, topicId, completed) ?? [];
  if (next?.parent === lesson.id)
    setAccess(byId(next.type === 'quiz' ? lesson.quiz : lesson.topics, next.id), completed);
}

const standingOf = ({ id, completed, has_content_access, error_message = {} }: TreeNode) => ({
  id,
  completed,
  has_content_access,
  error_message,
});

/** What a newer tree says of the lessons or topics that were opened, locked or completed since the older one. */
export function changedSteps(before: CourseTree, after: CourseTree, type: 'lesson' | 'topic') {
  const old = makeLookUpTable(before)[type];
  return Object.values(makeLookUpTable(after)[type])
    .map(standingOf)
    .filter((step) => !isEqual(step, old[step.id] && standingOf(old[step.id]!)));
}

/** In percent. The quizzes of lessons and topics don't count. */
export function calculateCourseProgression({ lessons, quiz }: CourseTree) {
  const steps = [...(lessons ?? []), ...(quiz ?? [])].flatMap((step) => [step, ...(step.topics ?? [])]);
  return steps.length ? Math.round((100 * steps.filter(({ completed }) => completed).length) / steps.length) : 0;
}

/** A course that was once completed stays so. */
export function updateCourseProgression(course: Course, percent: number) {
  course.progression = percent;
  if (percent === 100) course.completed = true;
  return course;
}
