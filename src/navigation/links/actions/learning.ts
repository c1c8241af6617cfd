/*
 * Turns course, lesson, topic and quiz links into a stack of screens, the course at the bottom and
 * the linked item on top. Whatever lies in between is opened on the way, because `go` puts a
 * screen above the others, so the order of the calls is the order in which the person goes back.
 * Each screen is keyed by its id, which lets one that is already open come up again.
 */
import type { Embedded } from '@/api/records';
import type { Id } from '@/lib/id';
import { unsupportedLinkAlert } from '../outside';
import { go, leadsToComments, withRestricted, type Link, type Open } from './link';

const openCourse = (link: Link, id: Id, course?: Embedded) =>
  go(link, 'CoursesSingleScreen', { id, ...(course && { course }) }, String(id));

/** For what belongs to a course, which then lies below it. The site says 0 for none. */
const inCourse = (kind: string, open: (item: Embedded, link: Link) => true): Open =>
  withRestricted(kind, (item, link) => {
    // The answer is true although no screen opens: the alert has dealt with the link, so the
    // caller must not try it too.
    if (!item.course) {
      unsupportedLinkAlert();
      return true;
    }
    openCourse(link, item.course);
    return open(item, link);
  });

const openLesson = (link: Link, courseId: Id, lesson: Embedded) =>
  go(
    link,
    'LessonSingleScreen',
    { courseId, lessonId: lesson.id, lesson, openComments: leadsToComments(link) },
    String(lesson.id),
  );

/**
 * The third argument lends its lesson and course ids, so a quiz serves as well as the topic.
 * Without `topic`, the screen gets the ids alone.
 */
const openLearnTopic = (link: Link, id: Id, { lesson, course }: Embedded, topic?: Embedded) =>
  go(
    link,
    'LearnTopicSingleScreen',
    { id, lessonId: lesson, courseId: course, ...(topic && { topic }), openComments: leadsToComments(link) },
    String(id),
  );

/**
 * Picks the nearest parent. With topic 51 and lesson 41 it is the topic; with topic 0 it is lesson
 * 41; without both it is the course.
 */
const parentOf = ({ topic, lesson, course }: Embedded) => {
  if (topic) return { parent: 'topic', parentId: topic } as const;
  return lesson ? ({ parent: 'lesson', parentId: lesson } as const) : ({ parent: 'course', parentId: course } as const);
};

const showCourse = withRestricted('course', (course, link) => openCourse(link, course.id ?? '', course));

export const learningActions: Record<string, Open> = {
  open_course: showCourse,
  'open_sfwd-courses': showCourse,

  'open_sfwd-lessons': inCourse('lesson', (lesson, link) => openLesson(link, lesson.course, lesson)),

  'open_sfwd-topic': inCourse('topic', (topic, link) => {
    if (topic.lesson) openLesson(link, topic.course, { id: topic.lesson });
    return openLearnTopic(link, topic.id ?? '', topic, topic);
  }),

  'open_sfwd-quiz': inCourse('quiz', (quiz, link) => {
    const { course, lesson, topic } = quiz;
    if (lesson) openLesson(link, course, { id: lesson, _embedded: { quizzes: [quiz] } });
    if (topic) openLearnTopic(link, topic, quiz);
    return go(
      link,
      'QuizSingleScreen',
      { courseId: course, ...parentOf(quiz), quizId: quiz.id, quiz },
      String(quiz.id),
    );
  }),
};
