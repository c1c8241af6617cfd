import type { Map } from 'immutable';
import type { AnswerResultRecord } from '@/api/records';

export interface QuestionAnswerState {
  /** The answer as the site receives it. */
  apiAnswer: unknown[];
  questionCompleted: boolean;
  /** What the question's component draws the answer from. */
  questionInternalState: object;
  /** Once it has been checked, the answer can't be changed. */
  answerResult?: AnswerResultRecord;
  questionSkiped?: boolean;
}

/** By the question's `index`. */
export type AnswerMap = Map<number, QuestionAnswerState>;

/** The progress that is saved to the site. */
export type QuizSaveRecord = Record<string, unknown>;
