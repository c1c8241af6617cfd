/** Who may take a course, and which of its steps are open and done. */
import type { Course, Lesson, Step } from '../data/courseTypes.ts';
import type { Db } from '../data/index.ts';
import type { Eyes } from '../server/route.ts';

export interface Lock {
  code: string;
  message: string;
}

/** Where a lesson or topic stands. A lesson is its own `lesson`. */
export interface Place {
  course: Course;
  lesson: Lesson;
  step: Step;
}

/**
 * Keeps course order, with each lesson directly before its own topics: lesson A with topics 1 and
 * 2, then lesson B, gives A, 1, 2, B.
 */
export const placesOf = (course: Course): Place[] =>
  course.lessons.flatMap((lesson) => [lesson, ...lesson.topics].map((step) => ({ course, lesson, step })));

export const isLesson = ({ lesson, step }: Place) => lesson === step;

/**
 * Joining a course means having a progress list for it. An existing list is kept, so a second call
 * loses no progress.
 */
export const admit = (db: Db, member: number, course: number) => ((db.progress[member] ??= {})[course] ??= []);

/**
 * Undefined means that the viewer has not joined, an empty list that nothing is done yet;
 * takesPart depends on this difference.
 */
const doneIn = (course: Course, { db, viewer }: Eyes) => db.progress[viewer?.id ?? 0]?.[course.id];

export const takesPart = (course: Course, eyes: Eyes) => doneIn(course, eyes) !== undefined;
export const hasAccess = (course: Course, eyes: Eyes) => course.entry === 'open' || takesPart(course, eyes);

/** Of a lesson, a topic or a quiz. */
export const isDone = (course: Course, id: number, eyes: Eyes) =>
  Boolean(doneIn(course, eyes)?.includes(id)) ||
  eyes.db.results.some(({ quiz, member, isPass }) => isPass && quiz === id && member === eyes.viewer?.id);

export const isQuizDone = (course: Course, { quiz }: Course | Step, eyes: Eyes) => !quiz || isDone(course, quiz, eyes);

export const areDone = (course: Course, steps: Step[], eyes: Eyes) => steps.every(({ id }) => isDone(course, id, eyes));

export function percentDone(course: Course, eyes: Eyes) {
  const places = placesOf(course);
  // Rounding down keeps 100 for the case where every step is done: 2 of 3 gives 66. Without steps,
  // 0 / 0 is NaN and becomes 0, so an empty course never counts as completed.
  return Math.floor((100 * places.filter(({ step }) => isDone(course, step.id, eyes)).length) / places.length) || 0;
}

export const isCompleted = (course: Course, eyes: Eyes) =>
  percentDone(course, eyes) === 100 && isQuizDone(course, course, eyes);

/** Why the viewer can't even ask for a place. */
export function entryLock(course: Course, eyes: Eyes): Lock | undefined {
  if (hasAccess(course, eyes)) return undefined;
  if (course.entry === 'barred')
    return { code: 'learndash_json_course_no_access', message: 'This course is not for you.' };
  const first = eyes.db.courses.find(({ id }) => id === course.prerequisite);
  // A prerequisite that is not set, or not found, locks nobody out.
  if (!first || isCompleted(first, eyes)) return undefined;
  return {
    code: 'learndash_json_course_prerequities',
    message: `To take this course, first complete “${first.title}”.`,
  };
}

const notJoined = { code: 'learndash_json_no_access', message: 'Please join this course first.' };
const tooEarly = (kind: string) => ({
  code: `learndash_json_previous_${kind}_not_completed`,
  message: `Please go back and complete the previous ${kind}.`,
});

/**
 * A lesson is not among its own topics, so indexOf gives -1 for it. The max turns that into an
 * empty list, where slice(0, -1) would return nearly all rows.
 */
const before = <Row>(rows: Row[], row: Row) => rows.slice(0, Math.max(0, rows.indexOf(row)));

export function stepLock({ course, lesson, step }: Place, eyes: Eyes): Lock | undefined {
  // The sample flag is read from the lesson, so it opens the topics of a sample lesson too.
  if (!hasAccess(course, eyes)) return lesson.isSample ? undefined : notJoined;
  // A step already done stays open, even if an earlier one is marked incomplete later.
  if (course.isFreeForm || isDone(course, step.id, eyes)) return undefined;
  if (!areDone(course, before(course.lessons, lesson), eyes)) return tooEarly('lesson');
  return areDone(course, before(lesson.topics, step), eyes) ? undefined : tooEarly('topic');
}

/** Of the quiz at the end of a step, or without a place at the end of the course. */
export function quizLock(course: Course, place: Place | undefined, eyes: Eyes): Lock | undefined {
  if (!hasAccess(course, eyes)) return notJoined;
  if (course.isFreeForm) return undefined;
  if (!place) return areDone(course, course.lessons, eyes) ? undefined : tooEarly('lesson');
  // The quiz of a lesson comes after its topics, which stepLock does not look at for the lesson
  // itself.
  const waitsForTopics = isLesson(place) && !areDone(course, place.lesson.topics, eyes);
  return stepLock(place, eyes) ?? (waitsForTopics ? tooEarly('topic') : undefined);
}

/** A lock in the fields of a record. */
export const accessFields = (course: Course, lock: Lock | undefined, eyes: Eyes) => ({
  has_course_access: hasAccess(course, eyes),
  has_content_access: !lock,
  error_message: lock ?? {},
});
