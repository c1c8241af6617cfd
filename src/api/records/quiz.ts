/** What the site sends while a quiz is taken. The quiz itself is among the steps of a course, in `learning.ts`. */
import type { Count, NativeBlock, Rendered } from './common';

export interface QuestionOption {
  /** HTML. */
  title?: string;
  value?: string;
  /** Its place in the site's own order, which is not its place in the list when the site shuffles. */
  pos?: number;
}

/** A label around the scales of an assessment, or one scale with its labels. */
export type AssessmentItem = { type: 'html'; value?: string } | { type: 'radio'; value?: string[] };

export interface EssayUploadResult {
  filelink?: string;
  filename?: string;
}

export interface QuizQuestion {
  id: number;
  quizId?: number;
  /** Its position in the attempt, from 1. */
  index?: number;
  title?: Rendered;
  title_native?: NativeBlock[];
  hint?: string | null;
  category?: string;
  points?: Count;
  question_type?: string;
  /** "upload" for an essay that is handed in as a file. */
  gradedType?: string;
  /** An assessment has one entry, the list of its items. */
  options?: (QuestionOption | AssessmentItem[])[];
  /** The values that a matrix question places on its options. */
  options_1?: QuestionOption[];
  /** The saved answer, in an attempt that is taken up again. */
  resume_data?: { value?: unknown };
}

/** The site's verdict on one answer. */
export interface AnswerResultRecord {
  isCorrect?: boolean;
  message?: string;
  /** What these lists hold depends on the question's type. */
  sentItems?: unknown[];
  sentItemsCorrect?: (boolean | null)[] | boolean;
  possibleItems?: unknown[];
}
