/*
 * Looks up what the two quiz slices hold of one quiz. The ids are turned into numbers because the
 * maps have number keys, and an Immutable Map doesn't match '12' to 12. A quiz without an entry
 * gives undefined, but the two yes-or-no selectors at the end give false.
 */
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { newerAnswers } from './answers/held';
import { fileToUpload } from './answers/states';
import { heldAttempt } from './singleQuizQuestions';

export const getQuiz = ({ singleQuiz }: RootState, quizId: Id) => singleQuiz.cache.get(Number(quizId));

export const getQuizResult = ({ singleQuiz }: RootState, quizId: Id) => singleQuiz.completed.get(Number(quizId));

export const getQuestions = ({ singleQuizQuestions }: RootState, quizId: Id) =>
  singleQuizQuestions.questions.get(Number(quizId));

export const getQuestionsState = ({ singleQuizQuestions }: RootState, quizId: Id) =>
  singleQuizQuestions.questionsState.get(Number(quizId));

export const getQuestionState = (state: RootState, quizId: Id, index: number) =>
  getQuestionsState(state, quizId)?.get(index);

export const getProgress = ({ singleQuizQuestions }: RootState, quizId: Id) =>
  singleQuizQuestions.progress.get(Number(quizId));

/**
 * Puts together a new object at each call, so two results from the same state aren't equal by
 * reference.
 */
export const getHeldAttempt = ({ singleQuizQuestions }: RootState, quizId: Id) =>
  heldAttempt(singleQuizQuestions, Number(quizId));

/** Whether the phone holds answers that the site doesn't have. */
export const hasNewerAnswers = (state: RootState, quizId: Id) => {
  const held = getHeldAttempt(state, quizId);
  return held !== undefined && newerAnswers(held).size > 0;
};

/**
 * One answer with a file to upload is enough.
 */
export const getIsUploading = (state: RootState, quizId: Id) =>
  getQuestionsState(state, quizId)?.some(({ questionInternalState }) => !!fileToUpload(questionInternalState)) ?? false;
