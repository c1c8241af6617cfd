import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';

/** The step from which a quiz is opened. */
export interface QuizPlace {
  lessonId?: Id;
  topicId?: Id;
}

export const requestSingleQuiz = (quiz: { id: number }, courseId?: Id, place?: QuizPlace) =>
  makeAction('SINGLE_QUIZ_LOAD_REQUEST', { quiz, courseId, ...place });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof requestSingleQuiz> {
    // The course's tree is loaded again after it. Whoever writes the creator strikes this row.
    QUIZ_COMPLETE_REQUEST_SUCCESS: { course?: { id: Id } };
  }
}
