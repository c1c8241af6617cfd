/*
 * Shows quizzes with their locks, and lays out a course both as a tree and as one flat line.
 * treeOf first builds the nodes with the viewer's locks and completion, then derives the line from
 * those same nodes, so the two agree.
 */
import type { Course } from '../data/courseTypes.ts';
import { address } from '../data/index.ts';
import type { Eyes } from '../server/route.ts';
import { renderedTitle } from '../server/wordpress.ts';
import { accessFields, isDone, isLesson, quizLock, stepLock, type Place } from './courseRules.ts';
import { mayTakeAgain } from './quizAttempt.ts';

/**
 * Stands in for the result of quizLock where the quiz may not be taken again, so it comes before
 * any lock of the course.
 */
const takenBefore = { code: 'learndash_json_quiz_no_retake', message: 'You have already taken this quiz.' };

/** The quizzes at the end of a step, or without a place at the end of the course. */
export const showQuizzes = (course: Course, place: Place | undefined, eyes: Eyes) =>
  eyes.db.quizzes
    .filter(({ id }) => id === (place?.step ?? course).quiz)
    .map((quiz) => ({
      id: quiz.id,
      title: renderedTitle(quiz.title),
      link: `${address}/quizzes/${quiz.id}/`,
      course: course.id,
      lesson: place?.lesson.id ?? 0,
      topic: place && !isLesson(place) ? place.step.id : 0,
      completed: isDone(course, quiz.id, eyes),
      can_take_again: mayTakeAgain(quiz, eyes),
      ...accessFields(course, mayTakeAgain(quiz, eyes) ? quizLock(course, place, eyes) : takenBefore, eyes),
    }));

/** The way through a course: its steps as a tree, and as a line to go forwards and back on. */
export function treeOf(course: Course, eyes: Eyes) {
  // Tree nodes carry the title as plain text, while showQuizzes gives an object with a rendered
  // field.
  const quizNodes = (place?: Place) =>
    showQuizzes(course, place, eyes).map((quiz) => ({ ...quiz, title: quiz.title.rendered }));
  const node = (place: Place) => ({
    id: place.step.id,
    title: renderedTitle(place.step.title).rendered,
    completed: isDone(course, place.step.id, eyes),
    ...accessFields(course, stepLock(place, eyes), eyes),
    quiz: quizNodes(place),
  });
  const lessons = course.lessons.map((lesson) => ({
    ...node({ course, lesson, step: lesson }),
    topics: lesson.topics.map((step) => node({ course, lesson, step })),
  }));
  const quiz = quizNodes();

  const inLine = (type: string, parent: number, nodes: { id: number; completed: boolean }[]) =>
    nodes.map(({ id, completed }) => ({ id, type, parent, completed }));
  // Topics come before the quiz of their lesson. In course 9, lesson 1 with quiz 4 holds topic 2
  // with quiz 3, and the course ends with quiz 5: the line is 1, 2, 3, 4, 5, with the parents 9,
  // 1, 2, 1, 9.
  const prenext = lessons.flatMap((lesson) => [
    ...inLine('lesson', course.id, [lesson]),
    ...lesson.topics.flatMap((topic) => [
      ...inLine('topic', lesson.id, [topic]),
      ...inLine('quiz', topic.id, topic.quiz),
    ]),
    ...inLine('quiz', lesson.id, lesson.quiz),
  ]);
  return { lessons, quiz, prenext: [...prenext, ...inLine('quiz', course.id, quiz)] };
}
