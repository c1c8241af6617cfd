import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { fileToUpload } from './answers/states';

export const getQuiz = ({ singleQuiz }: RootState, quizId: Id) => singleQuiz.cache.get(Number(quizId));

export const getQuizResult = ({ singleQuiz }: RootState, quizId: Id) => singleQuiz.completed.get(Number(quizId));

export const getQuestions = ({ singleQuizQuestions }: RootState, quizId: Id) =>
  singleQuizQuestions.questions.get(Number(quizId));

export const getQuestionsState = ({ singleQuizQuestions }: RootState, quizId: Id) =>
  singleQuizQuestions.questionsState.get(Number(quizId));

export const getQuestionState = (state: RootState, quizId: Id, index: number) =>
  getQuestionsState(state, quizId)?.get(index);

export const getIsUploading = (state: RootState, quizId: Id) =>
  getQuestionsState(state, quizId)?.some(({ questionInternalState }) => !!fileToUpload(questionInternalState)) ?? false;
