/*
 * Builds the actions that take a lesson or a topic through loading and completion: a request, a
 * sign that it is under way, then success or failure. The success creators also pick the course
 * out of the step's embedded records, so that reducers get it ready to use. The fields of all
 * these actions are merged into the store's action type at the end.
 */
import type { Completion } from '@/api';
import type { Course, LearnTopic, Lesson } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { makeAction } from '@/store/action';

/** Until it is loaded, a step's record may hold no more than its id. */
export const requestSingleLesson = (lesson: Lesson, courseId?: Id) =>
  makeAction('SINGLE_LESSON_LOAD_REQUEST', { lesson, courseId });

/**
 * Needs only the topic's id and its links to lesson and course, so a topic can be requested before
 * its full record is there.
 */
export const requestSingleTopic = (topic: Pick<LearnTopic, 'id' | 'lesson' | 'course'>, courseId?: Id) =>
  makeAction('SINGLE_TOPIC_LOAD_REQUEST', { topic, courseId });

export const lessonActions = {
  requestSingleLesson,
  loading: (id: number, courseId?: Id) => makeAction('SINGLE_LESSON_LOAD_LOADING', { id, courseId }),
  // The course is the first one embedded in the lesson, or undefined if none is.
  loaded: (lesson: Lesson, topics: LearnTopic[]) =>
    makeAction('SINGLE_LESSON_LOAD_SUCCESS', { lesson, course: lesson._embedded?.course?.[0], topics }),
  loadFailed: (id: number, errorCode: string) => makeAction('SINGLE_LESSON_LOAD_FAILURE', { id, errorCode }),

  complete: (action: Completion, lessonId: number, courseId: Id) =>
    makeAction('LESSON_COMPLETE_REQUEST', { action, lessonId, courseId }),
  completing: (id: number) => makeAction('LESSON_COMPLETE_REQUEST_LOADING', { id }),
  // The id comes from the caller and only the progression from the embedded course. Without an
  // embedded course, `progression` is undefined, so whoever reads it has to allow for that.
  completed: (lesson: Lesson, courseId: Id, nextLesson?: Lesson) => {
    const course = { id: courseId, progression: lesson._embedded?.course?.[0]?.progression };
    return makeAction('LESSON_COMPLETE_REQUEST_SUCCESS', { lesson, course, nextLesson });
  },
  // Carries no id, unlike `loadFailed`, so it doesn't tell which lesson failed.
  completeFailed: (errorCode: string) => makeAction('LESSON_COMPLETE_REQUEST_FAILURE', { errorCode }),

  videoWatched: (id: number) => makeAction('VIDEO_WATCHED', { id }),
};

export const topicActions = {
  requestSingleTopic,
  loading: (id: number) => makeAction('SINGLE_TOPIC_LOAD_LOADING', { id }),
  loaded: (topic: LearnTopic, nextTopic?: LearnTopic) => makeAction('SINGLE_TOPIC_LOAD_SUCCESS', { topic, nextTopic }),
  loadFailed: (id: number, errorCode: string) => makeAction('SINGLE_TOPIC_LOAD_FAILURE', { id, errorCode }),

  complete: (action: Completion, id: number, lessonId: Id, courseId: Id) =>
    makeAction('SINGLE_TOPIC_COMPLETE_REQUEST', { action, id, lessonId, courseId }),
  completing: (id: number, lessonId: Id, courseId: Id) =>
    makeAction('SINGLE_TOPIC_COMPLETE_LOADING', { id, lessonId, courseId }),
  // Looks for the given course among the embedded ones, as a topic may list several. If it isn't
  // there, a bare record stands in: the course id '3009' gives `{ id: 3009 }`, with no
  // progression.
  completed: (topic: LearnTopic, courseId: Id, nextTopic?: LearnTopic) => {
    const isThis = ({ id }: Course) => isSameId(id, courseId);
    const course = topic._embedded?.course?.find(isThis) ?? { id: Number(courseId) };
    return makeAction('SINGLE_TOPIC_COMPLETE_SUCCESS', { topic, course, nextTopic });
  },
  // The one text fills both fields, so it can be read as a code or as a message.
  completeFailed: (message: string) => makeAction('SINGLE_TOPIC_COMPLETE_FAILURE', { errorCode: message, message }),

  videoWatched: (id: number) => makeAction('TOPIC_VIDEO_WATCHED', { id }),
};

/**
 * Derived from the two maps, so a creator has to be listed in one of them for its fields to be
 * known.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof lessonActions | typeof topicActions> {}
}
