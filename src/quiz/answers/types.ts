import type { Map } from 'immutable';
import type { LocalFile } from '@/api';
import type { AnswerResultRecord, EssayUploadResult, ReviewBox } from '@/api/records';

/** From the place of a matrix's cell to the place of the value that lies on it. */
export type AnswerIndexes = Record<string, number | undefined>;

/** What a question is drawn from. Each type uses its own fields; places count in the lists as the site sent them. */
export interface QuestionInternalState {
  selectedIndexes?: number[];
  input?: string;
  /** By blank; null until it is typed into. */
  inputs?: (string | null)[];
  order?: number[];
  answerIndexes?: AnswerIndexes;
  /** From the number of a scale to a list with the place of its chosen label. */
  selectedItems?: Record<string, number[]>;
  uploadResult?: EssayUploadResult;
  selectedDocument?: LocalFile;
  /** Why the picked file didn't reach the site. */
  uploadError?: string;
}

/** An answer as the site receives it. */
export type ApiAnswer = (string | number | boolean | null | undefined)[];

export interface QuestionAnswerState {
  apiAnswer: ApiAnswer;
  questionCompleted: boolean;
  questionInternalState: QuestionInternalState;
  /** Set by a check, after which the answer can't be changed. */
  answerResult?: AnswerResultRecord;
  /** Spelt as custom code knows it. */
  questionSkiped?: boolean;
}

/** By the question's `index`. */
export type AnswerMap = Map<number, QuestionAnswerState>;

/** What the site keeps of an unfinished attempt. Its other keys are question ids, each with a saved answer. */
export type QuizSaveRecord = {
  reviewBox: ReviewBox;
  nextQuestion?: number;
  lastQuestion?: number | null;
  randomQuestions?: boolean;
  randomOrder?: number[];
  [questionId: number]: { index: number; type?: string; value: unknown };
};
