import { Map, Set } from 'immutable';
import type { QuizQuestion } from '@/api/records';
import { slice } from '@/store/slice';
import { rebuildAnswerStates } from './answers/rebuild';
import type { AnswerMap, QuizSaveRecord } from './answers/types';

/** The attempts in progress, by the quiz's id. */
interface QuestionsState {
  questions: Map<number, QuizQuestion[]>;
  questionsState: Map<number, AnswerMap>;
  /** The last progress that the site has confirmed. */
  saved: Map<number, QuizSaveRecord>;
  loading: Set<number>;
  errorCode: string | null;
}

const initialState: QuestionsState = {
  questions: Map(),
  questionsState: Map(),
  saved: Map(),
  loading: Set(),
  errorCode: null,
};

export const singleQuizQuestions = slice(initialState, {
  QUIZ_START_LOADING: (state, { id }) => ({ ...state, loading: state.loading.add(id), errorCode: null }),
  QUIZ_START_SUCCESS: (state, { id, questions }) => ({
    ...state,
    questions: state.questions.set(id, questions),
    questionsState: state.questionsState.set(id, rebuildAnswerStates(questions)),
    saved: state.saved.delete(id),
    loading: state.loading.delete(id),
  }),
  QUIZ_START_FAILURE: (state, { id, errorCode }) => ({ ...state, loading: state.loading.delete(id), errorCode }),

  QUIZ_ANSWER_STATE_CHANGE: (state, { quizId, questionId, questionState }) => {
    const answers = state.questionsState.get(quizId);
    if (!answers) return state;
    return { ...state, questionsState: state.questionsState.set(quizId, answers.set(questionId, questionState)) };
  },
  QUIZ_SAVE_REQUEST_SUCCESS: (state, { quizId, data }) => ({ ...state, saved: state.saved.set(quizId, data) }),
  QUIZ_CLOSE_SCREEN: (state, { quizId }) => ({ ...state, loading: state.loading.delete(quizId) }),
  // Another quiz may be open below this one, with answers that only the phone has.
  QUIZ_RESET: (state, { quizId }) =>
    quizId === undefined
      ? initialState
      : {
          ...state,
          questions: state.questions.delete(quizId),
          questionsState: state.questionsState.delete(quizId),
          saved: state.saved.delete(quizId),
        },
});
