import { Map, Set } from 'immutable';
import type { QuizRecord, QuizResult } from '@/api/records';
import { createFieldsTransform } from '@/store/lists';
import { slice } from '@/store/slice';

/** Everything is kept by the quiz's id. */
interface SingleQuizState {
  cache: Map<number, QuizRecord>;
  loading: Set<number>;
  errorCode: string | null;
  completing: number | null;
  completed: Map<number, QuizResult>;
  completeErrorCode: string | null;
  /** The seconds spent when the quiz's screen was last left. */
  timer: Map<number, number>;
}

const initialState: SingleQuizState = {
  cache: Map(),
  loading: Set(),
  errorCode: null,
  completing: null,
  completed: Map(),
  completeErrorCode: null,
  timer: Map(),
};

/** Another quiz may have been handed in meanwhile. */
const without = (completing: number | null, quizId: number) => (completing === quizId ? null : completing);

export const singleQuiz = slice(initialState, {
  QUIZ_ATTEMPTS_FOUND: (state, { attempts }) => ({
    ...state,
    timer: state.timer.merge(
      attempts.flatMap(({ quizId, progress: { spentSeconds } }): [number, number][] =>
        spentSeconds === undefined ? [] : [[quizId, spentSeconds]],
      ),
    ),
  }),
  SINGLE_QUIZ_LOAD_REQUEST: (state, { quiz }) => ({
    ...state,
    cache: state.cache.update(quiz.id, (cached) => ({ ...cached, ...quiz })),
    errorCode: null,
  }),
  SINGLE_QUIZ_LOAD_LOADING: (state, { id }) => ({ ...state, loading: state.loading.add(id) }),
  SINGLE_QUIZ_LOAD_SUCCESS: (state, { quiz }) => ({
    ...state,
    cache: state.cache.set(quiz.id, quiz),
    loading: state.loading.delete(quiz.id),
  }),
  SINGLE_QUIZ_LOAD_FAILURE: (state, { id, errorCode }) => ({ ...state, loading: state.loading.delete(id), errorCode }),

  QUIZ_COMPLETE_REQUEST: (state, { quizId }) => ({
    ...state,
    completed: state.completed.delete(quizId),
    completeErrorCode: null,
  }),
  QUIZ_COMPLETE_REQUEST_LOADING: (state, { quizId }) => ({ ...state, completing: quizId }),
  QUIZ_COMPLETE_REQUEST_SUCCESS: (state, { quizId, results }) => ({
    ...state,
    completing: without(state.completing, quizId),
    completed: state.completed.set(quizId, results),
    timer: state.timer.delete(quizId),
  }),
  QUIZ_COMPLETE_REQUEST_FAILURE: (state, { errorCode, quizId }) => ({
    ...state,
    completing: without(state.completing, quizId),
    completeErrorCode: errorCode,
  }),

  QUIZ_LEAVE_SCREEN: (state, { quizId, time }) =>
    // A logout forgets the quiz before it closes the screen, whose time must not count for the next member.
    state.cache.has(quizId)
      ? {
          ...state,
          timer: time === undefined ? state.timer.delete(quizId) : state.timer.set(quizId, time),
        }
      : state,
  QUIZ_CLOSE_SCREEN: (state, { quizId }) => ({ ...state, loading: state.loading.delete(quizId) }),
});

/** For a persist configuration that adds this slice; the app's own does not. */
export const persistorTransform = createFieldsTransform(initialState, 'cache');
