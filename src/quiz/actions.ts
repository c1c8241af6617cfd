import type { Count, QuizRecord, QuizQuestion, QuizResult } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { QuestionAnswerState, QuizSaveRecord } from './answers/types';
import type { Completion, FoundAttempt, Progress, QuizAssociatedIds } from './attempt/types';
import type { FormValues } from './form/values';

export type { FormValues, QuizAssociatedIds };

/** The step from which a quiz is opened. */
export interface QuizPlace {
  lessonId?: Id;
  topicId?: Id;
}

interface Start {
  id: number;
  form: FormValues | null;
  quizAssociatedIds: QuizAssociatedIds;
  quizAssociatedCookie?: string;
  /** The ids of the questions, in the order of the attempt that is taken up again. */
  random_order: Count[];
}

export const requestSingleQuiz = (quiz: QuizRecord, courseId?: Id, place?: QuizPlace) =>
  makeAction('SINGLE_QUIZ_LOAD_REQUEST', { quiz, courseId, ...place });

export const quizActions = {
  requestSingleQuiz,
  loading: (id: number) => makeAction('SINGLE_QUIZ_LOAD_LOADING', { id }),
  loaded: (quiz: QuizRecord) => makeAction('SINGLE_QUIZ_LOAD_SUCCESS', { quiz }),
  loadFailed: (id: number, errorCode: string) => makeAction('SINGLE_QUIZ_LOAD_FAILURE', { id, errorCode }),

  start: (start: Start) => makeAction('QUIZ_START_REQUEST', start),
  starting: (id: number) => makeAction('QUIZ_START_LOADING', { id }),
  started: (id: number, questions: QuizQuestion[]) => makeAction('QUIZ_START_SUCCESS', { id, questions }),
  startFailed: (id: number, errorCode: string) => makeAction('QUIZ_START_FAILURE', { id, errorCode }),

  /** `questionId` is the question's `index`, not its id. */
  changeAnswer: (quizId: number, questionId: number, questionState: QuestionAnswerState, courseId?: Id) =>
    makeAction('QUIZ_ANSWER_STATE_CHANGE', { quizId, questionId, questionState, courseId }),
  /** What an earlier run of the app, or an earlier session, has left on the phone. */
  attemptsFound: (attempts: FoundAttempt[]) => makeAction('QUIZ_ATTEMPTS_FOUND', { attempts }),
  changePlace: (quizId: number, at: Pick<Progress, 'place' | 'form' | 'spentSeconds'>) =>
    makeAction('QUIZ_PLACE_CHANGE', { quizId, ...at }),
  /** Forgets the attempt; without an id, all of them. */
  reset: (quizId?: number) => makeAction('QUIZ_RESET', { quizId }),

  /** `isLast`: none will follow that could make up for this one. */
  save: (quizId: number, courseId: Id, data: QuizSaveRecord, isLast = false) =>
    makeAction(ActionTypes.QUIZ_SAVE_REQUEST, { quizId, courseId, data, isLast }),
  saving: (quizId: number) => makeAction('QUIZ_SAVE_REQUEST_LOADING', { quizId }),
  /** `data` is the record that the site now holds. */
  saved: (quizId: number, results: unknown, data: QuizSaveRecord) =>
    makeAction('QUIZ_SAVE_REQUEST_SUCCESS', { quizId, results, data }),
  saveFailed: (errorCode: string) => makeAction('QUIZ_SAVE_REQUEST_FAILURE', { errorCode }),

  complete: (completion: Completion) => makeAction('QUIZ_COMPLETE_REQUEST', completion),
  completing: (quizId: number) => makeAction('QUIZ_COMPLETE_REQUEST_LOADING', { quizId }),
  completed: (quizId: number, results: QuizResult, course: { id: Id }) =>
    makeAction('QUIZ_COMPLETE_REQUEST_SUCCESS', { quizId, results, course }),
  completeFailed: (errorCode: string, quizId: number, isRefused = false, isForMember = true) =>
    makeAction('QUIZ_COMPLETE_REQUEST_FAILURE', { errorCode, quizId, isRefused, isForMember }),
  /** `booked`: the dates of the member's attempts at this quiz, if the site tells them. */
  bookedLoaded: (quizId: number, booked: string[] | null) => makeAction('QUIZ_BOOKED_LOADED', { quizId, booked }),
  /** From now on the site may have the answers, whether it says so or not. */
  answersSent: (quizId: number) => makeAction('QUIZ_ANSWERS_SENT', { quizId }),

  /** `time` is in seconds. */
  leave: (quizId: number, time: number | undefined, courseId?: Id) =>
    makeAction(ActionTypes.QUIZ_LEAVE_SCREEN, { quizId, time, courseId }),
  /** Gives up the quiz's load and start, which have no time limit, so that the next visit asks anew. */
  close: (quizId: number) => makeAction('QUIZ_CLOSE_SCREEN', { quizId }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof quizActions> {}
}
