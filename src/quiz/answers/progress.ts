/** What the site is sent of a whole attempt. */
import type { QuizQuestion, ReviewBox } from '@/api/records';
import { questionToViewModel } from '../questions/viewModel';
import { answerFormOf } from './forms';
import type { AnswerMap, QuizSaveRecord } from './types';

/** What the completion sends: each answer under its question's `index`. */
export const answersOf = (states?: AnswerMap) => states?.map(({ apiAnswer }) => apiAnswer).toObject() ?? {};

interface Attempt {
  questions: readonly QuizQuestion[];
  questionsState: AnswerMap | undefined;
  reviewBox: ReviewBox;
  /** The card that shows: 1 for the first question. */
  position: number;
}

export function buildProgressRecord({ questions, questionsState, reviewBox, position }: Attempt): QuizSaveRecord {
  const stateOf = (question: QuizQuestion) => questionsState?.get(question.index ?? 0);
  const progress: QuizSaveRecord = { reviewBox, lastQuestion: questions[position - 2]?.id ?? null };
  questions.forEach((record, index) => {
    const state = stateOf(record);
    if (!state?.apiAnswer.length) return;
    const question = questionToViewModel(record);
    // Saved, the order in which the rows came would look like one that the learner has confirmed.
    if (question.questionType === 'sort_answer' && !state.questionCompleted) return;
    const value = answerFormOf(question)?.save(state.questionInternalState, question);
    progress[question.id] = { index, type: question.questionType, value };
  });
  const showing = questions[position - 1];
  if (showing && stateOf(showing)?.apiAnswer.length === 0) progress.nextQuestion = showing.id;
  return progress;
}

export const randomOrderRecord = (questions: readonly QuizQuestion[], reviewBox: ReviewBox): QuizSaveRecord => ({
  randomQuestions: true,
  randomOrder: questions.map(({ id }) => id),
  reviewBox,
});
