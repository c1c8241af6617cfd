import type { Course, Lesson } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';

export const requestSingleLesson = (lesson: { id: number }, courseId?: Id) =>
  makeAction('SINGLE_LESSON_LOAD_REQUEST', { lesson, courseId });

export const requestSingleTopic = (topic: { id: number; lesson?: number; course?: number }, courseId?: Id) =>
  makeAction('SINGLE_TOPIC_LOAD_REQUEST', { topic, courseId });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof requestSingleLesson | typeof requestSingleTopic> {
    // Fields that the course cache and its effects read. Whoever writes the creators strikes these rows.
    SINGLE_LESSON_LOAD_SUCCESS: { course?: Course };
    SINGLE_TOPIC_COMPLETE_SUCCESS: { course: Course };
    LESSON_COMPLETE_REQUEST_SUCCESS: { lesson: Lesson; course?: { id: Id }; nextLesson?: Lesson };
  }
}
