import { Map } from 'immutable';
import type { QuizQuestion } from '@/api/records';
import { questionToViewModel } from '../questions/viewModel';
import { answerFormOf } from './forms';
import { changedState, holdsAnswer } from './states';
import type { AnswerMap, QuestionAnswerState } from './types';

function rebuild(record: QuizQuestion): [number, QuestionAnswerState][] {
  if (!record.resume_data) return [];
  const question = questionToViewModel(record);
  const state = answerFormOf(question)?.restore(record.resume_data.value, question);
  if (!state) return [];
  // These are saved only after a change, so an empty choice was emptied by hand, and an order was confirmed.
  const isSavedOnceChanged = ['multiple', 'sort_answer'].includes(question.questionType ?? '');
  const questionCompleted = isSavedOnceChanged || holdsAnswer(question, state);
  return [[question.index, { ...changedState(question, state), questionCompleted, questionSkiped: false }]];
}

/** The answer states of an attempt that is taken up again. */
export const rebuildAnswerStates = (questions: readonly QuizQuestion[]): AnswerMap => Map(questions.flatMap(rebuild));
