/*
 * Maps the kind of a question to the two components that draw it, one for answering and one for
 * the judged answer. The type `Record<QuestionKind, QuestionViews>` makes the compiler reject a
 * kind without an entry, so a new kind must be added here as well. Some components serve two
 * kinds: `single` and `multiple` share both of theirs, and `essay` shares its review with
 * `free_answer`, so a change to one of these shows in both kinds.
 */
import type { ComponentType } from 'react';
import type { QuestionKind } from '../answers/forms';
import { AssessmentAnswerReview } from '../review/AssessmentAnswerReview';
import { ChoiceAnswerReview } from '../review/ChoiceAnswerReview';
import { ClozeAnswerReview } from '../review/ClozeAnswerReview';
import { EssayUploadReview } from '../review/EssayUploadReview';
import { FreeAnswerReview } from '../review/FreeAnswerReview';
import { MatrixSortAnswerReview } from '../review/MatrixSortAnswerReview';
import { SortAnswerReview } from '../review/SortAnswerReview';
import type { ReviewProps } from '../review/types';
import { AssessmentQuestion } from './AssessmentQuestion';
import { ChoiceQuestion } from './ChoiceQuestion';
import { ClozeAnswerQuestion } from './cloze/ClozeAnswerQuestion';
import { EssayQuestion, FreeAnswerQuestion } from './FreeAnswerQuestion';
import { MatrixSortQuestion } from './matrix/MatrixSortQuestion';
import { SortAnswerQuestion } from './SortAnswerQuestion';
import type { QuestionProps } from './types';
import { EssayUploadQuestion } from './upload/EssayUploadQuestion';

interface QuestionViews {
  /**
   * The table holds bare components without preset props, so one that serves two kinds isn't told
   * here which of them it draws.
   */
  Question: ComponentType<QuestionProps>;
  /** The answer once the site has judged it. */
  Review: ComponentType<ReviewProps>;
}

/** What draws each kind of question. The rest of a kind is in `answers/forms.ts`, which the store loads without these. */
export const questionViews: Record<QuestionKind, QuestionViews> = {
  single: { Question: ChoiceQuestion, Review: ChoiceAnswerReview },
  multiple: { Question: ChoiceQuestion, Review: ChoiceAnswerReview },
  free_answer: { Question: FreeAnswerQuestion, Review: FreeAnswerReview },
  essay: { Question: EssayQuestion, Review: FreeAnswerReview },
  upload: { Question: EssayUploadQuestion, Review: EssayUploadReview },
  cloze_answer: { Question: ClozeAnswerQuestion, Review: ClozeAnswerReview },
  sort_answer: { Question: SortAnswerQuestion, Review: SortAnswerReview },
  matrix_sort_answer: { Question: MatrixSortQuestion, Review: MatrixSortAnswerReview },
  assessment_answer: { Question: AssessmentQuestion, Review: AssessmentAnswerReview },
};
