/** What the site sends while a quiz is taken. The quiz itself is among the steps of a course, in `learning.ts`. */
import type { Count, NativeBlock, Rendered } from './common';

export interface QuizQuestion {
  id: number;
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
  options?: unknown[];
  options_1?: unknown[];
  /** The saved answer, in an attempt that is taken up again. */
  resume_data?: { value?: unknown };
}

/** The site's verdict on one answer. */
export interface AnswerResultRecord {
  isCorrect?: boolean;
  message?: string;
}

/** The site's verdict on a whole attempt. */
export interface QuizResult {
  is_pass?: boolean;
}
