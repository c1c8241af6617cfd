import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';

export const requestSingleQuiz = (quiz: { id: number }, courseId?: Id) =>
  makeAction('SINGLE_QUIZ_LOAD_REQUEST', { quiz, courseId });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof requestSingleQuiz> {
    // The course's tree is loaded again after it. Whoever writes the creator strikes this row.
    QUIZ_COMPLETE_REQUEST_SUCCESS: { course?: { id: Id } };
  }
}
