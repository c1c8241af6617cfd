import { Map, Set } from 'immutable';
import type { QuizQuestion } from '@/api/records';
import { slice } from '@/store/slice';
import { rebuildAnswerStates } from './answers/rebuild';
import type { AnswerMap } from './answers/types';

/** The attempts in progress, by the quiz's id. */
interface QuestionsState {
  questions: Map<number, QuizQuestion[]>;
  questionsState: Map<number, AnswerMap>;
  loading: Set<number>;
  errorCode: string | null;
}

const initialState: QuestionsState = { questions: Map(), questionsState: Map(), loading: Set(), errorCode: null };

export const singleQuizQuestions = slice(initialState, {
  QUIZ_START_LOADING: (state, { id }) => ({ ...state, loading: state.loading.add(id), errorCode: null }),
  QUIZ_START_SUCCESS: (state, { id, questions }) => ({
    ...state,
    questions: state.questions.set(id, questions),
    questionsState: state.questionsState.set(id, rebuildAnswerStates(questions)),
    loading: state.loading.delete(id),
  }),
  QUIZ_START_FAILURE: (state, { id, errorCode }) => ({ ...initialState, loading: state.loading.delete(id), errorCode }),

  QUIZ_ANSWER_STATE_CHANGE: (state, { quizId, questionId, questionState }) => {
    const answers = state.questionsState.get(quizId);
    if (!answers) return state;
    return { ...state, questionsState: state.questionsState.set(quizId, answers.set(questionId, questionState)) };
  },
  QUIZ_RESET: () => initialState,
});
